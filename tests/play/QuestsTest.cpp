#include "Spectator.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "data/names/GuideQuestStepState.h"
#include "data/names/MineOf.h"
#include "goods/ObjectProperties.h"
#include "guide/GuideFocusRuntimeController.h"
#include "save/UserCacheService.h"
#include "screens/GuideQuestUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "shop/CraftMakingStand.h"
#include "shop/Door.h"
#include "shop/OreStand.h"

// A player who has learnt all that the guide teaches. Now a card always has something to do for him.
class QuestsTest : public Spectator {
protected:
    QuestsTest() {
        User().SetOnboardingMainStep(1000);
        for (const std::string& key : std::vector(User().GetActiveOnboardingSubSteps()))
            User().CompleteOnboardingSubStep(key);
        User().SetContentsUnlocked(ContentsUnlockType::ToDoGuide, true);
        User().SetContentsUnlocked(ContentsUnlockType::ExitMine, true);
        for (const PlaceType there :
             {PlaceType::Worker_Cashier, PlaceType::Worker_OreSupport_01, PlaceType::Worker_Display_01})
            User().SetPlace(there, 1);
        Restart();
    }
    void Restart() {
        Quit();
        Start();
        Play(1);
    }

    const InGameUIView& Hud() const { return game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View(); }
    SceneObject& Card() const { return Hud().Object().FindInChildren<GuideQuestUIPresenter>().front()->Object(); }
    const Button& CardButton() const { return *Card().FindInChildren<Button>().front(); }
    std::string Title() const { return Card().FindInChildren<Label>()[0]->Text(); }
    std::string Progress() const { return Card().FindInChildren<Label>()[1]->Text(); }
    bool HasBadge() const {
        return std::ranges::any_of(Card().FindInChildren<Image>(), [](const Image* image) {
            return image->icon == "Mark/Check" && image->Object().IsActive();
        });
    }
    const GuideQuestStepData& Quest(int step) const {
        return *game->bootstrap->resources.Load<GuideQuestDataGroupSO>("Data/GuideQuestDataGroup.asset")->TryGet(step);
    }
    int Step() const { return User().GetGuideQuestFocusStep(); }

    void Go(PlaygroundType place) {
        const MineType mine = MineOf(place);
        User().SetPlace(*MinePlaces::TryGetTeleportPlaceType(mine, 1), 1);
        Phase().ChangePlayGround(place, World().Town->GetTeleport(mine).Beacon());
        ASSERT_TRUE(PlayUntil(20, [&] { return IsIn(place); })) << ToText(place);
        Play(4);
    }

