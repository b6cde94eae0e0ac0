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
class GuideQuestManager;
class GuideQuestUIPresenter;
class InGameUIModel;
class MineLayout;
class MineUIModel;
class PlaceShots;
class Upgrades;
class Widget;
struct DamageTextItemParam;
struct FloatingRewardItemParam;

// What only developers see. In a player's game nothing of it does anything.
struct DeveloperButtons {
    bool areVisible = false;
    std::function<void()> openConsole = [] {};
    std::function<int()> changeSpeed = [] { return 1; };
    std::function<void()> breakRocks = [] {};
    std::function<void()> releaseOres = [] {};
    std::function<void()> onGold = [] {};  // the counters are there for players, too
    std::function<void()> onSpecialOre = [] {};
};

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

    void Open(PlaceShots& places, BigBuyers& bigBuyers, BuffManager& buffs, GuideQuestManager& quests);
    void Close();

    // Before the screens open, who works on the game says what his buttons do.
    void SetDeveloperButtons(DeveloperButtons buttons) { developer = std::move(buttons); }
    void ShowDeveloperButtons(bool areVisible);
    bool AreDeveloperButtonsVisible() const { return developer.areVisible; }

    // The miner has come to another place.
    void Refresh(PlaygroundType playground);
    void NotifyMineRoomChanged(int roomNo);
    void ShowToDoButton(bool isOfUse);

    void Show(Vector3 position, const DamageTextItemParam& param);
    void Show(Vector3 position, const FloatingRewardItemParam& param);

    // Coins fly from a widget into the counter of the HUD, which has counted them already. So does a quest's reward,
    // from its card.
    void ShowGoldCollect(Widget& from, int amount);
    void ShowQuestReward(int gold, int specialOre, int exp);
    Widget& GetSpecialCustomerButtonAnchor(bool ofOre) const;

    NoteMessageManager notes;
    UpgradeMenus upgradeMenus;
    TutorialGuide tutorial;

private:
    void Listen(BigBuyers& bigBuyers, BuffManager& buffs);
    void OpenMineScreen(const MineLayout& mine, int roomNo);
    void ShowProgress();
    GuideQuestUIPresenter& QuestCard() const;

    InGameParts parts;
    const Upgrades& upgrades;
    DeveloperButtons developer;
    std::shared_ptr<InGameUIModel> hud;
    std::shared_ptr<MineUIModel> mineScreen;  // in a mine
    PlaygroundType playground = PlaygroundType::OnGround;
    int mineRoomNo = 0;
    bool isToDoOfUse = false;
    std::vector<Subscription> changes;
};
