#pragma once
#include <functional>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/UpgradePopupPresenter.h"

enum class ConditionType;
enum class PlaceType;

struct WorkerUpgradeUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupWorkerUpgradeUI; }

    std::function<bool(PlaceType worker)> TryWorkerUpgrade;  // true: bought
};

// The jobs in the shop; each has a tab.
enum class WorkerTab { Craft, Cashier, Load, Display, Repairer };

class WorkerUpgradeUIView final : public UpgradePopupView {
public:
    void Authored(Fields& field) override;

    struct Tab {
        Ref<Button> button;
        Ref<Image> image;
    };
    std::vector<Tab> tabs;  // by WorkerTab
    Ref<Label> textSubTitle;
    std::string tabNormalSprite;
    std::string tabSelectedSprite;
};

// The popup in which workers learn, job by job.
class WorkerUpgradeUIPresenter final : public UpgradePopupPresenter {
public:
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupWorkerUpgradeUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;
    void SelectTab(WorkerTab tab);
    static bool HasTab(ConditionType hired);  // of workers who can learn from then on

private:
    std::shared_ptr<WorkerUpgradeUIModel> model;  // while open
    std::vector<Subscription> tabPresses;
};
