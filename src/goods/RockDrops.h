#pragma once
#include <array>
#include <span>
#include <vector>

#include "data/names/OreType.h"
#include "data/names/RockDropType.h"
#include "goods/RockStatus.h"

class Random;
struct RockDropData;
struct UserPersistedRockDropEntry;

// Some ore of one kind, or some minerals.
struct RockDrop {
    RockDropType dropType = RockDropType::None;
    OreType oreType = OreType::None;
    int count = 0;
    bool isFinalDrop = false;  // the rock died of the hit that broke it out

    bool operator==(const RockDrop&) const = default;
};

// What is in a rock. Each phase that the rock leaves behind gives a third of it.
class RockDrops {
public:
    void Fill(std::span<const RockDropData> rows, Random& random);

    // As it was saved: what is left is for the phases that the rock has not left.
    void Restore(std::span<const UserPersistedRockDropEntry> entries, RockPhase phase);

    // What a hit breaks out.
    std::vector<RockDrop> Collect(const RockDamageResult& result, Random& random);

    const std::vector<RockDrop>& Remaining() const { return pool; }

private:
    using Shares = std::array<int, 3>;  // by phase

    int Count(RockDropType dropType) const;
    void PickOres(int count, bool isFinal, Random& random, std::vector<RockDrop>& picked);
    void PickMinerals(int count, bool isFinal, std::vector<RockDrop>& picked);
    OreType PickOre(Random& random);

    std::vector<RockDrop> pool;
    Shares oreShares{};
    Shares mineralShares{};
};
