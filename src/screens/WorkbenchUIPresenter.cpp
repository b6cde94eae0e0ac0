/*
 * Shows the two upgrades of one mine tool and lets tabs change the tool. Open chooses the first
 * tool, ShowTool fills the list, and PressTab moves on only to an unlocked tool, otherwise it
 * answers with a toast. Purchases go through the callbacks in the model, which is held only while
 * the popup is open.
 */
#include "screens/WorkbenchUIPresenter.h"

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/LocalizeTextKeyHelper.h"
#include "data/names/WorkbenchUpgradeType.h"
#include "data/tables/MineToolData.h"
#include "engine/ui/CodeTexts.h"
#include "engine/ui/Texts.h"
#include "save/UserCacheService.h"
#include "screens/ToastMessageUIPresenter.h"
#include "screens/WorkbenchSlotUI.h"
#include "services/ResourceService.h"
#include "services/UIService.h"

static const Registered<WorkbenchUIView> registeredWorkbenchUIView;
static const Registered<WorkbenchUIPresenter> registeredWorkbenchUIPresenter;

void WorkbenchUIView::Authored(Fields& field) {
    // The base binds the close buttons, which its OnCreate subscribes to.
    UpgradePopupView::Authored(field);
    AuthorToolFields(field, "textMineToolType", {"blockingPickaxe", "blockingHammer", "blockingDrill"});
    field("workbenchScrollView", list, Required);
}

void WorkbenchUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<WorkbenchUIModel>(std::move(newModel));
    if (!model) return;
    SlideIn();
    const MineToolType tool = model->initialTool;
    // None or a value outside the enum becomes Pickaxe; a defined tool is passed on without asking
    // whether it is unlocked.
    SetFocusedToolType(tool == MineToolType::None || !IsDefined(tool) ? MineToolType::Pickaxe : tool);
}

bool WorkbenchUIPresenter::IsMarked(const MineToolData& tool) const {
    return !Service<UserCacheService>().IsMineToolUnlocked(tool.ID);
}

void WorkbenchUIPresenter::PressTab(MineToolType type) {
    const MineToolData* tool = Service<ResourceService>().GetMineToolData(type);
    // A tool without data is treated like a locked one and gets the toast.
    if (tool && !IsMarked(*tool)) return SetFocusedToolType(type);
    const std::string name = Service<Texts>().Say(LocalizeTextKeyHelper::GetMineToolTypeKey(type));
    Service<UIService>().Open(std::make_shared<ToastMessageUIModel>("UI_TEXT_MINE_TOOL_UNCLOK_TOAST_MESSAGE"_text1,
                                                                    std::vector<TextValue>{name}));
}

void WorkbenchUIPresenter::ShowTool(const MineToolData& tool) {
    List().Show(2, [this, &tool](SceneObject& cell, int row) {
        // Row 0 is power and row 1 is speed, which is why the list is given exactly 2 rows.
        const auto type = row == 0 ? WorkbenchUpgradeType::DiggingPower : WorkbenchUpgradeType::DiggingSpeed;
        // The press comes long after this call, so it keeps a copy of the tool's ID and not the
        // reference.
        cell.Need<WorkbenchSlotUI>().Open(tool, type, [this, type, id = tool.ID] {
            // Read at the moment of the press: while the popup slides out its buttons are still
            // there, but the model is gone and nothing is bought.
            if (!model) return false;
            // Whoever makes the model must set both callbacks, as calling an empty std::function
            // throws.
            return type == WorkbenchUpgradeType::DiggingPower ? model->TryUpgradeDiggingPower(id)
                                                              : model->TryUpgradeDiggingSpeed(id);
        });
    });
}

// The event comes last: whoever hears it may open the popup again.
void WorkbenchUIPresenter::Close() {
    model = nullptr;
    SlideOut();
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::CloseWorkbench));
}
