#include <set>

#include "FullTown.h"
#include "PlayTest.h"
#include "engine/ui/Ui.h"
#include "mine/OreContainer.h"

// He walks up to what serves him. Wherever he stands, nothing that floats lies on him or on something else.
class BoardsTest : public PlayTest {
protected:
    void SetUp() override {
        OwnEverything(User());
        Quit();
        Start();
    }

    using Pairs = std::set<std::pair<std::string, std::string>>;

    // Of which one hides more than a corner of the other.
    Pairs Overlaps() const {
        const Ui& ui = game->ui;
        const Vector2 belt = *ui.PointOf(Miner() + Vector3{0, 0.8f, 0});
        std::vector<std::pair<std::string, Rect>> seen;
        Pairs found;
        for (const Board* board : ui.Boards()) {
            const std::optional<Rect> place = ui.ExtentOf(*board);
            if (!place || board->worth == BoardWorth::Ornament || board->way.presence == 0) continue;
            const Rect core = place->Moved(board->way.aside).Grown(-15);
            const std::string name = board->screen + " of " + board->Object().Parent()->name;
            if (!board->liesOnGround && core.Contains(belt)) found.emplace(name, "the miner");
            for (const auto& [other, itsPlace] : seen)
                if (!core.Overlap(itsPlace).IsEmpty()) found.emplace(name, other);
            seen.emplace_back(name, core);
        }
        return found;
    }

    // People walk on, and what they bring along gives way in a moment.
    void ExpectNoneAt(Vector3 place) {
        Play(0.7f);
        const Pairs before = Overlaps();
        Play(0.4f);
        for (const auto& pair : Overlaps())
            EXPECT_FALSE(before.contains(pair))
                << pair.first << " lies on " << pair.second << " while he stands at " << place.x << ", " << place.z;
    }
};

TEST_F(BoardsTest, NoneLiesOnTheMinerOrOnAnotherAtTheShelves) {
    BringOre(Phase(), 20);
    Phase().ActivateBeacon(UnlockBeacon::DisplayStandSword1Upgrade);
    for (const PlaceType place : {PlaceType::DisplayStand_Sword_01, PlaceType::DisplayStand_Axe_02}) {
        const Placement& shelf = World().FindPlaceObject(place)->World();
        for (const Vector3 side : {Vector3{0, 0, 2}, Vector3{0, 0, -1.2f}}) {
            GoTo(shelf.Point(side));
            ExpectNoneAt(Miner());
        }
    }
}

TEST_F(BoardsTest, NoneLiesOnTheMinerOrOnAnotherAtTheCart) {
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    const Vector3 cart = World().GetMineLayout(MineType::Bronze)->GetOreContainer().Object().WorldPosition();
    World().Player->TeleportTo(cart + Vector3{-3, 0, 0}, {});
    for (const Vector3 side : {Vector3{-1.2f, 0, 0}, Vector3{-1, 0, 1.3f}, Vector3{0, 0, 1.5f}}) {
        WalkTo(cart + side, 3);
        ExpectNoneAt(Miner());
    }
}
