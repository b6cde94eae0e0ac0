/*
 * Puts the rocks still standing in a room's save into the scene and carries out what each blow
 * brings about. A blow comes in through OnDamaged, which saves the rock, pays for it and reports
 * progress if it is dead, and then hands its drops to the room's loot. Death only sets isGone. The
 * rock stays in the list until the next Tick releases it.
 */
#include "mine/MineRoomRocks.h"

#include <limits>

#include "contract/InGameOrder.h"
#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/tables/RockData.h"
#include "engine/Random.h"
#include "mine/FrameBudget.h"
#include "mine/MineRoom.h"
#include "reports/AnalyticsService.h"
#include "save/SnapshotEntries.h"
#include "save/UserCacheService.h"

Task<> MineRoomRocks::Load(FrameBudget& budget) {
    standingWhenLoaded = room.User().GetValidRocksCount(room.Mine(), room.RoomIndex());
    for (int i = 0; i < std::ssize(room.Design().Rocks); ++i) {
        const UserPersistedRockEntry* entry = room.User().TryGetRock(room.Mine(), room.RoomIndex(), i);
        // Skipped rocks make positions in the list differ from those in the design: if rock 0 is
        // dead, rock 1 comes first. The save goes by the design's index, so that index is bound
        // into OnDamaged below.
        if (!entry || entry->IsDead()) continue;
        const bool isPooled = room.Resources().GetInactivePoolCount(ResourceKey::ROCK_ROCK) > 0;
        Rock& rock = room.Place(ResourceKey::ROCK_ROCK, room.Design().Rocks[i]).Need<Rock>();
        rock.Object().SetRotation({0, room.Service<Random>().Between(0, 360), 0});
        rock.Initialize(room.Order(), entry->rockID);
        rock.ApplyState(entry->currentHp, entry->drops);
        // The death handler looks its rock up anew each time, because growing or erasing moves the
        // entries of the list.
        all.push_back({.body = rock,
                       .damaged = rock.OnDamaged.Subscribe(std::bind_front(&MineRoomRocks::OnDamaged, this, i)),
                       .dead = rock.OnDead.Subscribe([this](Rock& gone) { (*this)[gone].isGone = true; })});
        co_await budget.Spend(isPooled);
    }
}

void MineRoomRocks::Tick(float deltaTime) {
    for (std::size_t i = 0; i < all.size(); ++i) all[i].body->Tick(deltaTime);
    // After the loop, so that erasing cannot shift rocks that are still to be ticked.
    ReleaseGone();
}

void MineRoomRocks::OnDamaged(int index, Rock& rock, int currentHp, const std::vector<RockDrop>& pickedDrops,
                              Vector3 spawnCenter, RockDestructionCause cause) {
    std::vector<UserPersistedRockDropEntry> remaining;
    for (const RockDrop& drop : rock.RemainDrops()) remaining.push_back({drop.dropType, drop.oreType, drop.count});
    // Saved before ReportProgress, which asks the user's data how many rocks remain and expects
    // this one to be gone already.
    room.User().SetRock(room.Mine(), room.RoomIndex(), index, rock.RockID(), currentHp, std::move(remaining), cause);
    if (currentHp <= 0) {
        PayFor(rock);
        ReportProgress();
    }

    for (const RockDrop& drop : pickedDrops)
        for (int i = 0; i < drop.count; ++i) {
            const Vector3 impulse = CreateDropImpulse(spawnCenter, drop.isFinalDrop);
            if (drop.dropType == RockDropType::Ore) room.Loot().DropOre(drop.oreType, spawnCenter, impulse);
            if (drop.dropType == RockDropType::Mineral) room.Loot().DropMineral(spawnCenter, impulse);
        }
}

// It flies towards the miner and upwards; what a dying rock leaves bursts out to all sides.
Vector3 MineRoomRocks::CreateDropImpulse(Vector3 spawnCenter, bool isFinalDrop) const {
    auto& random = room.Service<Random>();
    Vector3 toMiner = room.Order().GetMinePlayerPosition() - spawnCenter;
    toMiner.y = 0;
    // So close to the middle, the flat vector has no usable direction to normalize.
    const bool isMinerInside = Dot(toMiner, toMiner) <= 0.0001f;
    if (isFinalDrop || isMinerInside) {
        const Vector2 side = random.InDisc();
        return Normalized({side.x, isFinalDrop ? 5 : 2.5f, side.y});
    }
    // Up to 60 degrees to either side of the miner. With 1.5 up for 1 along, it starts at about 56
    // degrees above the ground.
    const Vector3 side = Placement::Turned({0, random.Between(-60, 60), 0}).Direction(Normalized(toMiner));
    return Normalized(side + Vector3{0, 1.5f, 0});
}

void MineRoomRocks::ReportProgress() {
    const int count = static_cast<int>(room.Design().Rocks.size());
    const int remaining = room.User().GetValidRocksCount(room.Mine(), room.RoomIndex());
    // A threshold is raised by the one rock that crosses it. Of 10 rocks, the seventh raises 70,
    // as 600 < 700 and 700 >= 700. In a small room one rock can cross several: the second of 2
    // raises all four.
    for (const int percent : {70, 80, 90, 100})
        if ((count - remaining - 1) * 100 < count * percent && (count - remaining) * 100 >= count * percent)
            room.OnProgressThresholdReached.Raise(room);
    // Half is measured from what stood at loading, not from the design: with 5 standing then, it
    // is reported when 2 remain, as 6 > 5 and 4 <= 5.
    auto& analytics = room.Service<AnalyticsService>();
    if (remaining == 0)
        analytics.TrackMineRoomCleared(room.Mine(), room.RoomIndex());
    else if ((remaining + 1) * 2 > standingWhenLoaded && remaining * 2 <= standingWhenLoaded)
        analytics.TrackMineRoomHalfCleared(room.Mine(), room.RoomIndex());
}

// With the killing blow: a moment later, when the rock has crumbled, the game may have ended.
void MineRoomRocks::PayFor(const Rock& rock) const {
    if (const RockData* data = room.Service<DesignData>().GetRockData(rock.RockID()))
        room.Order().GiveExpToPlayer(data->Exp, rock.Object().WorldPosition());
}

void MineRoomRocks::BreakAll() {
    const MineAttacker cheat(MineAttackerType::Cheat, room.Object(), MineToolType::None, RockDestructionCause::Unknown);
    for (std::size_t i = 0; i < all.size(); ++i)
        if (all[i].body->CanBeMined()) all[i].body->TakeDamage(std::numeric_limits<int>::max(), cheat);
}

// Null if no rock can be mined. Of two equally near, the earlier in the list wins.
SceneObject* MineRoomRocks::TryGetNearestMineable(Vector3 origin) const {
    SceneObject* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Thing& rock : all) {
        if (!rock.body->CanBeMined()) continue;
        const float distance = (rock.body->Object().WorldPosition() - origin).Length();
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = &rock.body->Object();
    }
    return nearest;
}
