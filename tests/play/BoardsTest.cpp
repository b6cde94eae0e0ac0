/*
 * Puts the miner at many spots in a built town and measures where the floating boards land on the
 * screen, failing when one covers him, another board or a button that isn't its own. Each test
 * first prepares the save, restarts the game on it and only then moves him. One look gives the set
 * of colliding pairs, and a pair is blamed only if two looks shortly after each other both find
 * it. The last test instead watches a single board that the tutorial points at.
 */
#include <set>

#include "FullTown.h"
#include "PlayTest.h"
#include "engine/ui/Ui.h"
#include "mine/OreContainer.h"

// He walks up to what serves him. Wherever he stands, nothing that floats lies on him or on something else.
class BoardsTest : public PlayTest {
protected:
    // The save is filled before the restart and the ore is brought after it, because Phase() has
    // to be that of the game which started from the full save.
    void BeginWithEverything() {
        OwnEverything(User());
        Quit();
        Start();
        BringOre(Phase(), 20);
        Phase().ActivateBeacon(UnlockBeacon::DisplayStandSword1Upgrade);
    }

    // A forge, a shelf, a counter and a dummy; many pads can be paid.
    void BeginYoung() {
        User().SetOnboardingMainStep(1000);
        // The keys are copied into a vector of their own, since completing a sub step may change
        // the list that is being walked.
        for (const std::string& key : std::vector(User().GetActiveOnboardingSubSteps()))
            User().CompleteOnboardingSubStep(key);
        for (const PlaceType place :
             {PlaceType::Workbench_Sword, PlaceType::DisplayStand_Sword_01, PlaceType::Facility_CashCounter,
              PlaceType::Facility_TrainingCenter, PlaceType::TrainingDummy_01, PlaceType::TrashCan})
            User().SetPlace(place, 1);
        for (const auto& [type, name] : NamesOf(ContentsUnlockType{})) User().SetContentsUnlocked(type, true);
        User().AddGold(5000);
        Quit();
        Start();
        BringOre(Phase(), 20);
    }

    using Pairs = std::set<std::pair<std::string, std::string>>;

    // Of which one hides more than a corner of the other.
    Pairs Overlaps() const {
        const Ui& ui = game->ui;
        // A point 0.8 above his place, so it is his body that must stay visible, not the ground at
        // his feet.
        const Vector2 belt = *ui.PointOf(Miner() + Vector3{0, 0.8f, 0});
        std::vector<std::pair<std::string, Rect>> seen;
        Pairs found;
        for (const Board* board : ui.Boards()) {
            const std::optional<Rect> place = ui.ExtentOf(*board);
            // Whatever is skipped here never enters seen either, so it can neither cover nor be
            // covered.
            if (!place || board->worth == BoardWorth::Ornament || board->way.presence == 0) continue;
            // The rectangle is shifted to where the board has moved by now and then shrunk, so
            // edges that merely touch don't count.
            const Rect core = place->Moved(board->way.aside).Grown(-15);
            const std::string name = board->screen + " of " + board->Object().Parent()->name;
            const Vector2 middle = place->Moved(board->way.aside).Center();
            // Hit wants pixels while the extent is in units, hence the factor. Hitting nothing is
            // fine; hitting a widget that belongs to no board counts as covered too.
            const Widget* pressed = board->movesAside ? ui.Hit(middle * ui.PixelsPerUnit()) : nullptr;
            if (pressed && pressed->Object().FindInParents<Board>() != board) found.emplace(name, "a button");
            if (!board->liesOnGround && core.Contains(belt)) found.emplace(name, "the miner");
            // Only boards that came earlier are compared, so a pair turns up once, with the later
            // board's name first.
            for (const auto& [other, itsPlace] : seen)
                if (!core.Overlap(itsPlace).IsEmpty()) found.emplace(name, other);
            seen.emplace_back(name, core);
        }
        return found;
    }

    // People walk on, and what they bring along gives way in a moment.
    void ExpectNoneAt(Vector3 place) {
        // The looks come 0.7 and 1.1 seconds after he got there. A passer-by's board that overlaps
        // at the first and has gone by the second is no failure.
        Play(0.7f);
        const Pairs before = Overlaps();
        Play(0.4f);
        for (const auto& pair : Overlaps())
            EXPECT_FALSE(before.contains(pair))
                << pair.first << " lies on " << pair.second << " while he stands at " << place.x << ", " << place.z;
    }

    // Before and behind each thing that stands there, and across each pad.
    void LookEverywhere() {
        // The places are gathered before the first teleport, so the list doesn't depend on what
        // stepping on a pad may change.
        std::vector<Vector3> places;
        for (const FurnitureBase* thing : World().FurnitureBases)
            if (thing->Object().IsActive())
                for (const Vector3 side : {Vector3{0, 0, 2}, Vector3{0, 0, -1.2f}})
                    places.push_back(thing->Object().World().Point(side));
        for (const auto& [id, pad] : World().Town->UnlockBeacons())
            if (pad->Object().IsActive())
                for (const float way : {-1.5f, 1.2f}) places.push_back(pad->Object().World().Point({0, 0, way}));
        // Without this, a town that failed to build would pass with hardly a place looked at.
        EXPECT_GT(places.size(), 20u);
        for (const Vector3 place : places) {
            if (!game->scene.services.Get<WalkMap>().IsFree({place.x, 0, place.z})) continue;
            World().Player->TeleportTo({place.x, 0, place.z}, {});
            ExpectNoneAt(place);
        }
    }
};

TEST_F(BoardsTest, NoneLiesOnTheMinerOrOnAnotherInAYoungTown) {
    BeginYoung();
    LookEverywhere();
}

TEST_F(BoardsTest, NoneLiesOnTheMinerOrOnAnotherInAFullTown) {
    BeginWithEverything();
    LookEverywhere();
}

TEST_F(BoardsTest, NoneLiesOnTheMinerOrOnAnotherAtTheCart) {
    BeginWithEverything();
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    const Vector3 cart = World().GetMineLayout(MineType::Bronze)->GetOreContainer().Object().WorldPosition();
    World().Player->TeleportTo(cart + Vector3{-3, 0, 0}, {});
    for (const Vector3 side : {Vector3{-1.2f, 0, 0}, Vector3{-1, 0, 1.3f}, Vector3{0, 0, 1.5f}}) {
        WalkTo(cart + side, 3);
        // Miner() and not cart + side, because he may have been stopped before he got there.
        ExpectNoneAt(Miner());
    }
}

TEST_F(BoardsTest, AButtonStaysWhileTheGuidesHandPointsAtIt) {
    BeginWithEverything();
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    OreContainer& cart = World().GetMineLayout(MineType::Bronze)->GetOreContainer();
    for (int i = 0; i < 5; ++i) cart.TryTake(NewOre(OreType::Bronze), nullptr);
    World().Player->TeleportTo(cart.Object().WorldPosition() + Vector3{-1.2f, 0, 0}, {});
    Play(1);
    Request<UICommand>(UICommandType::FocusOreContainerTransferButton);
    Play(1);
    const Board& board = *cart.TransferButtonRect().FindInParents<Board>();
    // If the guide weren't open, the wait below would prove nothing about it.
    ASSERT_TRUE(game->bootstrap->ui.IsOpen(UIType::TutorialGuideUI));
    // PlayUntil ends early once presence drops below 1, so the expected false means it stayed full
    // for the whole 2 seconds.
    EXPECT_FALSE(PlayUntil(2, [&] { return board.way.presence < 1; }));
}
