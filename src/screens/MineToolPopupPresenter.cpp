/*
 * Runs the tabs of a popup that shows one tool at a time. A press goes to PressTab, which by
 * default sets focusedToolType and calls RefreshUI; that redraws the tabs and leaves marks and
 * details to the derived class through IsMarked and ShowTool.
 */
#include "screens/MineToolPopupPresenter.h"

#include "data/LocalizeTextKeyHelper.h"
#include "data/tables/MineToolData.h"
#include "services/ResourceService.h"

void MineToolPopupView::AuthorToolFields(Fields& field, const char* nameField,
                                         const std::array<const char*, 3>& markFields) {
    field(nameField, textToolName, Required);
    field("spriteFocused", spriteFocused, Required, AFrame);
    field("spriteUnfocused", spriteUnfocused, Required, AFrame);
    // The indexes follow the order of tools in the header's array, and markFields must keep it
    // too: pickaxe, hammer, drill.
    field("btnPickaxe", tabs[0].button, Required);
    field("btnHammer", tabs[1].button, Required);
    field("btnDrill", tabs[2].button, Required);
    field("imagePickaxe", tabs[0].image, Required);
    field("imageHammer", tabs[1].image, Required);
    field("imageDrill", tabs[2].image, Required);
    for (std::size_t i = 0; i < tabs.size(); ++i) field(markFields[i], tabs[i].mark, Required);
}

void MineToolPopupPresenter::OnCreate() {
    UpgradePopupPresenter::OnCreate();
    // The tool is copied into the handler, which calls the virtual PressTab, so a derived popup
    // can add to it.
    for (const auto& tab : Object().Need<MineToolPopupView>().tabs)
        tabPresses.push_back(tab.button->clicked.Subscribe([this, tool = tab.tool] { PressTab(tool); }));
}

const MineToolData* MineToolPopupPresenter::FocusedTool() const {
    return Service<ResourceService>().GetMineToolData(focusedToolType);
}

void MineToolPopupPresenter::SetFocusedToolType(MineToolType tool) {
    focusedToolType = tool;
    // Refreshes even if the tool stays the same, so a popup that opens again gets current data.
    RefreshUI();
}

void MineToolPopupPresenter::RefreshUI() {
    const auto& view = Object().Need<MineToolPopupView>();
    view.textToolName->ShowKey(LocalizeTextKeyHelper::GetMineToolTypeKey(focusedToolType));
    for (const auto& tab : view.tabs) {
        const MineToolData* tool = Service<ResourceService>().GetMineToolData(tab.tool);
        tab.image->frame = tab.tool == focusedToolType ? view.spriteFocused : view.spriteUnfocused;
        tab.mark->SetActive(tool && IsMarked(*tool));
    }
    if (const MineToolData* tool = FocusedTool()) ShowTool(*tool);
}
