#pragma once
#include <functional>

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "screens/UpgradePopupPresenter.h"

class DynamiteBoxStockController;
enum class DynamiteUpgradeType;

struct DynamiteUpgradeUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupDynamiteUpgradeUI; }

    const DynamiteBoxStockController* StockController = nullptr;  // of the mine in which the miner is
    std::function<bool(DynamiteUpgradeType)> TryUpgradeDynamite;  // true: bought
};

class DynamiteUpgradeUIView final : public UpgradePopupView {
public:
    void Authored(Fields& field) override;

    void SetStock(const DynamiteBoxStockController& stock);

private:
    Ref<Label> textStockCount;
    Ref<Slider> stockSlider;
    Ref<Label> textStockTimer;
};

// The popup in which dynamite becomes better. Above, one sees how much the boxes hold and when the next stick is there.
class DynamiteUpgradeUIPresenter final : public UpgradePopupPresenter {
public:
    UIType Type() const override { return UIType::PopupDynamiteUpgradeUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;
    void Tick(float deltaTime) override;

private:
    std::shared_ptr<DynamiteUpgradeUIModel> model;  // while open
};
