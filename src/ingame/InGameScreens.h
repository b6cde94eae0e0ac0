#pragma once
#include "data/names/PlaygroundType.h"
#include "engine/Event.h"
#include "engine/Vector3.h"
#include "ingame/InGameParts.h"
#include "ingame/NoteMessageManager.h"
#include "ingame/TutorialGuide.h"
#include "ingame/UpgradeMenus.h"

class BigBuyers;
class BuffManager;
class InGameUIModel;
class MineLayout;
class MineUIModel;
class PlaceShots;
class Upgrades;
class Widget;
struct DamageTextItemParam;
struct FloatingRewardItemParam;

// The screens that lie on top of the game all the time: what the player owns, the stick, how far a mine's room is
// broken, and texts that rise from the world.
class InGameScreens {
public:
    InGameScreens(const InGameParts& parts, Upgrades& upgrades)
        : notes(parts.ui, parts.order),
          upgradeMenus(parts, upgrades),
          tutorial(parts),
          parts(parts),
          upgrades(upgrades) {}
    ~InGameScreens();

    void Open(PlaceShots& places, BigBuyers& bigBuyers, BuffManager& buffs);
    void Close();

    // The miner has come to another place.
    void Refresh(PlaygroundType playground);
    void NotifyMineRoomChanged(int roomNo);

    void Show(Vector3 position, const DamageTextItemParam& param);
    void Show(Vector3 position, const FloatingRewardItemParam& param);

    // Coins fly from a widget into the counter of the HUD, which has counted them already.
    void ShowGoldCollect(Widget& from, int amount);
    Widget& GetSpecialCustomerButtonAnchor(bool ofOre) const;

    NoteMessageManager notes;
    UpgradeMenus upgradeMenus;
    TutorialGuide tutorial;

private:
    void Listen(BigBuyers& bigBuyers, BuffManager& buffs);
    void OpenMineScreen(const MineLayout& mine, int roomNo);
    void ShowProgress();

    InGameParts parts;
    const Upgrades& upgrades;
    std::shared_ptr<InGameUIModel> hud;
    std::shared_ptr<MineUIModel> mineScreen;  // in a mine
    PlaygroundType playground = PlaygroundType::OnGround;
    int mineRoomNo = 0;
    std::vector<Subscription> changes;
};
