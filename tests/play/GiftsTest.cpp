#include <fstream>

#include "PlayTest.h"
#include "contract/CustomerCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/TownCommands.h"
#include "contract/TradeEvents.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/FieldRewardOfferRecordType.h"
#include "data/tables/FieldRewardOfferData.h"
#include "engine/Format.h"
#include "screens/InstantBuffStatusView.h"
#include "screens/MineUIPresenter.h"
#include "screens/PopupFieldRewardOfferUIPresenter.h"
#include "uikit/SimpleToastMessage.h"

// A player who has learned what gifts ask for, and stands in the town.
class GiftsTest : public PlayTest {
protected:
    enum Gift { Boots = 1, BigHands, Backpack, Swing, MissingGold, Swords, Magnet, WideSwing, Purse };

    GiftsTest() { User().SetOnboardingMainStep(1000); }

    const FieldRewardOfferObject* Find() const {
        for (const auto* gift : game->scene.Root().FindInChildren<FieldRewardOfferObject>())
            if (gift->Object().IsActive()) return gift;
        return nullptr;
    }
    bool IsOpen() const { return game->bootstrap->ui.IsOpen(UIType::PopupFieldRewardOfferUI); }
    const PopupFieldRewardOfferUIView& Popup() const {
        return game->bootstrap->ui.Get<UIPresenterBase>(UIType::PopupFieldRewardOfferUI)
            ->Object()
            .Need<PopupFieldRewardOfferUIView>();
    }
    void Trigger(FieldRewardOfferTriggerType type, int count = 1) {
        Phase().SendInGameEvent(FieldRewardOfferTriggerEvent(type, count));
    }
    std::int64_t Count(Gift gift, FieldRewardOfferRecordType type) const {
        return User().GetFieldRewardOfferRecordCount(gift, type);
    }

    void WalkInto(Gift gift) {
        ASSERT_TRUE(Phase().Offers().TrySpawnForCheat(gift)) << gift;
        Play(0.5f);
        GoTo(Find()->Object().WorldPosition());
        ASSERT_TRUE(PlayUntil(1, [&] { return IsOpen(); })) << gift;
        Play(0.5f);
    }
    void Take(Gift gift) {
        WalkInto(gift);
        Tap(*Popup().btnConfirm);
        Play(1);
        EXPECT_FALSE(IsOpen()) << gift;
        EXPECT_FALSE(Find()) << gift;
    }
    float SecondsForTenMetres() {
        const Vector3 start = World().Town->GetPoint("PlayerSpawnPoint")->WorldPosition();
        GoTo(start);
        const float before = MinutesPlayed();
        WalkTo(start + Vector3{0, 0, -10});
        return (MinutesPlayed() - before) * 60;
    }
};

TEST_F(GiftsTest, SwiftBootsMakeHimHalfAsFastAgainForThreeMinutes) {
    const float usual = SecondsForTenMetres();
    Take(Boots);
    const auto& hud = game->bootstrap->ui.Get<UIPresenterBase>(UIType::InGameUI)->Object();
    EXPECT_TRUE(hud.Need<InstantBuffStatusView>().HasVisibleRows());
    EXPECT_NEAR(SecondsForTenMetres(), usual / 1.5f, 0.1f);
    Play(180);
    EXPECT_FALSE(hud.Need<InstantBuffStatusView>().HasVisibleRows());
    EXPECT_NEAR(SecondsForTenMetres(), usual, 0.1f);
}

TEST_F(GiftsTest, InAMineThoseInForceHangBelowTheMinesCard) {
    Take(Boots);
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    const auto screen = [&](UIType type) -> SceneObject& {
        return game->bootstrap->ui.Get<UIPresenterBase>(type)->Object();
    };
    const Rect gifts = screen(UIType::InGameUI).Need<InstantBuffStatusView>().Object().Need<Widget>().Place();
    const Rect card = screen(UIType::MineUI).Need<MineUIView>().progressBar.go->Need<Widget>().Place();
    EXPECT_TRUE(gifts.Overlap(card).IsEmpty());
}

