/*
 * Plays the guide quests: their card, their rewards, their way through restarts and power cuts,
 * and the places they point to. The fixture saves a player who has finished the lessons and then
 * restarts, so that the game begins with that progress. Tests either meet a quest's condition or
 * put the focus on a step directly, then give the card time to fill, pay and move on. Wallet and
 * step live in the user's save, the card and the camera in the running game, and the tests compare
 * the two.
 */
#include "DamagedContent.h"
#include "Spectator.h"
#include "contract/GuidanceCommands.h"
#include "contract/InGameConditions.h"
#include "contract/MineEvents.h"
#include "data/names/GuideQuestStepState.h"
#include "data/names/MineOf.h"
#include "guide/GuideFocusRuntimeController.h"
#include "save/UserCacheService.h"
#include "screens/GuideQuestUIPresenter.h"
#include "screens/InGameUIPresenter.h"

// A player who has learnt all that the guide teaches. Now a card always has something to do for him.
class QuestsTest : public Spectator {
protected:
    // The active sub-steps are copied before the loop, since completing one may change the list
    // that is being walked.
    QuestsTest() {
        User().SetOnboardingMainStep(1000);
        for (const std::string& key : std::vector(User().GetActiveOnboardingSubSteps()))
            User().CompleteOnboardingSubStep(key);
        User().SetContentsUnlocked(ContentsUnlockType::ToDoGuide, true);
        User().SetContentsUnlocked(ContentsUnlockType::ExitMine, true);
        Restart();
    }
    // Whatever was fetched from the old game, be it card, view or user, is gone after this and has
    // to be fetched again. The second of play lets the card appear.
    void Restart() {
        Quit();
        Start();
        Play(1);
    }

    const InGameUIView& Hud() const { return game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View(); }
    SceneObject& Card() const { return Hud().Object().FindInChildren<GuideQuestUIPresenter>().front()->Object(); }
    const Button& CardButton() const { return *Card().FindInChildren<Button>().front(); }
    // Relies on the order of the labels in the card: the second one holds the count, such as "0 /
    // 300".
    std::string Progress() const { return Card().FindInChildren<Label>()[1]->Text(); }
    bool HasBadge() const {
        return std::ranges::any_of(Card().FindInChildren<Image>(), [](const Image* image) {
            return image->icon == "Mark/Check" && image->Object().IsActive();
        });
    }
    const GuideQuestDataGroupSO& Quests() const {
        return *game->bootstrap->resources.Load<GuideQuestDataGroupSO>("Data/GuideQuestDataGroup.asset");
    }
    // The step must exist, as the result is dereferenced unchecked. Steps count from 1.
    const GuideQuestStepData& Quest(int step) const { return *Quests().TryGet(step); }
    int Step() const { return User().GetGuideQuestFocusStep(); }

    void Go(PlaygroundType place) {
        const MineType mine = MineOf(place);
        // The mine's first teleport is marked as built before he is sent there, since a test may
        // come here with a save in which the mine is still shut.
        User().SetPlace(*MinePlaces::TryGetTeleportPlaceType(mine, 1), 1);
        Phase().ChangePlayGround(place, World().Town->GetTeleport(mine).Beacon());
        ASSERT_TRUE(PlayUntil(20, [&] { return IsIn(place); })) << ToText(place);
        Play(4);
    }

