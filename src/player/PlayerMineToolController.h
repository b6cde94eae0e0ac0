#pragma once
#include <map>

#include "data/names/MineToolType.h"
#include "engine/Ref.h"
#include "player/PlayerServices.h"

class MineTool;
class PlayerVisual;

// The tool in the miner's hand. It can be seen in mines, and in town only when a scene wants to show it.
//
// Which one he has equipped is a part of the player's data. A scene may put another one into his hand for a while; that
// is never saved.
class PlayerMineToolController {
public:
    PlayerMineToolController(PlayerVisual& visual, PlayerServices services) : visual(visual), services(services) {}

    MineToolType EquippedType() const;
    int DiggingPower() const;  // what the tool adds, at its upgrades
    float DiggingSpeed() const;

    void EquipMineTool(int toolID);
    void HoldEquippedMineTool();
    void HideEquippedMineTool();

    void HoldMineToolTemporarily(MineToolType type);
    void RestorePreviousMineTool();

    void Tick();  // it goes to the hand that fits how he walks
    void SetMining(bool isMiningNow);
    void ReleaseAllMineTools();

private:
    void Show();
    void HideCurrent();

    PlayerVisual& visual;
    PlayerServices services;
    std::map<int, Ref<MineTool>> mineTools;  // made so far, by the tool's ID
    int shownToolID = -1;
    Ref<MineTool> currentMineTool;
    bool isMineToolHeld = false;
    bool isMining = false;
    std::optional<int> temporaryToolID;
};
