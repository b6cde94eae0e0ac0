#include <cstdio>

#include "PlayTest.h"
#include "beacons/GoldBeacon.h"
#include "mine/OreContainer.h"
#include "mine/OreContainerView.h"
#include "mine/TeleportCave.h"
#include "save/UserCacheService.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/Door.h"
#include "shop/OreStand.h"
#include "shop/TrainingCenter.h"

// A new player who knows the rules, but has only a thumb. He buys what he can, the cheapest first; then he does the
// most urgent chore of his shop; and if there is none, he digs. It shows that the game can be played on and on, and how
// fast one gets ahead.
class Journey : public PlayTest {
protected:
    struct Purchase {
        UnlockBeacon pad;
        int price;
        float minute;
        float income;  // gold a minute, until then
    };

    void PlayOn() {
        EmptyHands();  // of what he has taken along in passing
        if (BuyOnePad()) return;
        for (const auto chore : {&Journey::TakeGold, &Journey::Mend, &Journey::Serve, &Journey::FillShelf,
                                 &Journey::Forge, &Journey::FetchOre})
            if ((this->*chore)()) return;
        Dig();
    }

    float MinuteOf(UnlockBeacon pad) const {
        const auto found = std::ranges::find(purchases, pad, &Purchase::pad);
        return found == purchases.end() ? INFINITY : found->minute;
    }

    std::vector<Purchase> purchases;
    int earned = 0;
    float firstGold = INFINITY;  // min

private:
    UserCacheService& User() const { return game->bootstrap->userCache; }
    MineLayout& Mine() const { return *World().GetMineLayout(MineType::Bronze); }
    bool IsInTown() const { return Phase().CurrentPlaygroundType() == PlaygroundType::OnGround; }
    bool HasFullHands() const { return World().Player->HasCarriedObject(); }
    void GoTo(const SceneObject& thing) { PlayTest::GoTo(thing.WorldPosition()); }
    void GoTo(PlaceType place) { GoTo(*Phase().GetGuideFocusTarget(place)); }

    // ---- what is for sale

    bool BuyOnePad() {
        UnlockBeaconBase* cheapest = nullptr;
        for (const auto& [target, pad] : World().Town->UnlockBeacons()) Consider(pad.Get(), cheapest);
        return cheapest && Buy(*cheapest, [&] { GoTo(cheapest->Object()); });
    }
    void Consider(UnlockBeaconBase* pad, UnlockBeaconBase*& cheapest) const {
        if (pad && pad->Object().IsActive() && pad->Payment().type == UnlockPaymentType::Gold &&
            pad->RequireLevel() <= User().GetLevel() && pad->RemainingAmount() <= User().GetGold() &&
            (!cheapest || pad->RemainingAmount() < cheapest->RemainingAmount()))
            cheapest = pad;
    }
    template <class Walk> bool Buy(UnlockBeaconBase& pad, Walk walk) {
        const UnlockBeacon target = pad.UnlockTarget();
        const int price = pad.RemainingAmount();
        walk();
        const bool isBought = PlayUntil(4, [&] { return pad.IsCompleted(); });
        EXPECT_TRUE(isBought) << ToText(target) << " can't be paid after " << MinutesPlayed() << " minutes.";
        if (isBought)
            purchases.push_back({target, price, MinutesPlayed(), static_cast<float>(earned) / MinutesPlayed()});
        Play(2);  // he looks at it
        return isBought;
    }

    // ---- chores, the most urgent first; false: there is nothing to do

    bool TakeGold() {
        for (const SaleType place : {SaleType::CashCounter, SaleType::TrainingCenter}) {
            GoldBeacon* gold = World().GetGoldBeacon(place);
            if (!gold || gold->StoredGold() == 0) continue;
            const int before = User().GetGold();
            GoTo(gold->Object());
            PlayUntil(2, [&] { return User().GetGold() > before; });
            earned += User().GetGold() - before;
            if (earned > 0) firstGold = std::min(firstGold, MinutesPlayed());
            return User().GetGold() > before;
        }
        return false;
    }