    // Town and mines share one space, and a z of 200 or more counts as a mine.
    static bool IsInTown(const SceneObject& thing) { return thing.WorldPosition().z < 200; }
    // Where one has to look for the place of a quest from here: at itself, or at the mouth of its mine.
    Vector3 WayTo(const SceneObject* thing, PlaceType entrance) const {
        const MineType here = MineOf(Phase().CurrentPlaygroundType());
        // From the town, only things that belong to no mine are looked at themselves. From a mine,
        // things in town and in that same mine are. For a thing in the silver mine, somebody in
        // the bronze mine is shown the mouth of the silver one.
        const bool isSeen = here == MineType::None
                                ? entrance == PlaceType::None
                                : IsInTown(*thing) || entrance == MinePlaces::GetEntrancePlaceType(here);
        return (isSeen ? thing : World().Town->GetPlaceObject(entrance))->WorldPosition();
    }
    const SceneObject& Pad(UnlockBeacon id) const { return World().GetUnlockBeacons().Find(id)->Get()->Object(); }
    bool ShowsTheWay(const InGameShortcut& shortcut) {
        // Upgrade cards have to open their window at once, as no frame is played before the check.
        // Cards for a pad or a place have to bring the camera there.
        const UIService& ui = game->bootstrap->ui;
        if (dynamic_cast<const OpenWeaponUpgradeShortcut*>(&shortcut)) return ui.IsOpen(UIType::PopupWeaponUpgradeUI);
        if (dynamic_cast<const OpenMineToolUpgradeShortcut*>(&shortcut)) return ui.IsOpen(UIType::PopupWorkbenchUI);
        if (const auto* pad = dynamic_cast<const FocusUnlockBeaconShortcut*>(&shortcut))
            return Shows(WayTo(&Pad(pad->unlockBeacon), BrannicManager::GetMineEntrancePlaceType(pad->unlockBeacon)));
        if (const auto* place = dynamic_cast<const FocusPlaceShortcut*>(&shortcut))
            return Shows(WayTo(World().FindPlaceObject(place->placeType),
                               BrannicManager::GetMineEntrancePlaceType(place->placeType)));
        // For any other shortcut the target is not known here, so it is enough that the view moves
        // by more than 1 within six seconds.
        const Vector3 here = LooksAt();
        const bool isShown = PlayUntil(6, [&] { return (LooksAt() - here).Length() > 1; });
        // The wait comes before isShown on purpose: the other way round, a card that showed
        // nothing would skip it, and a camera still under way would disturb the next card.
        return PlayUntil(10, [&] { return !Phase().GetCameraFollow()->IsPingPongPlaying(); }) && isShown;
    }
    // Presses the card of every n-th quest from where he stands: with 9 these are 1, 10, 19 and so
    // on. Afterwards he must be able to walk again.
    void PressAllCards(int every) {
        Vector3 way{1, 0, -1};  // to and fro, and not out of the mine
        // In a mine he walks along the line between the teleport's beacon and its exit, first away
        // from the beacon.
        if (const MineLayout* mine = World().GetMineLayout(Phase().CurrentPlaygroundType()))
            way = Normalized(mine->GetTeleportExit(1)->Out().WorldPosition() -
                             mine->GetTeleportExit(1)->Beacon().Object().WorldPosition());
        for (int step = 1; step <= std::ssize(Quests().steps); step += every) {
            User().SetGuideQuestFocus(step, GuideQuestStepState::InProgress);
            Play(0.6f);
            const std::string where =
                "quest " + std::to_string(step) + " in " + ToText(Phase().CurrentPlaygroundType());
            // A quest whose condition is already met would have been paid and left behind by now,
            // and the tap would then test another card.
            ASSERT_EQ(Step(), step) << "done already";
            Tap(CardButton());
            EXPECT_TRUE(ShowsTheWay(*Quest(step).shortcuts.front())) << where;
            // An open window would hold him back in the walk that follows.
            game->bootstrap->ui.CloseAllPopups();
            Play(0.5f);
            // The direction turns round after each card, so he stays near his starting place
            // however many there are.
            ASSERT_TRUE(CanWalk(way)) << where;
            way = way * -1;
        }
    }
};

TEST_F(QuestsTest, BeginAfterStep49AlsoIfThereAreFurtherLessons) {
    for (const int step : {49, 50}) {
        User().SetContentsUnlocked(ContentsUnlockType::GuideQuest, false);
        User().SetOnboardingMainStep(step);
        // Moves the lesson of step 39 to the step under test, so there is a lesson at 49 or 50. It
        // is made before the restart, which has to read the changed content.
        const DamagedContent content("content/journey/assets/Data/OnboardingStepDataGroup.json", "\"step\": 39",
                                     "\"step\": " + std::to_string(step));
        Restart();
        // At 49 the quests stay locked, at 50 they open.
        EXPECT_EQ(User().IsContentsUnlocked(ContentsUnlockType::GuideQuest), step > 49) << step;
    }
}

TEST_F(QuestsTest, TheCardFillsPaysAndMovesOnAlsoAfterARestart) {
    ASSERT_TRUE(Card().IsActive());
    EXPECT_EQ(Progress(), "0 / 1");
    const GuideQuestReward reward = Quest(1).reward;
    const int gold = User().GetGold();
    const int exp = User().GetExp();

    // Meets the condition of the first quest. After 0.3 seconds nothing may be paid yet, after 0.6
    // all of it.
    User().SetPlace(PlaceType::Worker_Repairer_01, 1);
    Play(0.3f);
    EXPECT_EQ(User().GetGold(), gold) << "the bar has to be full first";
    Play(0.3f);
    EXPECT_EQ(User().GetGold(), gold + reward.gold);
    EXPECT_EQ(User().GetExp(), exp + reward.exp);
    EXPECT_TRUE(HasBadge());

    // Quits between the payment and the next card. The save has to know that quest 1 is paid, or
    // it would pay again.
    Restart();
    EXPECT_EQ(User().GetGold(), gold + reward.gold);
    EXPECT_EQ(Step(), 2) << "it was paid, so the next one comes";
    // A quest that counts to 300, to see the card fill step by step.
    constexpr int someHits = 31;
    User().SetGuideQuestFocus(someHits, GuideQuestStepState::InProgress);
    Play(0.1f);
    EXPECT_EQ(Progress(), "0 / 300");
    for (int i = 0; i < 300; ++i) Phase().SendInGameEvent(MineEvent(MineEventType::AttackToRock, 1));
    Play(3);
    EXPECT_EQ(Step(), someHits + 1);
    EXPECT_FALSE(HasBadge());
    // Quest 2 is missing from the sum because the focus jumped over it.
    EXPECT_EQ(User().GetGold(), gold + reward.gold + Quest(someHits).reward.gold);
}

