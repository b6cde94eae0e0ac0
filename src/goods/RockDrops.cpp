/*
 * Keeps the ore and minerals of one rock in a pool and decides how much of them each phase gives
 * up. Fill or Restore sets the pool and the shares by phase; Collect then turns the phases that a
 * hit went through into drops and takes these out of the pool. The shares say how much is to come
 * out and the pool says what is left, so a share can't bring out more than the pool holds.
 */
#include "goods/RockDrops.h"

#include <algorithm>

#include "data/tables/RockDropData.h"
#include "engine/Random.h"
#include "save/SnapshotEntries.h"

// The last phase gets what can't be divided.
static std::array<int, 3> Divide(int count, RockPhase from) {
    std::array<int, 3> shares{};
    const int first = static_cast<int>(from);
    const int phases = 3 - first;
    if (phases <= 0) return shares;
    // Phases that were already left get 0: a count of 11 from Damage1 on becomes {0, 5, 6}.
    std::fill(shares.begin() + first, shares.end(), count / phases);
    shares.back() += count % phases;
    return shares;
}

void RockDrops::Fill(std::span<const RockDropData> rows, Random& random) {
    for (const RockDropData& row : rows)
        if (row.DropType == RockDropType::Ore || row.DropType == RockDropType::Mineral)
            pool.push_back({row.DropType, row.OreType, row.Count});
    oreShares = Divide(Count(RockDropType::Ore), RockPhase::Intact);
    const int minerals = Count(RockDropType::Mineral);
    mineralShares.fill(minerals / 3);
    // Unlike with ore, the remainder goes in one lump to a random phase: 8 minerals make 2 for
    // each phase, and one of them gets 4.
    if (minerals % 3 > 0) mineralShares[random.Below(3)] += minerals % 3;
}

// The entries hold no shares, so these are worked out anew from what is left. An intact rock
// relies on the mineral shares from Fill, which therefore has to run first.
void RockDrops::Restore(std::span<const UserPersistedRockDropEntry> entries, RockPhase phase) {
    pool.clear();
    for (const auto& entry : entries) pool.push_back({entry.dropType, entry.oreType, entry.count});
    oreShares = Divide(Count(RockDropType::Ore), phase);
    // A rock that was never hit keeps the shares that it was filled with.
    if (phase != RockPhase::Intact) mineralShares = Divide(Count(RockDropType::Mineral), phase);
}

int RockDrops::Count(RockDropType dropType) const {
    int count = 0;
    for (const RockDrop& drop : pool)
        if (drop.dropType == dropType) count += drop.count;
    return count;
}

std::vector<RockDrop> RockDrops::Collect(const RockDamageResult& result, Random& random) {
    std::vector<RockDrop> picked;
    // The phase that is reached keeps its share: from Intact to Damage2 the shares 0 and 1 come
    // out, and a hit that changes no phase gives an empty result.
    for (int phase = static_cast<int>(result.from); phase < static_cast<int>(result.to); ++phase) {
        PickOres(oreShares[phase], result.Destroyed(), random, picked);
        PickMinerals(mineralShares[phase], result.Destroyed(), picked);
    }
    return picked;
}

void RockDrops::PickOres(int count, bool isFinal, Random& random, std::vector<RockDrop>& picked) {
    // An index and not an iterator, because push_back may move the elements.
    const auto first = static_cast<std::ptrdiff_t>(picked.size());  // those before belong to another phase
    for (; count > 0; --count) {
        const OreType type = PickOre(random);
        if (type == OreType::None) return;
        const auto same = std::find_if(picked.begin() + first, picked.end(),
                                       [&](const RockDrop& drop) { return drop.oreType == type; });
        if (same == picked.end()) {
            picked.push_back({RockDropType::Ore, type, 1, isFinal});
        } else {
            ++same->count;
        }
    }
}

// Each single ore that is left is as likely as any other.
OreType RockDrops::PickOre(Random& random) {
    const int left = Count(RockDropType::Ore);
    if (left <= 0) return OreType::None;
    int number = random.Below(left);
    for (RockDrop& drop : pool) {
        if (drop.dropType != RockDropType::Ore) continue;
        // With 3 of one ore and 2 of another, number 3 passes the first entry, becomes 0 and falls
        // to the second.
        if (number < drop.count) {
            --drop.count;
            return drop.oreType;
        }
        number -= drop.count;
    }
    return OreType::None;
}

void RockDrops::PickMinerals(int count, bool isFinal, std::vector<RockDrop>& picked) {
    int sum = 0;
    for (RockDrop& drop : pool) {
        if (drop.dropType != RockDropType::Mineral) continue;
        // Takes entries in pool order. Once the share is met this is 0, and if the pool runs
        // short, the drop is just smaller.
        const int taken = std::min(count - sum, drop.count);
        drop.count -= taken;
        sum += taken;
    }
    if (sum > 0) picked.push_back({RockDropType::Mineral, OreType::None, sum, isFinal});
}