    bool Mend() {
        const auto* center = World().FindBuilt<TrainingCenter>(PlaceType::Facility_TrainingCenter);
        if (!center) return false;
        const auto broken = std::ranges::find_if(
            center->Dummies(), [](const auto& dummy) { return dummy->Object().IsActive() && dummy->IsBroken(); });
        if (broken == center->Dummies().end()) return false;
        GoTo((*broken)->Object());
        return PlayUntil(15, [&] { return !(*broken)->IsBroken(); });
    }

    bool Serve() {
        const auto* counter = World().FindBuilt<CashCounter>(PlaceType::Facility_CashCounter);
        const auto* center = World().FindBuilt<TrainingCenter>(PlaceType::Facility_TrainingCenter);
        const auto isDone = [&] { return !counter->HasCustomer() || (center && center->IsFull()); };
        if (!counter || counter->HasCasher() || isDone()) return false;
        GoTo(PlaceType::CashCounter_CashierPosition);
        PlayUntil(30, isDone);
        return true;
    }

    const CraftMakingStand* Anvil() const { return World().FindBuilt<CraftMakingStand>(PlaceType::Workbench_Sword); }

    bool FillShelf() {
        const auto* shelf = World().FindBuilt<DisplayStand>(PlaceType::DisplayStand_Sword_01);
        if (!Anvil() || !shelf || !Anvil()->OutputStand().HasProduct() || !shelf->HasSpace()) return false;
        GoTo(PlaceType::OutputStand_Sword);
        PlayUntil(2, [&] { return !Anvil()->OutputStand().HasProduct(); });
        GoTo(PlaceType::DisplayStand_Sword_01);
        PlayUntil(3, [&] { return !HasFullHands(); });
        EmptyHands();
        return true;
    }

    bool Forge() {
        if (!Anvil() || Anvil()->HasMaker()) return false;
        const auto isDone = [&] {
            return (!Anvil()->MaterialStand().HasMaterial() && !Anvil()->HasOre()) ||
                   Anvil()->OutputStand().Count() > 10;
        };
        if (isDone()) return false;
        GoTo(PlaceType::CraftPosition_Sword);
        return PlayUntil(60, isDone);
    }

    bool FetchOre() {
        const OreStand* stand = World().GetTargetOreStand(OreType::Bronze);
        if (!Anvil() || Anvil()->MaterialStand().MaterialCount() > 3 || stand->Count() == 0) return false;
        GoTo(PlaceType::OreStand_Bronze);
        PlayUntil(2, [&] { return stand->Count() == 0; });
        GoTo(PlaceType::MaterialStand_Sword);
        PlayUntil(3, [&] { return !HasFullHands(); });
        EmptyHands();
        return true;
    }

    // With something in his hands he can't work.
    void EmptyHands() {
        if (!HasFullHands()) return;
        GoTo(PlaceType::TrashCan);
        PlayUntil(5, [&] { return !HasFullHands(); });
    }

    // ---- the mine

    void Dig() {
        const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
        GoTo(cave.Out());
        WalkTo(cave.Beacon().Object().WorldPosition(), 10, [&] { return !IsInTown(); });
        ASSERT_TRUE(PlayUntil(10, [&] { return !IsInTown(); }))
            << "He can't enter the mine from " << Miner().x << ", " << Miner().z;
        Play(2);
        const float end = MinutesPlayed() + 1;
        do {
            BuyPadsOfTheMine();
            BreakRocks(3);
        } while (EmptyBackpack() && MinutesPlayed() < end);
        GoToRoom(1);
        const TeleportCave& exit = *Mine().GetTeleportExit(1);
        WalkTo(exit.Out().WorldPosition(), 20);
        WalkTo(exit.Beacon().Object().WorldPosition(), 10, [&] { return IsInTown(); });
        ASSERT_TRUE(PlayUntil(10, [&] { return IsInTown(); }))
            << "He can't leave the mine from " << Miner().x << ", " << Miner().z;
        Play(3);
    }

    void BuyPadsOfTheMine() {
        UnlockBeaconBase* cheapest = nullptr;
        for (const auto& [place, beacon] : Mine().Beacons())
            Consider(dynamic_cast<UnlockBeaconBase*>(beacon), cheapest);
        if (!cheapest) return;
        Buy(*cheapest, [&] {
            const Vector3 place = cheapest->Object().WorldPosition();
            GoToRoom(Mine().GetRoomNoAtWorldPosition(place));
            WalkTo(place, 20);
        });
    }

