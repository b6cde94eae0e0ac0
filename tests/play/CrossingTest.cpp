/*
 * Pulls the miner between pairs of places in the town, in small steps and without playing frames,
 * and notes which zones he brushes and where he gets stuck. A test builds the town through the
 * save, picks the zones he shouldn't touch and hands them to Pull, which steers by the point that
 * Ahead finds on the walk map. The results gather in a Ways as text, so that a test can both count
 * the mishaps and print them. The first test allows a small share of them, the second none.
 */
#include "PlayTest.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/Physics.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/TrainingCenter.h"
#include "shop/TrashCan.h"

// A thumb pulls him through the town, from one place that he uses to another. Whatever he touches on his way serves
// him: a table fills his hands, and then no mine lets him in; a shelf takes what a big buyer wants.
class CrossingTest : public PlayTest {
protected:
    struct Spot {
        std::string name;
        Vector3 place;
    };
    struct Ways {
        int count = 0;
        std::string held;     // where he doesn't get there
        std::string touches;  // what serves him unasked
        // A story begins with a line break, so counting the breaks counts the stories; an empty
        // list gives 0.
        static int In(const std::string& list) { return static_cast<int>(std::ranges::count(list, '\n')); }
    };

    // Everything is built, but for what has such a name.
    void BuildAllBut(const std::vector<std::string>& missing) {
        for (const auto& [place, name] : NamesOf(PlaceType{})) {
            // Any part of the name will do: "Gold" leaves out each place that has it somewhere in
            // its name. With nothing missing, none_of is true throughout and everything is set to
            // 1.
            const auto isPartOfName = [&](const std::string& part) { return name.find(part) != std::string::npos; };
            User().SetPlace(place, std::ranges::none_of(missing, isPartOfName));
        }
        User().SetOnboardingMainStep(1000);
        for (const std::string& key : std::vector(User().GetActiveOnboardingSubSteps()))
            User().CompleteOnboardingSubStep(key);
        Quit();
        Start();
        Play(1);
    }

    template <class Kind> std::vector<Kind*> All() const {
        std::vector<Kind*> all = World().Town->Object().FindInChildren<Kind>();
        // The search also finds things that are there but inactive, such as what hasn't been
        // built.
        std::erase_if(all, [](const Kind* thing) { return !thing->Object().IsActive(); });
        return all;
    }
    static const Collider* ZoneOf(const Component& thing) { return thing.Object().Find<Collider>(); }

    std::vector<Spot> Mines() const {
        std::vector<Spot> mines;
        for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
            const TeleportCave& cave = World().Town->GetTeleport(mine);
            // A mine whose entrance isn't in the save is no place to go to.
            if (User().GetPlace(cave.Beacon().GetPlaceType()) > 0)
                mines.push_back({"the " + ToText(mine) + " mine", cave.Out().WorldPosition()});
        }
        return mines;
    }
    // Where nothing fills his hands.
    std::vector<Spot> Spots() const {
        std::vector<Spot> spots = Mines();
        for (const auto* forge : All<CraftMakingStand>()) {
            spots.push_back({"the tray of " + forge->Object().name, forge->MaterialStand().Dest4Worker()});
            spots.push_back({"the anvil of " + forge->Object().name, forge->MakerPosition()});
        }
        for (const auto* shelf : All<DisplayStand>())
            spots.push_back({shelf->Object().name, shelf->Object().World().Point({0, 0, -0.4f})});
        const CashCounter& counter = *Phase().GetCashCounter();
        spots.push_back({"the counter", counter.CashierPosition()});
        spots.push_back({"the gold", counter.Gold().Object().WorldPosition()});
        // Taking the front needs a training center that is active, so no list of missing names may
        // leave it out.
        spots.push_back({"the yard's gold", All<TrainingCenter>().front()->Gold().Object().WorldPosition()});
        return spots;
    }

    // Where his thumb aims: some steps ahead on the way.
    Vector3 Ahead(Vector3 place) const {
        // The distance is used up leg by leg. If the first leg is 3 long and the second 5, 1 is
        // left after the first, and the aim lies a fifth of the way along the second.
        float distance = 4;
        Vector3 ahead = Miner();
        for (const Vector3 turn : game->scene.services.Get<WalkMap>().Find(ahead, place)) {
            const Vector3 leg{turn.x - ahead.x, 0, turn.z - ahead.z};
            if (leg.Length() > distance) return ahead + leg * (distance / leg.Length());
            ahead = ahead + leg;
            distance -= leg.Length();
        }
        // When the way is empty or ends where he stands, he aims straight at the place; otherwise
        // there would be no direction to pull in.
        return (ahead - Miner()).Length() > 0.1f ? ahead : place;
    }

    // Nobody starts exactly there, and now and then he corrects his thumb.
    void Pull(const Spot& from, const Spot& to, const std::vector<const Collider*>& zones, Ways& ways,
              float arrives = 0.8f) const {
        constexpr float step = 0.1f, radius = 0.35f;
        // He gets at most 500 steps of 0.1, so 50 units, and a new aim after every 2 units.
        constexpr int steps = 500, untilNextLook = 20;
        auto& mover = World().Player->Transform().Need<CharacterMover>();
        for (const Vector3 aside : {Vector3{}, {0.6f, 0, 0}, {-0.6f, 0, 0}, {0, 0, 0.6f}, {0, 0, -0.6f}}) {
            // A start inside something is left out and not counted, so it doesn't water down the
            // shares that the tests allow.
            if (!game->scene.services.Get<WalkMap>().IsFree(from.place + aside)) continue;
            ++ways.count;
            World().Player->TeleportTo(from.place + aside, {});
            // Everything is taken by reference, so the story tells where he is when it is called,
            // not where he began.
            const auto story = [&] {
                char place[40];
                std::snprintf(place, sizeof place, " at (%.1f, %.1f)", Miner().x, Miner().z);
                return "\nfrom " + from.name + " to " + to.name + place;
            };
            const auto isThere = [&] { return (Miner() - to.place).Length() < arrives; };
            const Collider* touched = nullptr;
            Vector3 way;
            for (int i = 0; i < steps && !isThere(); ++i) {
                // Between two looks the direction stays as it is, even past a corner, as a thumb
                // would hold it.
                if (i % untilNextLook == 0) way = Normalized(Ahead(to.place) - Miner()) * step;
                mover.MoveRound({way.x, 0, way.z});
                for (const Collider* zone : zones)
                    if (!touched && zone->Space().PushOutSideways(Miner(), radius).depth > 0) {
                        touched = zone;
                        ways.touches += story();
                    }
            }
            if (!isThere()) ways.held += story();
        }
    }
};

