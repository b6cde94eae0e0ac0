#pragma once
#include <functional>

#include "engine/ui/Label.h"
#include "screens/UpgradePopupPresenter.h"

class FacilityUpgradeSlotUI;
enum class FacilityUpgradeType;
enum class PlaceType;

struct FacilityUpgradeUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupFacilityUpgradeUI; }

    PlaceType place{};
    std::function<bool(PlaceType, FacilityUpgradeType)> TryFacilityUpgrade;  // true: bought
    std::function<int(PlaceType)> GetVisualState;
    std::function<void()> Close;
};

class FacilityUpgradeUIView final : public UpgradePopupView {
public:
    void Authored(Fields& field) override;

    Ref<Label> textTitle;
    Ref<Label> textSubTitle;
    Ref<FacilityUpgradeSlotUI> upgradeSlotUI;
};

// The popup in which one stand or training dummy becomes better, while the camera looks at it.
class FacilityUpgradeUIPresenter final : public UpgradePopupPresenter {
public:
    UIType Type() const override { return UIType::PopupFacilityUpgradeUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;
    void RefreshUI() override;

private:
    std::shared_ptr<FacilityUpgradeUIModel> model;  // while open
};