// Whenever the power fails, what he has is what the quests up to then have paid.
TEST_F(QuestsTest, NoRewardIsLostOrPaidTwiceWhenThePowerFails) {
    // A fixed seed, so that the power fails at the same moments in every run.
    Random moments{3};
    const int gold = User().GetGold();
    const int ore = User().GetSpecialOre();
    const int exp = User().GetExp();
    for (int kill = 0; kill < 12; ++kill) {
        // Set again in each round, since the last cut may have lost them.
        for (const PlaceType there :
             {PlaceType::Worker_Repairer_01, PlaceType::Workbench, PlaceType::Workbench_Axe,
              PlaceType::DisplayStand_Axe_01, PlaceType::Worker_Axe, PlaceType::Worker_OreSupport_02})
            User().SetPlace(there, 1);
        // From well before the bar is full to well after the payment, so the cuts fall on both
        // sides of it.
        Play(moments.Between(0.1f, 1.8f));
        if (moments.Below(2) == 0) User().Tick(90);  // it saves by itself now and then
        const TempFolder disk;
        CopyDiskTo(disk.path);
        // The copy is taken while the game runs, and the folder is replaced only after the game is
        // gone. So nothing that it may write on its way out survives.
        game.reset();
        std::filesystem::remove_all(folder.path);
        std::filesystem::copy(disk.path, folder.path, std::filesystem::copy_options::recursive);
        Start();
        GuideQuestReward paid{.gold = gold, .specialOre = ore, .exp = exp};
        const bool isClaimed = User().GetGuideQuestFocusState() == GuideQuestStepState::Claimed;
        // A claimed quest is paid although the focus is still on it, and the bool adds it to the
        // range. At step 3 in progress, quests 1 and 2 count; at step 3 claimed, 1 to 3.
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
    // Makes sure that at least four quests were passed, or the sums above would have compared
    // little.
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
    }
}

TEST_F(QuestsTest, WhoBuysOnlyWhatTheyAskForFindsThePadOfEachInTown) {
    using enum PlaceType;
    // People whom the lessons have him hire; no card asks for them.
    for (const PlaceType taught : {Worker_Cashier, Worker_OreSupport_01, Worker_Sword, Worker_Display_01})
        User().SetPlace(taught, 1);
    for (const GuideQuestStepEntry& quest : Quests().steps) {
        const auto* way = dynamic_cast<const FocusUnlockBeaconShortcut*>(quest.data.shortcuts.front().get());
        // Quests that point elsewhere are skipped together with their purchase.
        if (!way || !World().Town->UnlockBeacons().Contains(way->unlockBeacon)) continue;
        // Checked before the purchase, so each pad has to be there thanks to the earlier ones
        // alone. No frame is played in this loop, so pads must react to the save at once.
        EXPECT_TRUE(Pad(way->unlockBeacon).IsActive()) << ToText(way->unlockBeacon);
        const auto* asked = dynamic_cast<const PlaceStateCondition*>(quest.data.condition.get());
        // A quest that asks for no place is taken as the hammer's upgrade to level 2.
        User().SetPlace(asked ? asked->placeType : MineToolMockup_Hammer, asked ? 1 : 2);
    }
}

TEST_F(QuestsTest, TheFingerOfACardLeavesTheArrowOfALesson) {
    const auto target = [&] {
        return game->bootstrap->resources.Get<SceneObject>("CommonAlone/GuideFocusObject.prefab")
            ->Find<GuideFocusRuntimeController>()
            ->Target();
    };
    Request<SetGuideFocusCommand>(PlaceType::TrashCan);
    // Remembered as a pointer and compared at the end: the card's finger must not have moved the
    // arrow to another object.
    const SceneObject* bin = target();
    ASSERT_TRUE(bin);
    User().SetGuideQuestFocus(18, GuideQuestStepState::InProgress);
    Play(0.6f);
    Tap(CardButton());
    Play(1);
    EXPECT_EQ(Fingered(), "Hammer");
    EXPECT_EQ(target(), bin);
}

TEST_F(QuestsTest, TheToDoButtonIsThereAsLongAsItCanShowSomething) {
    ASSERT_TRUE(Hud().btnToDoGuide->Object().IsActive());
    // With these two hired, the next thing to show is the pad of the first repairer.
    for (const PlaceType there : {PlaceType::Worker_Cashier, PlaceType::Worker_OreSupport_01})
        User().SetPlace(there, 1);
    Tap(*Hud().btnToDoGuide);
    EXPECT_TRUE(Shows(Pad(UnlockBeacon::RepairerWorker1).WorldPosition()));
    // One step past the last quest, so nothing is left to do, and both the button and the card's
    // own have to go.
    User().SetGuideQuestFocus(static_cast<int>(Quests().steps.size()) + 1, GuideQuestStepState::InProgress);
    Play(0.1f);
    EXPECT_FALSE(Hud().btnToDoGuide->Object().IsActive());
    EXPECT_FALSE(CardButton().Object().IsActive());
}
