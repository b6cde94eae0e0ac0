/*
 * Sorts the worker upgrades into tabs by job and sells them through the model's callback. The jobs
 * table drives it all: the view binds a button and an image for each row, OnCreate turns the row's
 * index into a WorkerTab, and SelectTab uses that index to mark the tab, set the subtitle and
 * filter the upgrades. The model is held only while the popup is open, and without it neither tabs
 * nor purchases do anything.
 */
#include "screens/WorkerUpgradeUIPresenter.h"

#include <algorithm>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/tables/WorkerUpgradeData.h"
#include "engine/ui/CodeTexts.h"
#include "screens/WorkerUpgradeSlotUI.h"
#include "services/ResourceService.h"

static const Registered<WorkerUpgradeUIView> registeredWorkerUpgradeUIView;
static const Registered<WorkerUpgradeUIPresenter> registeredWorkerUpgradeUIPresenter;

namespace {

// A worker can learn once he is hired, so that condition tells his job.
struct Job {
    const char* button;
    const char* image;
    // Compared with the ConditionType of each upgrade, so it decides under which tab an upgrade
    // appears.
    ConditionType hired;
    const char* subtitleKey;
};
// The index of a row is cast to WorkerTab and back, so the rows must keep the order of that enum.
// A row in the wrong place would show another job's upgrades under its button.
constexpr Job jobs[] = {  // by WorkerTab
    {"btnCraft", "imgCraft", ConditionType::CraftWorkerCount, "UI_TEXT_WORKER_JOB_CRAFT"_text},
    {"btnCashier", "imgCashier", ConditionType::CashierWorkerCount, "UI_TEXT_WORKER_JOB_CASHIER"_text},
    {"btnLoad", "imgLoad", ConditionType::LoadWorkerCount, "UI_TEXT_WORKER_JOB_LOAD"_text},
    {"btnDisplay", "imgDisplay", ConditionType::DisplayWorkerCount, "UI_TEXT_WORKER_JOB_DISPLAY"_text},
    {"btnRepairer", "imgRepairer", ConditionType::RepairerWorkerCount, "UI_TEXT_WORKER_JOB_REPAIR"_text}};

}  // namespace

void WorkerUpgradeUIView::Authored(Fields& field) {
    UpgradePopupView::Authored(field);
    field("workerScrollView", list, Required);
    field("textSubTitle", textSubTitle, Required);
    field("tabNormalSprite", tabNormalSprite, Required, AFrame);
    field("tabSelectedSprite", tabSelectedSprite, Required, AFrame);
    // Sized before the loop because field binds references to the elements. A new row in jobs
    // therefore also needs a button and an image in the authored data.
    tabs.resize(std::size(jobs));
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        field(jobs[i].button, tabs[i].button, Required);
        field(jobs[i].image, tabs[i].image, Required);
    }
}

void WorkerUpgradeUIPresenter::OnCreate() {
    // The base connects the close buttons; without this call they would do nothing.
    UpgradePopupPresenter::OnCreate();
    const auto& tabs = Object().Need<WorkerUpgradeUIView>().tabs;
    for (std::size_t i = 0; i < tabs.size(); ++i)
        tabPresses.push_back(tabs[i].button->clicked.Subscribe([this, i] { SelectTab(static_cast<WorkerTab>(i)); }));
}

// Tells whether upgrades with this condition have a tab here.
bool WorkerUpgradeUIPresenter::HasTab(ConditionType hired) { return std::ranges::count(jobs, hired, &Job::hired) > 0; }

void WorkerUpgradeUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<WorkerUpgradeUIModel>(std::move(newModel));
    if (!model) return;
    SlideIn();
    // Each opening starts at this tab, whichever was chosen last. The model must be set by now, or
    // SelectTab would return at once.
    SelectTab(WorkerTab::Repairer);
}

void WorkerUpgradeUIPresenter::SelectTab(WorkerTab tab) {
    // The tabs can still be pressed while the popup slides out, after Close has dropped the model.
    if (!model) return;
    // Used directly as an index into jobs, so the tab must have a row there.
    const auto selected = static_cast<std::size_t>(tab);
    const auto& view = Object().Need<WorkerUpgradeUIView>();
    for (std::size_t i = 0; i < view.tabs.size(); ++i)
        view.tabs[i].image->frame = i == selected ? view.tabSelectedSprite : view.tabNormalSprite;
    view.textSubTitle->ShowKey(jobs[selected].subtitleKey);

    auto upgrades = Service<ResourceService>().GetWorkerUpgradeDataList();
    // The list is a local copy of pointers, so this drops entries from the view of this tab and
    // leaves the table's data alone.
    std::erase_if(upgrades, [&](const auto* upgrade) { return upgrade->ConditionType != jobs[selected].hired; });
    // Counted before the call below: the order in which arguments are evaluated isn't fixed, and
    // the move could empty the list first.
    const int count = static_cast<int>(upgrades.size());
    // The callback owns the filtered list, so rows can still be filled after SelectTab has
    // returned.
    List().Show(count, [this, upgrades = std::move(upgrades)](SceneObject& cell, int row) {
        const WorkerUpgradeData& upgrade = *upgrades[static_cast<std::size_t>(row)];
        // The press copies the worker's place type and looks at the model only when it happens, so
        // a late press on a closing popup returns false.
        cell.Need<WorkerUpgradeSlotUI>().Open(
            upgrade, [this, worker = upgrade.PlaceType] { return model && model->TryWorkerUpgrade(worker); });
    });
}

// The event comes last: whoever hears it may open the popup again.
void WorkerUpgradeUIPresenter::Close() {
    model = nullptr;
    SlideOut();
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::CloseWorkerUpgrade));
}