TEST_F(GiftsTest, EachGivesWhatItSaysEvenToFullHands) {
    struct Line {
        Gift gift;
        const char* desc;
        std::function<bool()> isGiven;
    };
    User().AddGold(1000);
    int gold = 0;
    std::ptrdiff_t hands = 0;
    const auto hasBuff = [&](int id) { return [this, id] { return Phase().IsBuffActive(id); }; };
    const auto hasMoreGold = [&] { return User().GetGold() > gold; };
    const auto carried = [&] { return std::ssize(World().Player->Transform().FindInChildren<Product>()); };
    for (const auto& [gift, desc, isGiven] :
         std::initializer_list<Line>{{Boots, "UI_TEXT_OFFER_SPEED_DESC", hasBuff(1)},
                                     {BigHands, "UI_TEXT_OFFER_HAND_DESC", hasBuff(2)},
                                     {Backpack, "UI_TEXT_OFFER_BACKPACK_DESC", hasBuff(3)},
                                     {Swing, "UI_TEXT_OFFER_MINING_DESC", hasBuff(4)},
                                     {Magnet, "UI_TEXT_OFFER_MAGNET_DESC", hasBuff(5)},
                                     {WideSwing, "UI_TEXT_OFFER_WIDE_DESC", hasBuff(6)},
                                     {MissingGold, "UI_TEXT_OFFER_BEACON_DESC", hasMoreGold},
                                     {Purse, "UI_TEXT_OFFER_GOLD_DESC", hasMoreGold},
                                     {Swords, "UI_TEXT_OFFER_SWORDS_DESC", [&] { return carried() == hands + 5; }},
                                     {Swords, "UI_TEXT_OFFER_SWORDS_DESC", [&] { return carried() == hands + 5; }}}) {
        gold = User().GetGold();
        hands = carried();
        EXPECT_FALSE(isGiven()) << gift;
        User().TryReceiveToken(game->bootstrap->resources.GetTokenData(TokenType::Free), 1);
        WalkInto(gift);
        const std::string promise = Popup().textDesc->Text();
        Tap(*Popup().btnConfirm);
        EXPECT_TRUE(isGiven()) << gift;
        const std::string amount = gift == WideSwing ? "150%" : Format("{0:N0}", {User().GetGold() - gold});
        EXPECT_TRUE(promise == game->texts.Say(desc) || promise == game->texts.Say(desc, {amount})) << promise;
        Play(1);
        EXPECT_FALSE(IsOpen()) << gift;
        EXPECT_FALSE(Find()) << gift;
    }
}

TEST_F(GiftsTest, ThreeADayAreFreeAndTheOthersAskForAFilm) {
    for (const Gift gift : {Boots, BigHands, Backpack}) Take(gift);
    WalkInto(Swing);
    EXPECT_TRUE(Popup().textAd->IsActive() && !Popup().textFree->IsActive());
    Tap(*Popup().btnConfirm);
    ASSERT_TRUE(WatchFilm(false));
    EXPECT_TRUE(IsOpen() && Popup().btnConfirm->isInteractable) << "He can try again,";
    EXPECT_FALSE(Phase().IsBuffActive(4));
    Tap(*Popup().btnClose);
    EXPECT_FALSE(IsOpen()) << "or leave it.";
    Play(1);
    EXPECT_FALSE(IsOpen()) << "As long as he stands there, he is not asked again.";

    game->scene.SetWallClock(game->scene.Time().utc + std::int64_t{24 * 3600} * 10'000'000);
    GoTo(Miner() + Vector3{3, 0, 0});
    GoTo(Find()->Object().WorldPosition());
    ASSERT_TRUE(PlayUntil(1, [&] { return IsOpen(); }));
    EXPECT_TRUE(Popup().textFree->IsActive()) << "It is another day.";
}

