/*
 * Connects the HUD, the quest card, the joystick and the mine screen with the game, and keeps them
 * up to date. Open builds the models out of callbacks, and Listen subscribes to the save, the
 * buffs and the big buyers; from then on, their handlers and Refresh push changes into hud and
 * mineScreen. hud lives from Open to Close, and Refresh uses it without a test, so Open has to
 * come first. mineScreen exists only after a Refresh for a place with a mine layout, so whoever
 * uses it tests it. The callbacks refer to what Open was given, which has to outlive the models.
 */
#include "ingame/InGameScreens.h"

#include "contract/FloatingTextItemParams.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/InGameOrder.h"
#include "data/ResourceKey.h"
#include "data/names/MineOf.h"
#include "guide/GuideQuestManager.h"
#include "guide/UnlockBeaconData.h"
#include "ingame/BigBuyers.h"
#include "ingame/BrannicManager.h"
#include "ingame/PlaceShots.h"
#include "ingame/Upgrades.h"
#include "offers/BuffManager.h"
#include "save/UserCacheService.h"
#include "screens/CurrencyCollectUIPresenter.h"
#include "screens/FloatingTextUIPresenter.h"
#include "screens/GuideQuestUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "screens/JoystickUIPresenter.h"
#include "screens/MineUIPresenter.h"
#include "services/NeedSettings.h"
#include "services/UIService.h"
#include "shop/TrainingCenter.h"

InGameScreens::~InGameScreens() = default;

static InGameUIButtonVisibleState VisibleButtons(const UserCacheService& user, const BigBuyers& bigBuyers,
                                                 PlaygroundType playground) {
    const bool isInTown = playground == PlaygroundType::OnGround;
    const auto isUnlocked = [&](ContentsUnlockType type) { return user.IsContentsUnlocked(type); };
    return {.weaponUpgrade = true,
            .playerUpgrade = true,
            .workerUpgrade = true,
            .trainingCenter = isUnlocked(ContentsUnlockType::ViewTrainingCenter),
            .oreStand = !isInTown && isUnlocked(ContentsUnlockType::ViewOreStand),
            .shop = !isInTown && isUnlocked(ContentsUnlockType::ViewShop),
            .toDoGuide = isInTown && isUnlocked(ContentsUnlockType::ToDoGuide),
            .specialCustomerForProduct = bigBuyers.IsServed(false),
            .specialCustomerForOre = bigBuyers.IsServed(true)};
}

// The lambdas refer to menus and upgrades and keep no state of their own, so each call gets the
// answer of that moment.
static void ConnectUpgrades(InGameUIModelDependencies& game, UpgradeMenus& menus, const Upgrades& upgrades) {
    game.OpenPlayerUpgradeUI = [&menus] { menus.OpenPlayerUpgradeUI(); };
    game.OpenWorkerUpgradeUI = [&menus] { menus.OpenWorkerUpgradeUI(); };
    game.OpenWeaponUpgradeUI = [&menus] { menus.OpenWeaponUpgradeUI(); };
    game.OpenMineToolUpgradeUI = [&menus] { menus.OpenMineToolUI(); };
    game.HasAnyAvailablePlayerUpgrade = [&upgrades] { return upgrades.HasAnyAvailablePlayerUpgrade(); };
    game.HasAnyAvailableWorkerUpgrade = [&upgrades] { return upgrades.HasAnyAvailableWorkerUpgrade(); };
    game.HasAnyAvailableWeaponUpgrade = [&upgrades] { return upgrades.HasAnyAvailableWeaponUpgrade(); };
}

// One BigBuyers serves both customers: true means the one for ore, false the one for products.
// VisibleButtons and GetSpecialCustomerButtonAnchor use the same meaning, so a swapped value would
// open one customer from the other's button.
static void ConnectBigBuyers(InGameUIModelDependencies& game, BigBuyers& bigBuyers) {
    game.OnSpecialCustomer = [&bigBuyers] { bigBuyers.Show(false); };
    game.OnSpecialCustomerForOre = [&bigBuyers] { bigBuyers.Show(true); };
    game.GetSpecialCustomerGood = [&bigBuyers](bool ofOre) { return bigBuyers.WantedGood(ofOre); };
    game.GetSpecialCustomerRemainingTime = [&bigBuyers] { return bigBuyers.RemainingTime(false); };
    game.GetSpecialCustomerRemainingTimeForOre = [&bigBuyers] { return bigBuyers.RemainingTime(true); };
    game.GetSpecialCustomerRedDotActive = [&bigBuyers] { return bigBuyers.HasRedDot(false); };
    game.GetSpecialCustomerRedDotActiveForOre = [&bigBuyers] { return bigBuyers.HasRedDot(true); };
}

