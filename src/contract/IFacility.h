#pragma once

class Widget;

// A facility that can be upgraded with a button above it.
class IFacility {
public:
    virtual bool IsFacilityUpgradeButtonVisible() const = 0;
    virtual Widget& FacilityUpgradeButtonRect() const = 0;  // for arrows that point at it
    virtual void SetFacilityUpgradeView(bool active) = 0;

protected:
    ~IFacility() = default;
};