TEST_F(GiftsTest, TheWorldWaitsBehindAFilmAndThenTheGiftIsHis) {
    for (const Gift gift : {BigHands, Backpack, Boots}) Take(gift);
    WalkInto(Swing);
    Tap(*Popup().btnConfirm);
    const double before = game->scene.Time().now;
    ASSERT_TRUE(WatchFilm(false));
    EXPECT_TRUE(IsOpen());
    Tap(*Popup().btnConfirm);
    ASSERT_TRUE(WatchFilm()) << "The next one is there at once.";
    EXPECT_LT(game->scene.Time().now - before, 4) << "Or else the boots would run out behind it.";
    EXPECT_TRUE(Phase().IsBuffActive(4));
    Play(1);
    EXPECT_FALSE(IsOpen() || Find());
}

TEST_F(GiftsTest, OneForAFilmComesAlsoWithoutFilmsAndWhoeverWantsItIsTold) {
    Quit();
    std::ofstream(folder.path / "outside.json") << R"({"ads": "none"})";
    Start();
    for (const Gift gift : {Boots, BigHands, Backpack}) Take(gift);
    for (int i = 0; i < 100 && !Find(); ++i) Trigger(FieldRewardOfferTriggerType::RockBreak);
    ASSERT_TRUE(Find());
    GoTo(Find()->Object().WorldPosition());
    ASSERT_TRUE(PlayUntil(1, [&] { return IsOpen(); }));
    Play(0.5f);
    Tap(*Popup().btnConfirm);
    const auto& message = game->scene.services.Get<SimpleToastMessage>();
    EXPECT_TRUE(PlayUntil(5, [&] { return message.Object().IsActive(); }));
    EXPECT_TRUE(IsOpen() && Popup().btnConfirm->isInteractable);
}

TEST_F(GiftsTest, AppearsWhenItHelpsAndThenPauses) {
    using enum FieldRewardOfferTriggerType;
    const auto& data = *game->bootstrap->resources.GetFieldRewardOfferData(Swing);
    const auto breakRocks = [&](int count) {
        for (int i = 0; i < count; ++i) Trigger(RockBreak);
        return Find() != nullptr;
    };
    EXPECT_FALSE(breakRocks(data.EventCount - 1));
    EXPECT_TRUE(breakRocks(1));
    EXPECT_TRUE(PlayUntil(data.DisplayTime + 1, [&] { return !Find(); })) << "It goes when nobody comes.";
    EXPECT_FALSE(breakRocks(data.EventCount * 2));
    Play(data.DisplayCoolTime - 2);
    EXPECT_FALSE(breakRocks(1));
    Play(2);
    EXPECT_TRUE(breakRocks(1)) << "The count has stayed full.";
    EXPECT_EQ(Count(Swing, FieldRewardOfferRecordType::Spawned), 2);
    EXPECT_EQ(Count(Swing, FieldRewardOfferRecordType::Expired), 1);
    Play(31);

    const int much = game->bootstrap->resources.GetFieldRewardOfferData(Magnet)->EventCount;
    for (int i = 0; i < 9; ++i) Trigger(DroppedOre, much - 1);
    EXPECT_FALSE(Find()) << "Small heaps don't add up.";
    Trigger(DroppedOre, much);
    EXPECT_TRUE(Find());
}

TEST_F(GiftsTest, SwordsLieBesideTheFirstBigBuyerAndNeverAgain) {
    const auto meetBuyer = [&] {
        Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 3);
        const auto isServed = [&] {
            return Phase().GetSpecialCustomerLifecycleState() == SpecialCustomerLifecycleStateForProduct::Serving;
        };
        ASSERT_TRUE(PlayUntil(60, isServed));
        EXPECT_FALSE(Find()) << "He has not seen him yet.";
        GoTo(Phase().TryGetSpecialCustomerTransform()->WorldPosition());
    };
    Request<BuildCraftStandCommand>(ProductType::Sword);
    User().SetContentsUnlocked(ContentsUnlockType::SpecialCustomerManager, true);
    meetBuyer();
    ASSERT_TRUE(Find());
    EXPECT_LT((Find()->Object().WorldPosition() - Miner()).Length(), 8);
    Quit();
    Start();
    Play(1);
    meetBuyer();
    EXPECT_FALSE(Find());
    EXPECT_EQ(Count(Swords, FieldRewardOfferRecordType::Spawned), 1);
}