void InGameScreens::Open(PlaceShots& places, BigBuyers& bigBuyers, BuffManager& buffs, GuideQuestManager& quests) {
    // Makes the callback of a button that leads to a place: it reports the press, tells the HUD,
    // and then starts the shot. button and show are captured by value, as the callback runs long
    // after this lambda has returned. hud is read when the button is pressed, because it is still
    // empty here.
    const auto showing = [this, &places](UIEventType button, void (PlaceShots::*show)()) {
        return [this, &places, button, show] {
            parts.order.SendInGameEvent(UIEvent(button));
            hud->NotifyRightButtonAreaChanged();
            (places.*show)();
        };
    };
    InGameUIModelDependencies game;
    ConnectUpgrades(game, upgradeMenus, upgrades);
    ConnectBigBuyers(game, bigBuyers);
    game.FocusToDoPosition = showing(UIEventType::ToDoGuideButton, &PlaceShots::ShowToDo);
    game.FocusTrainingCenter = showing(UIEventType::TrainingCenterButton, &PlaceShots::ShowTrainingCenter);
    game.FocusOreStand = showing(UIEventType::OreStandButton, &PlaceShots::ShowOreStand);
    game.FocusShop = showing(UIEventType::ShopButton, &PlaceShots::ShowShop);
    // Without a training center there is nothing to repair, so the answer is false.
    game.HasAnyRepairRequiredDummy = [this] {
        const TrainingCenter* center = parts.order.GetTrainingCenter();
        return center && center->HasRepairAlertDummy();
    };
    game.ActiveTrainingDummyRepairAlert = [this] {
        parts.order.SendInGameEvent(UIEvent(UIEventType::ActiveTrainingDummyRepairAlert));
    };
    // The developer's callbacks are copied here. If SetDeveloperButtons is called later, this
    // model keeps the old ones.
    game.OpenCheatUI = developer.openConsole;
    game.OnGold = developer.onGold;
    game.OnSpecialOre = developer.onSpecialOre;
    game.OnSpeed = developer.changeSpeed;
    // The return type is written out because a plain lambda would return a copy of the list.
    game.GetActiveBuffs = [&buffs]() -> const auto& { return buffs.GetActiveBuffs(); };
    game.GetButtonVisibleState = [this, &bigBuyers](PlaygroundType place) {
        InGameUIButtonVisibleState buttons = VisibleButtons(parts.user, bigBuyers, place);
        // This can only take the button away: in a mine, or while the guide is locked, the value
        // is false already.
        buttons.toDoGuide &= isToDoOfUse;
        return buttons;
    };
    game.IsContentsUnlocked = [this](ContentsUnlockType type) { return parts.user.IsContentsUnlocked(type); };
    hud = std::make_shared<InGameUIModel>(std::move(game),
                                          InGameUIModelInitValue{.isSpeedButtonVisible = developer.areVisible,
                                                                 .isCheatButtonVisible = developer.areVisible});
    // The quest card is found among the children of the HUD's screen, so this has to be open
    // before QuestCard is called below.
    parts.ui.Open(hud);
    const auto card = std::make_shared<GuideQuestUIModel>(
        GuideQuestUIModelDependencies{.RequestShortcut = [&quests] { quests.RequestShortcut(); },
                                      .ClaimReward = [&quests] { quests.ClaimReward(); },
                                      .CompleteClaim = [&quests] { quests.CompleteClaim(); }});
    QuestCard().Open(card);
    // The quest manager shares the model with the card, so both work on the same state.
    quests.AttachUI(card);
    parts.ui.Open(std::make_shared<JoystickUIModel>());
    // This comes last, as the handlers use hud without a test.
    Listen(bigBuyers, buffs);
}

void InGameScreens::Listen(BigBuyers& bigBuyers, BuffManager& buffs) {
    // The arguments of both events are ignored: ShowProgress asks the mine's layout for the
    // present numbers.
    changes.push_back(parts.user.OnRocksChanged.Subscribe([this](MineType, int) { ShowProgress(); }));
    changes.push_back(parts.user.OnPlacesChanged.Subscribe([this](PlaceType, int, int) { ShowProgress(); }));
    changes.push_back(buffs.OnActiveBuffsChanged.Subscribe([this] { hud->NotifyActiveBuffsChanged(); }));
    changes.push_back(bigBuyers.OnServedChanged.Subscribe([this] { hud->Refresh(playground); }));
    changes.push_back(parts.user.OnContentsUnlockChanged.Subscribe([this](ContentsUnlockType type, bool isUnlocked) {
        hud->SetUpgradeButtonUnlocked(type, isUnlocked);  // if it is one of those with a button there
        hud->Refresh(playground);
        notes.Refresh();
        if (mineScreen)
            mineScreen->SetVisibleState({parts.user.IsContentsUnlocked(ContentsUnlockType::ViewMineProgressBar)});
    }));
}