    static bool IsInTown(const SceneObject& thing) { return thing.WorldPosition().z < 200; }
    // Where one has to look for the place of a quest from here: at itself, or at the mouth of its mine.
    Vector3 WayTo(const SceneObject* thing, PlaceType entrance) const {
        const MineType here = MineOf(Phase().CurrentPlaygroundType());
        const bool isSeen = here == MineType::None
                                ? entrance == PlaceType::None
                                : IsInTown(*thing) || entrance == MinePlaces::GetEntrancePlaceType(here);
        return (isSeen ? thing : World().Town->GetPlaceObject(entrance))->WorldPosition();
    }
    const SceneObject& Pad(UnlockBeacon id) const { return World().GetUnlockBeacons().Find(id)->Get()->Object(); }
    // In the cave where he is, the pad to the next one comes once most rocks are broken.
    const SceneObject* PadOrWhatHidesIt(UnlockBeacon id) const {
        const SceneObject& pad = Pad(id);
        const MineLayout* mine = World().GetMineLayout(Phase().CurrentPlaygroundType());
        const bool isHere =
            mine && !IsInTown(pad) &&
            BrannicManager::GetMineEntrancePlaceType(id) == MinePlaces::GetEntrancePlaceType(mine->GetMineType());
        if (!isHere || pad.IsActive()) return &pad;
        const SceneObject* rock = mine->FindRock(mine->GetRoomNoAtWorldPosition(pad.WorldPosition()), Miner());
        return rock ? rock : &pad;
    }
    bool ShowsTheWay(const InGameShortcut& shortcut) {
        const UIService& ui = game->bootstrap->ui;
        if (dynamic_cast<const OpenWeaponUpgradeShortcut*>(&shortcut)) return ui.IsOpen(UIType::PopupWeaponUpgradeUI);
        if (dynamic_cast<const OpenMineToolUpgradeShortcut*>(&shortcut)) return ui.IsOpen(UIType::PopupWorkbenchUI);
        if (const auto* pad = dynamic_cast<const FocusUnlockBeaconShortcut*>(&shortcut)) {
            const UnlockBeacon first = Phase().Access().unlockBeacons.FindFirstOnTheWayTo(pad->unlockBeacon);
            return Shows(WayTo(PadOrWhatHidesIt(first), BrannicManager::GetMineEntrancePlaceType(first)));
        }
        // The town has no ore, so he is shown where to dig.
        const auto* place = dynamic_cast<const FocusPlaceShortcut*>(&shortcut);
        if (place && place->placeType != PlaceType::Facility_CashCounter &&
            !dynamic_cast<const CraftMakingStand*>(World().FindFurniture<FurnitureBase>(place->placeType)))
            return Shows(WayTo(World().FindPlaceObject(place->placeType),
                               BrannicManager::GetMineEntrancePlaceType(place->placeType)));
        const Vector3 here = LooksAt();
        const bool isShown = PlayUntil(6, [&] { return (LooksAt() - here).Length() > 1; });
        return PlayUntil(10, [&] { return !Phase().GetCameraFollow()->IsPingPongPlaying(); }) && isShown;
    }
    void PressAllCards(int every) {
        Vector3 way{1, 0, -1};  // to and fro, and in a mine along its wall: neither home nor against a rock
        if (const MineLayout* mine = World().GetMineLayout(Phase().CurrentPlaygroundType()))
            way = mine->GetTeleportExit(1)->Object().World().right;
        for (int step = 1; step <= 50; step += every) {
            User().SetGuideQuestFocus(step, GuideQuestStepState::InProgress);
            Play(0.6f);
            const std::string where =
                "quest " + std::to_string(step) + " in " + ToText(Phase().CurrentPlaygroundType());
            ASSERT_EQ(Step(), step) << "done already";
            Tap(CardButton());
            EXPECT_TRUE(ShowsTheWay(*Quest(step).shortcuts.front())) << where;
            game->bootstrap->ui.CloseAllPopups();
            Play(0.5f);
            ASSERT_TRUE(CanWalk(way) || CanWalk(way * -1)) << where;
            way = way * -1;
        }
    }
};

TEST_F(QuestsTest, TheCardFillsPaysAndMovesOnAlsoAfterARestart) {
    ASSERT_TRUE(Card().IsActive());
    EXPECT_EQ(Progress(), "0 / 1");
    const GuideQuestReward reward = Quest(1).reward;
    const int gold = User().GetGold();
    const int exp = User().GetExp();

    User().SetPlace(PlaceType::Worker_Repairer_01, 1);
    Play(0.3f);
    EXPECT_EQ(User().GetGold(), gold) << "the bar has to be full first";
    Play(0.3f);
    EXPECT_EQ(User().GetGold(), gold + reward.gold);
    EXPECT_EQ(User().GetExp(), exp + reward.exp);
    EXPECT_TRUE(HasBadge());

    Restart();
    EXPECT_EQ(User().GetGold(), gold + reward.gold);
    EXPECT_EQ(Step(), 2) << "it was paid, so the next one comes";
    constexpr int someRocks = 31;
    User().SetGuideQuestFocus(someRocks, GuideQuestStepState::InProgress);
    Play(0.1f);
    EXPECT_EQ(Progress(), "0 / 15");
    for (int i = 0; i < 15; ++i) Phase().SendInGameEvent(MineEvent(MineEventType::BreakRock, 1));
    Play(3);
    EXPECT_EQ(Step(), someRocks + 1);
    EXPECT_FALSE(HasBadge());
    EXPECT_EQ(User().GetGold(), gold + reward.gold + Quest(someRocks).reward.gold);
}

