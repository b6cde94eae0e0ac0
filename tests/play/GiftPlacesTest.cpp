#include <set>

#include "FullTown.h"
#include "PlayTest.h"
#include "data/names/MineOf.h"
#include "engine/Random.h"
#include "engine/physics/Collider.h"

// Gifts appear near the miner, wherever he is, in a game in which everything is built.
class GiftPlacesTest : public PlayTest {
protected:
    void SetUp() override {
        OwnEverything(User());
        Quit();
        Start();
        Play(1);
    }

    void MoveTo(Vector3 place) { World().Player->TeleportTo(place, {}); }

    // Whoever is at a place meets this.
    std::vector<const Collider*> Meet(Vector3 place) const {
        const Physics& physics = game->physics;
        std::array<Collider*, 16> found;
        const auto miner = Shape::Ball(place + Vector3{0, 0.8f, 0}, 0.35f);
        const std::size_t count = physics.Find(miner, physics.layers.MetBy("Player"), found);
        return {found.begin(), found.begin() + count};
    }
    bool CanStand(Vector3 place) const {
        return std::ranges::all_of(Meet(place), [](const Collider* thing) { return thing->Settings().isTrigger; });
    }

    // All to which he can walk, in steps of half a metre.
    std::vector<Vector3> FindReachable() const {
        constexpr float step = 0.5f;
        std::vector<Vector3> places{Miner()};
        std::set<std::pair<int, int>> known{{0, 0}};
        for (std::size_t i = 0; i < places.size(); ++i)
            for (const Vector3 way : {Vector3{step, 0, 0}, {-step, 0, 0}, {0, 0, step}, {0, 0, -step}}) {
                const Vector3 next = places[i] + way;
                const Vector3 steps = (next - Miner()) * (1 / step);
                if (known.emplace(std::lround(steps.x), std::lround(steps.z)).second && CanStand(next))
                    places.push_back(next);
            }
        return places;
    }

    // He stands about within so many metres, and gets three gifts each time.
    void TryPlaces(int count, float within) {
        const std::vector<Vector3> reachable = FindReachable();
        const auto isNear = [](Vector3 one, float distance) {
            return [=](Vector3 other) { return (one - other).Length() < distance; };
        };
        std::vector<Vector3> stands;
        std::ranges::copy_if(reachable, std::back_inserter(stands), isNear(Miner(), within));
        for (int i = 0; i < count; ++i) {
            MoveTo(stands[game->scene.services.Get<Random>().Below(int(stands.size()))]);
            for (const int gift : {1, 2, 3}) EXPECT_TRUE(Phase().Offers().TrySpawnForCheat(gift));
            for (const auto* gift : game->scene.Root().FindInChildren<FieldRewardOfferObject>()) {
                if (!gift->Object().IsActive()) continue;
                const Vector3 place = gift->Object().WorldPosition();
                EXPECT_TRUE(std::ranges::any_of(reachable, isNear(place, 0.5f))) << place.x << ", " << place.z;
                for (const Collider* thing : Meet(place))
                    if (!thing->Object().Find<FieldRewardOfferObject>())
                        ADD_FAILURE() << place.x << ", " << place.z << " lies in " << thing->Object().name;
            }
            Phase().Offers().CleanUp();
        }
    }
};

TEST_F(GiftPlacesTest, InTheTownHeCanWalkToAllOfThem) { TryPlaces(100, 50); }

TEST_F(GiftPlacesTest, WhoComesHomeFromAMineSeesHis) {
    const Camera& lens = game->visuals.camera;
    for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
        MoveTo(World().Town->GetTeleport(mine).Out().WorldPosition());
        Play(3);
        ASSERT_TRUE(Phase().Offers().TrySpawnForCheat(1));
        for (const auto* gift : game->scene.Root().FindInChildren<FieldRewardOfferObject>()) {
            if (!gift->Object().IsActive()) continue;
            const Vector3 seen = lens.placement.OwnPoint(gift->Object().WorldPosition());
            EXPECT_LT(std::abs(seen.x), seen.z * lens.HalfWidth()) << ToText(mine);
            EXPECT_LT(std::abs(seen.y), seen.z * lens.HalfHeight()) << ToText(mine);
        }
        Phase().Offers().CleanUp();
    }
}

TEST_F(GiftPlacesTest, InAMineHeCanWalkToAllOfThem) {
    for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
        const TeleportCave& entrance = World().Town->GetTeleport(mine);
        MoveTo(entrance.Out().WorldPosition());
        ASSERT_TRUE(GoThrough(entrance, PlaygroundOf(mine)));
        const MineLayout& layout = *World().GetMineLayout(mine);
        const auto exit = [&](int room) -> const TeleportCave& { return *layout.GetTeleportExit(room); };
        for (int room = 1; room <= layout.RoomCount(); ++room) {
            MoveTo(exit(room).Out().WorldPosition());
            Play(3);
            TryPlaces(10, 8);
        }
        MoveTo(exit(1).Out().WorldPosition());
        ASSERT_TRUE(GoThrough(exit(1), PlaygroundType::OnGround));
    }
}