// The subscriptions go first, because their handlers need hud. The models are dropped only after
// their screens have been closed.
void InGameScreens::Close() {
    changes.clear();
    notes.Clear();
    tutorial.CleanUp();
    for (const UIType screen : {UIType::MineUI, UIType::JoystickUI, UIType::InGameUI, UIType::TouchBlockerUI,
                                UIType::CurrencyCollectUI, UIType::TutorialGuideUI, UIType::GuideJoystickUI})
        parts.ui.Close(screen);
    hud.reset();
    mineScreen.reset();
}

// The value is kept for models that are made later, since Open and OpenMineScreen read it, and is
// passed on to those that exist now.
void InGameScreens::ShowDeveloperButtons(bool areVisible) {
    developer.areVisible = areVisible;
    if (hud) {
        hud->SetSpeedButtonVisible(areVisible);
        hud->SetCheatButtonVisible(areVisible);
    }
    if (mineScreen) mineScreen->SetBreakRocksButtonVisible(areVisible);
}

void InGameScreens::Refresh(PlaygroundType place) {
    playground = place;
    // 0 means that no room has been told yet. Until NotifyMineRoomChanged names one, ShowProgress
    // takes the progress of the mine's current room.
    mineRoomNo = 0;
    hud->Refresh(playground);
    notes.Refresh();
    const MineLayout* mine = parts.world.GetMineLayout(playground);
    if (!mine) {
        parts.ui.Close(UIType::MineUI);
        mineScreen.reset();
    } else {
        // The model is made anew on each Refresh, so that ore, room and threshold belong to this
        // mine. As long as there is no player, room 1 is shown.
        OpenMineScreen(*mine, parts.world.Player
                                  ? mine->GetRoomNoAtWorldPosition(parts.world.Player->Transform().WorldPosition())
                                  : 1);
    }
}

// The share of a room's rocks that has to be broken before the pad to the next one appears.
static std::optional<float> NextRoomThreshold(ResourceService& resources, MineType mine, int roomNo) {
    // The first pad whose condition names this mine and this room decides. If it waits until 30
    // percent of the rocks remain, the result is 1 - 30 / 100 = 0.7. If no pad asks for the room,
    // there is no threshold.
    const auto& pads = NeedSettings<ConditionalUnlockDataGroupSO>(resources, "Data/StandAloneUnlockDataGroup.asset");
    for (const ConditionalBeaconData& pad : pads.datas)
        if (const auto* rocks = dynamic_cast<const MineRoomRemainRockRatioCondition*>(pad.requireCondition.get());
            rocks && rocks->mineType == mine && rocks->roomNum == roomNo)
            return 1 - static_cast<float>(rocks->remainPercent) / 100;
    return {};
}

// Fills the model with the state of this moment. Later changes of progress, room and unlocks come
// through ShowProgress, NotifyMineRoomChanged and the handlers in Listen.
void InGameScreens::OpenMineScreen(const MineLayout& mine, int roomNo) {
    mineScreen = std::make_shared<MineUIModel>(
        MineUIModelDependencies{.BreakRocks = developer.breakRocks, .ReleaseOres = developer.releaseOres},
        MineUIModelInitValue{.ratio = mine.GetRoomProgress(roomNo),
                             .oreType = OreOf(mine.GetMineType()),
                             .roomNo = roomNo,
                             .threshold = NextRoomThreshold(parts.resources, mine.GetMineType(), roomNo),
                             .isEndless = mine.HasOnlyImmortalRocks(roomNo),
                             .isBreakRocksButtonVisible = developer.areVisible,
                             .visibleState = {parts.user.IsContentsUnlocked(ContentsUnlockType::ViewMineProgressBar)}});
    parts.ui.Open(mineScreen);
}

// The number is stored before the test, as ShowProgress relies on it. The threshold belongs to the
// room and is looked up again, and the new room's progress follows.
void InGameScreens::NotifyMineRoomChanged(int roomNo) {
    mineRoomNo = roomNo;
    if (!mineScreen) return;
    mineScreen->NotifyMineRoomChanged(roomNo);
    if (const MineLayout* mine = parts.world.GetMineLayout(playground))
        mineScreen->SetMineProgressThreshold(NextRoomThreshold(parts.resources, mine->GetMineType(), roomNo));
    ShowProgress();
}

