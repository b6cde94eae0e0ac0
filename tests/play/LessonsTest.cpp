#include "Spectator.h"
#include "contract/GuidanceEvents.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TownCommands.h"
#include "contract/TownEvents.h"
#include "data/names/FacilityUpgradeType.h"
#include "devtools/DeveloperTools.h"
#include "guide/GuideFocusRuntimeController.h"
#include "save/UserCacheService.h"
#include "screens/GuideMessageUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "shop/CraftOutputStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/TrainingDummy.h"

// What the guide says is true in whatever order things are done.
class LessonsTest : public Spectator {
protected:
    LessonsTest() { JumpTo(35); }  // the last step that leads to a pad

    void JumpTo(int step) {
        DeveloperTools::JumpTo(Phase().Access(), step);
        TakeHandAway();
    }
    void TakeHandAway() {
        Play(3);
        Request<UICommand>(UICommandType::CloseTutorialGuide);
    }
    std::string Line() const {
        const UIService& ui = game->bootstrap->ui;
        if (!ui.IsOpen(UIType::GuideMessageUI)) return "";
        return ui.Get<UIPresenterBase>(UIType::GuideMessageUI)
            ->Object()
            .Find<GuideMessageUIView>()
            ->textMessage->Text();
    }
    const SceneObject* ArrowAt() const {
        return game->bootstrap->resources.Get<SceneObject>("CommonAlone/GuideFocusObject.prefab")
            ->Find<GuideFocusRuntimeController>()
            ->Target();
    }
    void Go(MineType mine) { ASSERT_TRUE(GoThrough(World().Town->GetTeleport(mine), PlaygroundType::UnGround_Bronze)); }
    void GoHome() {
        ASSERT_TRUE(GoThrough(*World().GetMineLayout(MineType::Bronze)->GetHighestUnlockedTeleportExit(),
                              PlaygroundType::OnGround));
    }
    void Pay(UnlockBeacon pad) {
        Phase().ActivateBeacon(pad);
        Phase().SendInGameEvent(UnlockBeaconEvent(pad));
        Play(1);
    }

    // ---- the first big buyer

    SpecialCustomerEntity* Buyer() const { return Phase().GetSpecialCustomer(); }
    bool SaysHello(float seconds) {
        return PlayUntil(
            seconds, [&] { return Buyer() && Buyer()->CurrentState() == SpecialCustomerEntity::State::SpeechBubble; });
    }
    bool Arrives() {
        return PlayUntil(60, [&] { return Buyer() && Buyer()->CanBeServed(); });
    }
};

TEST_F(LessonsTest, DynamiteIsExplainedOnceItsFirstBoxStands) {
    const std::string lesson = "Take the dynamite to a rock";
    Pay(UnlockBeacon::BronzeMine2);
    Go(MineType::Bronze);
    EXPECT_TRUE(ArrowAt()) << "home, where the next pad is";
    EXPECT_NE(Line(), lesson);
    Pay(UnlockBeacon::BronzeMine2Exit);
    WaitForCamera();  // it looks at the way out
    Play(0.1f);
    EXPECT_EQ(Line(), lesson);
    EXPECT_FALSE(ArrowAt()) << "it leads away from the box";
    const auto breakRock = [&] { Phase().SendInGameEvent(MineEvent(MineEventType::BreakRock, 1)); };
    breakRock();
    EXPECT_EQ(Line(), lesson) << "it was his pickaxe";
    Quit();
    Start();
    TakeHandAway();
    Go(MineType::Bronze);
    EXPECT_EQ(Line(), lesson);
    User().AddUserProgressRecord(UserProgressRecordType::DynamiteExplodedCount, 1);
    breakRock();
    EXPECT_NE(Line(), lesson) << "he has done it";
    EXPECT_TRUE(ArrowAt());
    JumpTo(36);  // developers still can
}

TEST_F(LessonsTest, WhoLeavesDynamiteAloneIsToldNoMoreAfterTwoRocks) {
    Go(MineType::Bronze);
    Pay(UnlockBeacon::BronzeMine2Exit);
    WaitForCamera();
    Play(0.1f);
    EXPECT_EQ(Line(), "Take the dynamite to a rock");
    for (int i = 0; i < 2; ++i) Phase().SendInGameEvent(MineEvent(MineEventType::BreakRock, 1));
    EXPECT_NE(Line(), "Take the dynamite to a rock");
}