TEST_F(CrossingTest, WhoIsPulledThroughTheTownArrivesWithFreeHands) {
    using Names = std::vector<std::string>;
    for (const Names& missing : {Names{}, {"Gold", "Hammer"}, {"Gold", "Hammer", "Silver", "Axe"}}) {
        BuildAllBut(missing);
        // The zones of the ore stands and of the forges' output, which would fill his hands.
        // Spots() names none of these as a goal, so touching one is always by the way.
        std::vector<const Collider*> tables;
        for (const auto* stand : All<OreStand>()) tables.push_back(ZoneOf(*stand));
        for (const auto* forge : All<CraftMakingStand>()) tables.push_back(ZoneOf(forge->OutputStand()));
        Ways toMines, others;
        // Each pair is pulled in both directions, since the way back may brush something else.
        for (const Spot& from : Spots())
            for (const Spot& to : Spots())
                if (from.name != to.name) Pull(from, to, tables, to.name.ends_with("mine") ? toMines : others);
        EXPECT_GT(toMines.count, 20);
        // Multiplied before it is divided, as these are whole numbers: 230 runs allow 6 touches,
        // while 3 / 115 alone would be 0.
        EXPECT_LE(Ways::In(toMines.touches), toMines.count * 3 / 115) << "no mine lets him in" << toMines.touches;
        EXPECT_LE(Ways::In(others.touches), others.count / 30) << others.touches;
        EXPECT_LE(Ways::In(toMines.held + others.held), others.count / 100) << toMines.held << others.held;
    }
}

TEST_F(CrossingTest, WhatABigBuyerWantsGetsToHim) {
    // He needn't stand where the buyer does; 1.5 away is near enough, instead of the usual 0.8.
    constexpr float reach = 1.5f;
    BuildAllBut({});
    std::vector<const Collider*> bins;
    for (const auto* bin : All<TrashCan>()) bins.push_back(ZoneOf(*bin));
    // Starts as a copy of the bins, which are in the way of ore and products alike. The trays are
    // added for ore only.
    std::vector<const Collider*> trays = bins;
    for (const auto* forge : All<CraftMakingStand>()) trays.push_back(ZoneOf(forge->MaterialStand()));
    Ways ways;
    const Spot buyerOfOre{"the buyer of ore",
                          World().Town->GetPoint("SpecialCustomerOrderPointForOre")->WorldPosition()};
    for (const auto* stand : All<OreStand>())
        Pull({stand->Object().name, stand->Dest4Worker()}, buyerOfOre, trays, ways, reach);
    for (const auto* forge : All<CraftMakingStand>()) {
        std::vector<const Collider*> shelves = bins;
        for (const auto* shelf : All<DisplayStand>())
            if (forge->Object().name.ends_with(ToText(shelf->Type()))) shelves.push_back(ZoneOf(*shelf));
        for (const TownPlan::Spot& point : World().Town->Plan().layout.specialCustomerOrderPoints)
            Pull({forge->Object().name, forge->OutputStand().PickupPoint()}, {"the big buyer", point.Place()}, shelves,
                 ways, reach);
    }
    // Both texts would be empty too if no run had taken place.
    EXPECT_GT(ways.count, 20);
    EXPECT_EQ(ways.touches, "");
    EXPECT_EQ(ways.held, "");
}