void InGameScreens::ShowToDoButton(bool isOfUse) {
    // std::exchange stores the new value and returns the old one, so the HUD is refreshed only if
    // something has changed.
    if (std::exchange(isToDoOfUse, isOfUse) != isOfUse) hud->Refresh(playground);
}

void InGameScreens::ShowProgress() {
    const MineLayout* mine = parts.world.GetMineLayout(playground);
    // Rocks and places also change while the player is in town, where there is neither a screen
    // nor a layout.
    if (!mineScreen || !mine) return;
    mineScreen->NotifyMineProgressChanged(mineRoomNo > 0 ? mine->GetRoomProgress(mineRoomNo)
                                                         : mine->GetCurrentRoomProgress());
    mineScreen->SetEndless(mine->HasOnlyImmortalRocks(mineRoomNo));
}

// The first text opens the screen, and later ones reuse it. If no screen comes of that, the text
// is dropped.
template <class Screen, class Model, class Param>
static void ShowText(UIService& ui, UIType type, Vector3 position, const Param& param) {
    Screen* screen = ui.IsOpen(type) ? ui.Get<Screen>(type) : ui.Open<Screen>(std::make_shared<Model>());
    if (screen) screen->Show(position, param);
}

void InGameScreens::Show(Vector3 position, const DamageTextItemParam& param) {
    ShowText<DamageTextUIPresenter, DamageTextUIModel>(parts.ui, UIType::DamageTextUI, position, param);
}

void InGameScreens::Show(Vector3 position, const FloatingRewardItemParam& param) {
    ShowText<FloatingRewardUIPresenter, FloatingRewardUIModel>(parts.ui, UIType::FloatingRewardUI, position, param);
}

// Needs the HUD to be open, since the anchor is the widget of the button itself.
Widget& InGameScreens::GetSpecialCustomerButtonAnchor(bool ofOre) const {
    const InGameUIView& view = Ref(parts.ui.Get<InGameUIPresenter>(UIType::InGameUI))->View();
    return (ofOre ? view.specialCustomerForOre : view.specialCustomerForProduct).button->Object().Need<Widget>();
}

GuideQuestUIPresenter& InGameScreens::QuestCard() const {
    // The HUD has to be open and to contain a quest card: front() of an empty list is undefined.
    return *parts.ui.Get<InGameUIPresenter>(UIType::InGameUI)->Object().FindInChildren<GuideQuestUIPresenter>().front();
}

void InGameScreens::ShowGoldCollect(Widget& from, int amount) {
    // Without an amount there is nothing to fly, and without a HUD there is no counter to fly to.
    if (amount <= 0 || !hud) return;
    const SceneObject& counter = Ref(parts.ui.Get<InGameUIPresenter>(UIType::InGameUI))->View().btnGold->Object();
    const std::vector<CurrencyCollectInfo> infos{{.sourceAnchor = from,
                                                  .destinationAnchor = Ref(counter.FindChild("icon"))->Need<Widget>(),
                                                  .amount = amount,
                                                  .iconKey = ResourceKey::UI__PARTS_COLLECTICONGOLD,
                                                  .playSound = true}};
    parts.ui.Open(std::make_shared<CurrencyCollectUIModel>(infos));
}

void InGameScreens::ShowQuestReward(int gold, int specialOre, int exp) {
    const InGameUIView& view = Ref(parts.ui.Get<InGameUIPresenter>(UIType::InGameUI))->View();
    std::vector<CurrencyCollectInfo> infos;
    // Adds one flight for each kind of reward that is above zero. A quest that gives 50 gold, no
    // special ore and 10 experience makes two flights; one that gives nothing opens no screen at
    // all.
    const auto fly = [&](int amount, const Ref<Widget>& to, const char* icon) {
        if (amount > 0)
            infos.push_back({.sourceAnchor = QuestCard().RewardAnchor(),
                             .destinationAnchor = to,
                             .amount = amount,
                             .iconKey = icon,
                             .durationScale = QuestCard().RewardCollectDurationScale()});
    };
    fly(gold, view.gold->Icon(), ResourceKey::UI__PARTS_COLLECTICONGOLD);
    fly(specialOre, view.specialOre->Icon(), ResourceKey::UI__PARTS_COLLECTICONSPECIALORE);
    fly(exp, view.playerExp, ResourceKey::UI__PARTS_COLLECTICONEXP);
    if (!infos.empty()) parts.ui.Open(std::make_shared<CurrencyCollectUIModel>(infos));
}