// Whenever the power fails, what he has is what the quests up to then have paid.
TEST_F(QuestsTest, NoRewardIsLostOrPaidTwiceWhenThePowerFails) {
    Random moments{3};
    const int gold = User().GetGold();
    const int ore = User().GetSpecialOre();
    const int exp = User().GetExp();
    for (int kill = 0; kill < 12; ++kill) {
        for (const PlaceType there :
             {PlaceType::Worker_Repairer_01, PlaceType::Workbench, PlaceType::Workbench_Axe, PlaceType::Worker_Axe})
            User().SetPlace(there, 1);
        if (Step() == 5 || Step() == 6) User().AddGuideQuestFocusProgress(15);
        Play(moments.Between(0.1f, 1.8f));
        if (moments.Below(2) == 0) User().Tick(90);  // it saves by itself now and then
        const TempFolder disk;
        CopyDiskTo(disk.path);
        game.reset();
        std::filesystem::remove_all(folder.path);
        std::filesystem::copy(disk.path, folder.path, std::filesystem::copy_options::recursive);
        Start();
        GuideQuestReward paid{.gold = gold, .specialOre = ore, .exp = exp};
        const bool isClaimed = User().GetGuideQuestFocusState() == GuideQuestStepState::Claimed;
        for (int step = 1; step < Step() + isClaimed; ++step) {
            const GuideQuestReward& reward = Quest(step).reward;
            paid.gold += reward.gold;
            paid.specialOre += reward.specialOre;
            paid.exp += reward.exp;
        }
        const std::string when = "quest " + std::to_string(Step()) + ", kill " + std::to_string(kill);
        ASSERT_EQ(User().GetGold(), paid.gold) << when;
        ASSERT_EQ(User().GetSpecialOre(), paid.specialOre) << when;
        ASSERT_EQ(User().GetExp(), paid.exp) << when;
    }
    EXPECT_GT(Step(), 4);
}

// PLAY_MINUTES presses all of them.
TEST_F(QuestsTest, APressOnTheCardShowsTheWayFromEverywhere) {
    const int every = std::getenv("PLAY_MINUTES") ? 1 : 9;
    PressAllCards(every);
    for (const PlaygroundType mine :
         {PlaygroundType::UnGround_Bronze, PlaygroundType::UnGround_Silver, PlaygroundType::UnGround_Gold}) {
        Restart();
        Go(mine);
        PressAllCards(every);
        World().GetMineLayout(mine)->GetRoom(1)->BreakAllRocks();
        Play(1);
        Phase().FocusMineMiningTarget();
        EXPECT_TRUE(PlayUntil(3, [&] { return Phase().GetCameraFollow()->IsPingPongPlaying(); })) << "nothing to dig";
        Play(6);
    }
}

TEST_F(QuestsTest, WhoWantsStarOreIsShownAStarRockAndWithoutOneTheWayToTheNextCave) {
    Go(PlaygroundType::UnGround_Bronze);
    const MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    const auto breakStarRocks = [&] {
        for (Rock* rock : mine.Object().FindInChildren<Rock>())
            if (rock->IsSpecial() && rock->CanBeMined())
                rock->TakeDamage(100000, {MineAttackerType::Cheat, rock->Object(), MineToolType::None,
                                          RockDestructionCause::Unknown});
    };
    const auto tap = [&] {
        User().SetGuideQuestFocus(6, GuideQuestStepState::InProgress);
        Play(5);
        Tap(CardButton());
    };
    const Rock& star = *mine.FindSpecialRock(Miner())->Find<Rock>();
    ASSERT_TRUE(star.IsSpecial());
    EXPECT_GT((mine.FindRock(1, Miner())->WorldPosition() - star.Object().WorldPosition()).Length(), 2);
    tap();
    EXPECT_TRUE(Shows(star.Object().WorldPosition()));
    breakStarRocks();
    tap();
    EXPECT_TRUE(Shows(PadOrWhatHidesIt(UnlockBeacon::BronzeMine2)->WorldPosition()));
    User().SetPlace(PlaceType::Entrance_Bronze_Room04, 1);
    tap();
    EXPECT_TRUE(Shows(mine.GetRoom(4)->EntranceDoor()->Object().WorldPosition())) << "it is too far away to be seen";
}

TEST_F(QuestsTest, WhoHasNothingToSellIsShownWhereToDig) {
    for (const PlaceType there : {PlaceType::Workbench_Sword, PlaceType::Facility_CashCounter})
        User().SetPlace(there, 1);
    Restart();
    const auto shows = [&](PlaceType place) {
        User().SetGuideQuestFocus(5, GuideQuestStepState::InProgress);  // serve customers
        Play(0.6f);
        Tap(CardButton());
        return Shows(World().FindPlaceObject(place)->WorldPosition());
    };
    EXPECT_TRUE(shows(PlaceType::Entrance_Bronze));
    EXPECT_EQ(Title(), "Serve customers\nFirst: dig ore");
    for (int i = 0; i < 12; ++i) World().GetTargetOreStand(OreType::Bronze)->TryTake(NewOre(OreType::Bronze), nullptr);
    EXPECT_TRUE(shows(PlaceType::Facility_CashCounter));
    Play(1.1f);
    EXPECT_EQ(Title(), "Serve customers");

    while (World().GetTargetOreStand(OreType::Bronze)->Give(ObjectAll(), nullptr)) {
    }
    Go(PlaygroundType::UnGround_Bronze);
    User().SetGuideQuestFocus(19, GuideQuestStepState::InProgress);
    Play(1.1f);
    EXPECT_EQ(Title(), "Forge weapons\nFirst: dig ore") << "also down there";
}

