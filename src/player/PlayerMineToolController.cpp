/*
 * Loads a tool object the first time its ID is shown, keeps it by that ID and shows one at a time
 * in the miner's hand. The ID comes from a scene's temporary choice if there is one, else from the
 * user's data, and Show works it out afresh on each call. So whatever changes either ID while a
 * tool is held has to call Show again. Tick then keeps the shown tool on the right anchor.
 */
#include "player/PlayerMineToolController.h"

#include "data/DesignData.h"
#include "data/tables/MineToolData.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "data/tables/MineToolDiggingSpeedData.h"
#include "goods/MineTool.h"
#include "kit/SceneUtilities.h"
#include "player/PlayerVisual.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

MineToolType PlayerMineToolController::EquippedType() const {
    const MineToolData* data = services.design.GetMineToolData(services.user.GetEquippedMineToolID());
    return data ? data->Type : MineToolType::None;
}

int PlayerMineToolController::DiggingPower() const {
    // Reads the equipped tool even while a temporary one is in the hand. Without data for this
    // tool and level it adds 0.
    const int toolID = services.user.GetEquippedMineToolID();
    const auto* data =
        services.design.TryGetMineToolDiggingPowerData(toolID, services.user.GetMineToolDiggingPowerLevel(toolID));
    return data ? data->Value : 0;
}

float PlayerMineToolController::DiggingSpeed() const {
    const int toolID = services.user.GetEquippedMineToolID();
    const auto* data =
        services.design.TryGetMineToolDiggingSpeedData(toolID, services.user.GetMineToolDiggingSpeedLevel(toolID));
    return data ? data->Value : 0;
}

void PlayerMineToolController::EquipMineTool(int toolID) {
    if (toolID != services.user.GetEquippedMineToolID()) services.user.SetEquippedMineTool(toolID);
    // A temporary tool still wins in Show, so a newly equipped one appears after
    // RestorePreviousMineTool.
    if (isMineToolHeld) Show();
}

void PlayerMineToolController::HoldEquippedMineTool() {
    isMineToolHeld = true;
    Show();
}

void PlayerMineToolController::HideEquippedMineTool() {
    isMineToolHeld = false;
    HideCurrent();
}

void PlayerMineToolController::HoldMineToolTemporarily(MineToolType type) {
    // None, or a type without data, leaves temporaryToolID as it was; the hold then shows an
    // earlier temporary tool if one is still set, else the equipped one.
    if (const MineToolData* data = type == MineToolType::None ? nullptr : services.design.GetMineToolData(type))
        temporaryToolID = data->ID;
    HoldEquippedMineTool();
}

void PlayerMineToolController::RestorePreviousMineTool() {
    temporaryToolID.reset();
    if (isMineToolHeld) Show();
}

void PlayerMineToolController::Show() {
    const int toolID = temporaryToolID.value_or(services.user.GetEquippedMineToolID());
    // HideCurrent leaves shownToolID as it is, so the ID alone does not tell that the tool is
    // visible.
    if (currentMineTool && toolID == shownToolID) return;
    HideCurrent();
    const MineToolData* data = services.design.GetMineToolData(toolID);
    if (!data) return;
    // If the prefab fails to load, an empty entry stays in the map, and the next Show tries again.
    Ref<MineTool>& tool = mineTools[toolID];
    if (!tool) {
        tool = services.resources.Get<MineTool>("MineTool/MineTool.prefab");
        if (!tool) return;
        tool->Initialize(*data);
    }
    tool->Object().SetActive(true);
    // SetMining reaches the current tool alone, so one that was hidden during a change has to
    // catch up here.
    tool->SetMining(isMining);
    currentMineTool = tool;
    shownToolID = toolID;
    Tick();
}

void PlayerMineToolController::HideCurrent() {
    if (currentMineTool) currentMineTool->Object().SetActive(false);
    currentMineTool = {};
}

void PlayerMineToolController::Tick() {
    if (!currentMineTool) return;
    SceneObject& tool = currentMineTool->Object();
    SceneObject* hand = visual.GetMineToolAnchor(services.design.GetMineToolData(shownToolID)->Type);
    if (!hand || tool.Parent() == hand) return;
    SnapTo(tool, *hand, {});
    tool.SetScale({1, 1, 1});
}

void PlayerMineToolController::SetMining(bool isMiningNow) {
    isMining = isMiningNow;
    if (currentMineTool) currentMineTool->SetMining(isMining);
}

void PlayerMineToolController::ReleaseAllMineTools() {
    HideEquippedMineTool();
    // The map is emptied before the first release, so it holds no tool that has been given back.
    for (const auto& [toolID, tool] : std::exchange(mineTools, {})) {
        if (!tool) continue;
        services.resources.Release(tool.Get());
    }
}