TEST_F(GiftsTest, WhoeverIsOfferedOneWhileTheHandPointsCanTakeItOrLeaveItAndThenFollowTheHand) {
    User().SetContentsUnlocked(ContentsUnlockType::PlayerUpgrade, true);
    for (const bool takesIt : {false, true}) {
        Request<UICommand>(UICommandType::ActivePlayerUpgradeButton);
        Play(0.5f);
        ASSERT_TRUE(game->bootstrap->ui.IsOpen(UIType::TutorialGuideUI));
        ASSERT_TRUE(Phase().Offers().TrySpawnForCheat(Boots));
        World().Player->TeleportTo(Find()->Object().WorldPosition(), {});
        ASSERT_TRUE(PlayUntil(1, [&] { return IsOpen(); }));
        Play(0.5f);
        Tap(takesIt ? *Popup().btnConfirm : *Popup().btnClose);
        EXPECT_FALSE(IsOpen());
        EXPECT_EQ(Phase().IsBuffActive(1), takesIt);
        FollowHand(UICommandType::ActivePlayerUpgradeButton);
        EXPECT_TRUE(game->bootstrap->ui.IsOpen(UIType::PopupPlayerUpgradeUI));
        Request<UICommand>(UICommandType::CloseAllPopups);
        World().Player->TeleportTo(World().Town->GetPoint("PlayerSpawnPoint")->WorldPosition(), {});
        PlayUntil(120, [&] { return !Find(); });
    }
}

TEST_F(GiftsTest, GoldIsWorkedOutWhenItIsTakenAndTheNumberOverItFollows) {
    Phase().ActivateBeacon(UnlockBeacon::TrainingCenter);
    GoTo(Phase().GetGuideFocusTarget(UnlockBeacon::TrainingCenter)->WorldPosition() + Vector3{2, 0, 0});
    ASSERT_TRUE(Phase().Offers().TrySpawnForCheat(MissingGold));
    const auto saysWhatHeGets = [&] {
        Play(1);
        return Find()->Object().Need<Label>().Text() ==
               Format("{0:N0}", {*Phase().TryGetReceivePreviewAmount(MissingGold)});
    };
    const int first = *Phase().TryGetReceivePreviewAmount(MissingGold);
    EXPECT_TRUE(saysWhatHeGets());
    Phase().SendInGameEvent(UnlockBeaconEvent(UnlockBeacon::TrainingCenter, UnlockBeaconEventType::Completed));
    World().GetUnlockBeacons().Find(UnlockBeacon::TrainingCenter)->Get()->ApplyState(0);
    EXPECT_TRUE(saysWhatHeGets());
    GoTo(Find()->Object().WorldPosition());
    ASSERT_TRUE(PlayUntil(1, [&] { return IsOpen(); }));
    Play(0.5f);
    const int gold = User().GetGold(), now = *Phase().TryGetReceivePreviewAmount(MissingGold);
    ASSERT_NE(now, first);
    Tap(*Popup().btnConfirm);
    EXPECT_EQ(User().GetGold(), gold + now);
}

TEST_F(GiftsTest, MissingGoldIsAFifthOfTheNearestPadThatDoesNotWaitForALevel) {
    User().SetPlace(PlaceType::Worker_Axe, 1);
    Phase().ActivateBeacon(UnlockBeacon::TrainingCenter);
    for (const auto& [id, waitsForLevel] :
         {std::pair(UnlockBeacon::DisplayWorker2, true), {UnlockBeacon::TrainingCenter, false}}) {
        const UnlockBeaconBase& pad = **World().GetUnlockBeacons().Find(id);
        ASSERT_TRUE(pad.Object().IsActive()) << ToText(id);
        World().Player->TeleportTo(pad.Object().WorldPosition(), {});
        EXPECT_EQ(Phase().TryGetReceivePreviewAmount(5) == pad.RequiredPaymentAmount() / 5, !waitsForLevel)
            << ToText(id);
    }
}
