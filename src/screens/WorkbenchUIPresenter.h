#pragma once
#include <functional>

#include "screens/MineToolPopupPresenter.h"

struct WorkbenchUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupWorkbenchUI; }

    MineToolType initialTool{};
    std::function<bool(int toolID)> TryUpgradeDiggingPower;  // true: bought
    std::function<bool(int toolID)> TryUpgradeDiggingSpeed;
};

class WorkbenchUIView final : public MineToolPopupView {
public:
    void Authored(Fields& field) override;
};

// The popup in which the miner's tools become better. Tools that he doesn't have yet are locked.
class WorkbenchUIPresenter final : public MineToolPopupPresenter {
public:
    UIType Type() const override { return UIType::PopupWorkbenchUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    void PressTab(MineToolType tool) override;
    bool IsMarked(const MineToolData& tool) const override;
    void ShowTool(const MineToolData& tool) override;

    std::shared_ptr<WorkbenchUIModel> model;  // while open
};