TEST_F(QuestsTest, TheToDoButtonIsThereAsLongAsItCanShowSomething) {
    ASSERT_TRUE(Hud().btnToDoGuide->Object().IsActive());
    Tap(*Hud().btnToDoGuide);
    EXPECT_TRUE(Shows(Pad(UnlockBeacon::Dummy2).WorldPosition())) << "the repairer's pad waits for the second dummy";
    EXPECT_EQ(Title(), "Hire a repairer\nFirst: Dummy 2");
    User().SetPlace(PlaceType::TrainingDummy_02, 1);
    Play(5);
    EXPECT_EQ(Title(), "Hire a repairer\nPay <sprite=\"coin\" index=0> 230");
    Tap(*Hud().btnToDoGuide);
    EXPECT_TRUE(Shows(Pad(UnlockBeacon::RepairerWorker1).WorldPosition()));
    User().SetGuideQuestFocus(51, GuideQuestStepState::InProgress);
    Play(0.1f);
    EXPECT_FALSE(Hud().btnToDoGuide->Object().IsActive());
    EXPECT_FALSE(CardButton().Object().IsActive());
}

TEST_F(QuestsTest, TheCardSaysWhatIsStillMissing) {
    const auto asks = [&](int quest) {
        User().SetGuideQuestFocus(quest, GuideQuestStepState::InProgress);
        Play(0.1f);
        return Title().substr(Title().find('\n') + 1);
    };
    for (const PlaceType there : {PlaceType::Entrance_Silver, PlaceType::TrainingDummy_01, PlaceType::TrainingDummy_02,
                                  PlaceType::TrainingDummy_03, PlaceType::DisplayStand_Hammer_01})
        User().SetPlace(there, 1);
    EXPECT_EQ(asks(11), "First: cave 1 at 60%");
    EXPECT_EQ(asks(15), "First: Lv. 14");
    EXPECT_EQ(asks(21), "Pay <sprite=\"coin\" index=0> 3,500") << "of the next dummy";
    Play(5);
    Tap(CardButton());
    EXPECT_TRUE(Shows(Pad(UnlockBeacon::Dummy4).WorldPosition())) << "it lies beside the place of the dummy";
    Play(5);

    Go(PlaygroundType::UnGround_Silver);
    asks(11);
    EXPECT_EQ(Progress(), "0% / 60%");
    const MineRoom& cave = *World().GetMineLayout(MineType::Silver)->GetRoom(1);
    const auto rocks = cave.Object().FindInChildren<Rock>();
    for (std::size_t i = 0; i < rocks.size() / 2; ++i)
        rocks[i]->TakeDamage(
            1000000, {MineAttackerType::Cheat, rocks[i]->Object(), MineToolType::None, RockDestructionCause::Unknown});
    Play(0.1f);
    EXPECT_EQ(Progress(), "50% / 60%");
    World().GetMineLayout(MineType::Silver)->GetRoom(1)->BreakAllRocks();
    EXPECT_EQ(asks(11), "Pay <sprite=\"coin\" index=0> 6,000");
    EXPECT_EQ(Progress(), "0 / 1");
    User().AddGold(1500 - User().GetGold());
    World().Player->TeleportTo(Pad(UnlockBeacon::SilverMine2).WorldPosition() - Vector3{0, 0, 1}, {});
    WalkTo(Pad(UnlockBeacon::SilverMine2).WorldPosition());
    Play(3);
    EXPECT_EQ(asks(11), "Pay <sprite=\"coin\" index=0> 4,500");
}

