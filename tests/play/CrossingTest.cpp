#include "FullTown.h"
#include "PlayTest.h"
#include "data/names/MineType.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"

// He runs with free hands from one place that he uses to another, past stands and tables that are full.
// PLAY_TOWN=folder runs all ways of the town that is saved there.
class CrossingTest : public PlayTest {
protected:
    void SetUp() override {
        if (town) {
            game.reset();
            std::filesystem::remove_all(folder.path);
            std::filesystem::copy(town, folder.path, std::filesystem::copy_options::recursive);
        } else {
            OwnEverything(User());
            Quit();
        }
        Start();
        Play(1);
    }

    struct Spot {
        std::string name;
        Vector3 place;
    };
    std::vector<Spot> Spots() const {
        std::vector<Spot> spots;
        for (const FurnitureBase* thing : World().FurnitureBases) {
            if (!thing->Object().IsActive()) continue;
            const std::string& name = thing->Object().name;
            if (const auto* forge = dynamic_cast<const CraftMakingStand*>(thing)) {
                spots.push_back({"the tray of " + name, forge->MaterialStand().Dest4Worker()});
                spots.push_back({"the anvil of " + name, forge->MakerPosition()});
            } else if (const auto* counter = dynamic_cast<const CashCounter*>(thing)) {
                spots.push_back({"the counter", counter->CashierPosition()});
                spots.push_back({"the gold", counter->Gold().Object().WorldPosition()});
            } else if (dynamic_cast<const DisplayStand*>(thing)) {
                spots.push_back({name, thing->Object().World().Point({0, 0, -0.4f})});
            }
        }
        for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
            const TeleportCave& cave = World().Town->GetTeleport(mine);
            if (User().GetPlace(cave.Beacon().GetPlaceType()) > 0)
                spots.push_back({"the " + ToText(mine) + " mine", cave.Out().WorldPosition()});
        }
        return spots;
    }

    // Also in a town where not all of them are built.
    void FillStands() const {
        using enum CheatTarget;
        CheatActions console(Phase().Access());
        for (const CheatTarget stand : {Mine1OreStand, Mine2OreStand, Mine3OreStand})
            console.Execute({.action = CheatAction::FillOreToMax, .target = stand});
        for (const auto& [table, weapon] : {std::pair(SwordOutput, ProductType::Sword),
                                            {AxeOutput, ProductType::Axe},
                                            {HammerOutput, ProductType::Hammer}})
            console.Execute({.action = CheatAction::FillProductToMax, .target = table, .productType = weapon});
    }
    void EmptyHands() {
        const auto isDone = [&] { return !World().Player->HasCarriedObject(); };
        if (isDone()) return;
        World().Player->TeleportTo(World().FindPlaceObject(PlaceType::TrashCan)->World().Point({0, 0, 0.85f}), {});
        PlayUntil(9, isDone);
    }

    const char* const town = std::getenv("PLAY_TOWN");
};

TEST_F(CrossingTest, WhoRunsThroughTheTownArrivesWithFreeHands) {
    const int every = town ? 1 : 5;
    const std::vector<Spot> spots = Spots();
    int pairs = 0;
    int ways = 0;
    std::string wrong;
    for (const Spot& from : spots)
        for (const Spot& to : spots) {
            if (&from == &to || ++pairs % every > 0) continue;
            Request<UICommand>(UICommandType::CloseAllPopups);
            EmptyHands();
            FillStands();
            World().Player->TeleportTo(from.place, {});
            Play(0.1f);
            GoTo(to.place);
            ++ways;
            if (World().Player->HasCarriedObject()) wrong += "\nfrom " + from.name + " to " + to.name;
        }
    std::printf("%d ways\n", ways);
    EXPECT_GT(ways, 20);
    EXPECT_LE(std::ranges::count(wrong, '\n'), ways / 50) << "His hands fill on the way" << wrong;
}