TEST_F(LessonsTest, WhoHasTooMuchForAShelfIsLedToTheBin) {
    Phase().SendInGameEvent(CanNotDisplayProduct());
    EXPECT_EQ(ArrowAt(), Phase().GetGuideFocusTarget(PlaceType::TrashCan));
}

TEST_F(LessonsTest, NoArrowLeadsAwayFromABrokenDummy) {
    const auto tell = [&](TrainingDummyEventType type) { Phase().SendInGameEvent(TrainingDummyEvent(type)); };
    const std::string lesson = "A dummy broke. Go and fix it";
    const SceneObject* other = ArrowAt();
    ASSERT_TRUE(other) << "to the next pad";
    tell(TrainingDummyEventType::RepairRequired);
    EXPECT_EQ(Line(), lesson);
    EXPECT_EQ(ArrowAt(), World().FindPlaceObject(PlaceType::TrainingDummy_01));
    tell(TrainingDummyEventType::RepairStarted);
    tell(TrainingDummyEventType::RepairCompleted);
    EXPECT_EQ(ArrowAt(), other);

    Phase().SendInGameEvent(UIEvent(UIEventType::ActiveTrainingDummyRepairAlert));
    EXPECT_EQ(Line(), lesson);
    EXPECT_FALSE(ArrowAt()->IsActive()) << "now it may be any of them";
    Tap(*game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View().btnToDoGuide);
    const auto at = [&](PlaceType dummy) { return World().FindPlaceObject(dummy)->WorldPosition(); };
    EXPECT_TRUE(Shows((at(PlaceType::TrainingDummy_01) + at(PlaceType::TrainingDummy_07)) * 0.5f)) << "all of them";
    User().SetPlace(PlaceType::Worker_Repairer_01, 1);
    tell(TrainingDummyEventType::RepairCompleted);
    EXPECT_NE(Line(), lesson);
    EXPECT_EQ(ArrowAt(), other);
}

TEST_F(LessonsTest, WhoHiresARepairerWhileADummyIsBrokenNeedsNoArrowToIt) {
    const SceneObject* other = ArrowAt();
    Phase().SendInGameEvent(TrainingDummyEvent(TrainingDummyEventType::RepairRequired));
    User().SetPlace(PlaceType::Worker_Repairer_01, 1);
    Phase().SendInGameEvent(TrainingDummyEvent(TrainingDummyEventType::RepairStarted));
    EXPECT_EQ(ArrowAt(), other);
}

TEST_F(LessonsTest, TheFirstBigBuyerGreetsWhenHeComesAndThanksWhoServesHimAtOnce) {
    JumpTo(36);
    ASSERT_TRUE(Arrives());
    EXPECT_TRUE(SaysHello(5));
    PlayUntil(10, [&] { return Buyer()->CurrentState() == SpecialCustomerEntity::State::OrderWait; });
    for (int i = 0; i < 5; ++i) ASSERT_TRUE(Buyer()->TryTake(NewWeapon(ProductType::Sword), nullptr));
    Play(1);
    Buyer()->ChangeState(SpecialCustomerEntity::State::SatisfiedLeave);
    const int room =
        User().GetFacilityUpgradeLevel(PlaceType::DisplayStand_Sword_01, FacilityUpgradeType::DisplayStandCapacity);
    game->bootstrap->ui.CloseAllPopups();
    Play(1);
    EXPECT_EQ(Line(), "His thanks: more room on your sword shelf");
    GoTo(World().FindPlaceObject(PlaceType::OreStand_Bronze)->WorldPosition());
    Play(5);
    EXPECT_EQ(
        User().GetFacilityUpgradeLevel(PlaceType::DisplayStand_Sword_01, FacilityUpgradeType::DisplayStandCapacity),
        room + 1);
}

TEST_F(LessonsTest, WhoIsInTheMineWhenHeComesIsGreetedAtHome) {
    JumpTo(36);
    Go(MineType::Bronze);
    ASSERT_TRUE(Arrives());
    EXPECT_FALSE(SaysHello(5));
    GoHome();
    EXPECT_TRUE(SaysHello(5));
}
