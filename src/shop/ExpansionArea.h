#pragma once
#include "shop/FurnitureBase.h"

// The shop, which grows with the forges: from the swords' shelves to those of axes, then of hammers. The floor is
// painted on the ground; here is where the cash counter stands while it has that size.
class ExpansionArea final : public FurnitureBase {
public:
    void ApplyState(int state) override { focusState = state; }  // its size, 0 to 2
    void SetCashCounterPoints(std::vector<Vector3> points) { cashCounterPoints = std::move(points); }
    Vector3 GetCashCounterPos() const { return cashCounterPoints.at(focusState); }

private:
    int focusState = 0;
    std::vector<Vector3> cashCounterPoints;
};