TEST_F(QuestsTest, TheSilverMineWaitsForTheRockHammerUnlessItIsHalfPaid) {
    const auto isForSale = [&] { return Pad(UnlockBeacon::SilverMine).IsActive(); };
    for (const PlaceType there : {PlaceType::Workbench, PlaceType::DisplayStand_Axe_01}) User().SetPlace(there, 1);
    User().SetGuideQuestFocus(8, GuideQuestStepState::InProgress);
    Play(0.1f);
    EXPECT_EQ(Title(), "Open the silver mine\nFirst: Rock Hammer");
    EXPECT_FALSE(isForSale());
    Request<UnlockMineToolCommand>(MineToolType::Hammer);
    EXPECT_TRUE(isForSale());

    User().SetPlace(PlaceType::MineToolMockup_Hammer, 1);
    Restart();
    EXPECT_FALSE(isForSale());
    User().SetUnlockPaymentProgress(UnlockBeacon::SilverMine, 2000);
    Restart();
    EXPECT_TRUE(isForSale());
    EXPECT_EQ(Title(), "Open the silver mine\nPay <sprite=\"coin\" index=0> 1,500");
}

// An arrow leads him to the pad that he needs: when it is new, and once he can pay it.
TEST_F(QuestsTest, TheFirstQuestsAlsoLeadWhoNeverPressesTheirCard) {
    const auto& guide =
        *game->bootstrap->resources.Get<GuideFocusRuntimeController>("CommonAlone/GuideFocusObject.prefab");
    const auto leadsTo = [&](UnlockBeacon pad) { return guide.Target() == &Pad(pad); };
    Play(2);
    EXPECT_FALSE(guide.Target()) << "he may know the way";
    Play(5);
    EXPECT_TRUE(leadsTo(UnlockBeacon::Dummy2)) << "the repairer's pad waits for it";

    const Vector3 place = Pad(UnlockBeacon::Dummy2).WorldPosition(), start = Miner();
    World().Player->TeleportTo(place + Vector3{1.4f, 0, 0}, {});
    Play(0.1f);
    World().Player->TeleportTo(start, {});
    Play(10);
    EXPECT_FALSE(guide.Target()) << "he has been there";
    User().AddGold(110);
    Play(6);
    EXPECT_TRUE(leadsTo(UnlockBeacon::Dummy2)) << "now he can pay it";
    User().SetPlace(PlaceType::TrainingDummy_02, 1);
    EXPECT_FALSE(guide.Target());
    Play(6);
    EXPECT_TRUE(leadsTo(UnlockBeacon::RepairerWorker1));
    Play(70);
    EXPECT_FALSE(guide.Target()) << "he wants something else";

    User().SetGuideQuestFocus(6, GuideQuestStepState::InProgress);
    Play(110);
    EXPECT_EQ(Fingered(), "");
    Play(12);
    EXPECT_EQ(Fingered(), "GuideQuest") << "he gets no further";
    User().SetPlace(PlaceType::Entrance_Silver, 1);
    User().SetGuideQuestFocus(11, GuideQuestStepState::InProgress);
    Play(110);
    Phase().SendInGameEvent(MineEvent(MineEventType::BreakRock, 1));
    Play(20);
    EXPECT_EQ(Fingered(), "") << "he clears the way to the next cave";
    User().SetGuideQuestFocus(15, GuideQuestStepState::InProgress);
    Play(10);
    EXPECT_FALSE(guide.Target()) << "he is no beginner any more";
}

TEST_F(QuestsTest, InAMineAnArrowLeadsToTheNextCaveOnceHeCanPayIt) {
    const auto& guide =
        *game->bootstrap->resources.Get<GuideFocusRuntimeController>("CommonAlone/GuideFocusObject.prefab");
    for (const PlaceType there : {PlaceType::Entrance_Silver, PlaceType::Entrance_Silver_Room02})
        User().SetPlace(there, 1);
    User().SetGuideQuestFocus(14, GuideQuestStepState::InProgress);
    Go(PlaygroundType::UnGround_Silver);
    World().GetMineLayout(MineType::Silver)->GetRoom(2)->BreakAllRocks();
    User().AddGold(9000 - User().GetGold());
    Play(10);
    EXPECT_FALSE(guide.Target()) << "it is too dear";
    User().AddGold(1000);
    Phase().SendInGameEvent(MineEvent(MineEventType::BreakRock, 1));
    Play(6);
    EXPECT_EQ(guide.Target(), &Pad(UnlockBeacon::SilverMine3));
    ASSERT_TRUE(LeaveMine());
    Play(10);
    EXPECT_FALSE(guide.Target()) << "nobody is called into a mine";
}