    // In the last room that has any.
    void BreakRocks(int count) {
        for (int i = 0; i < count; ++i) {
            int room = Mine().RoomCount();
            while (room > 0 && !(Mine().IsRoomUnlocked(room) && Mine().GetRoomProgress(room) < 1)) --room;
            if (room == 0) return;
            GoToRoom(room);
            const SceneObject* rock = Mine().GetRoom(room)->TryGetNearestMineableRock(Miner());
            if (!rock) return;
            WalkTo(rock->WorldPosition(), 4);
            Play(3);
        }
    }

    // From door to door.
    void GoToRoom(int room) {
        const auto placeOf = [&](int roomNo) { return Mine().GetRoom(roomNo)->Object().WorldPosition(); };
        for (int here = Mine().GetRoomNoAtWorldPosition(Miner()); here != room;) {
            const int next = here < room ? here + 1 : here - 1;
            const Vector3 ahead = Normalized(placeOf(next) - placeOf(here));
            const Vector3 door = Mine().GetRoom(std::max(here, next))->EntranceDoor()->Object().WorldPosition();
            WalkTo(door - ahead, 10);
            WalkTo(door + ahead * 1.5f, 5);
            here = next;
        }
    }

    // Into the cart, if there is one. Then he sends it to the town.
    bool EmptyBackpack() {
        const OreContainer& cart = Mine().GetOreContainer();
        if (Mine().GetHighestUnlockedOreContainerRoom() == 0) return false;
        WalkTo(cart.Object().WorldPosition(), 8);
        const bool isEmpty = PlayUntil(5, [&] { return !HasFullHands(); });
        if (cart.HasStoredOre()) cart.Object().FindInChildren<OreContainerView>().front()->Clicked().Raise();
        return isEmpty;
    }
};

// The minutes in which the paper model of content/journey opens the same things. PLAY_MINUTES=30 plays longer.
TEST_F(Journey, TheShopGrowsFromTheFirstMinuteOn) {
    using enum UnlockBeacon;
    constexpr std::pair<UnlockBeacon, float> paper[] = {
        {CraftStandSword, 0.2f},  {DisplayStandSword1, 1.2f},  {CashCounter, 1.3f},      {TrainingCenter, 2.5f},
        {Dummy1, 2.6f},           {CashierWorker, 5.3f},       {BronzeMineLift, 6.7f},   {LoadWorker1, 8.8f},
        {CraftWorkerSword, 8.9f}, {BronzeMine2, 10},           {Dummy2, 12.6f},          {DisplayWorker1, 14},
        {BronzeMine2Exit, 15.4f}, {RepairerWorker1, 17.5f},    {Workbench, 18},          {BronzeMine2Lift, 18.4f},
        {BronzeMine3, 19.2f},     {DisplayStandSword2, 21.1f}, {BronzeMine3Exit, 23.5f}, {BronzeMine3Lift, 25.9f},
        {BronzeMine4, 26.6f},     {BronzeMine4Exit, 27.1f},    {CraftStandAxe, 29.2f},   {DisplayStandAxe1, 29.3f}};
    const char* minutes = std::getenv("PLAY_MINUTES");
    const float end = minutes ? std::stof(minutes) : 6;
    std::size_t told = 0;
    std::printf("minute  on paper  gold a minute  new\n");
    while (MinutesPlayed() < end && !HasFailure()) {
        PlayOn();
        for (; told < purchases.size(); ++told) {
            const auto& [pad, price, minute, income] = purchases[told];
            const auto* planned = std::ranges::find(paper, pad, &std::pair<UnlockBeacon, float>::first);
            std::printf("%6.1f  %8.1f  %13.0f  %s, %d gold\n", minute,
                        planned == std::end(paper) ? NAN : planned->second, income, std::string(ToText(pad)).c_str(),
                        price);
        }
        std::fflush(stdout);
    }
    EXPECT_LT(firstGold, 5) << "The first gold should not take this long.";
    for (const UnlockBeacon pad : {TrainingCenter, Dummy1, CashierWorker})
        EXPECT_LT(MinuteOf(pad), 6) << ToText(pad) << " is out of reach.";
}
