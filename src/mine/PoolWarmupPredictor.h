#pragma once
#include <map>
#include <set>
#include <string>

#include "data/names/MineType.h"
#include "services/IPoolWarmupPredictor.h"

class DesignData;
class UserCacheService;
struct MineLayoutDesignData;

// Counts how many objects of each template it takes to fill rooms, as they are now.
class RoomPoolRequirements {
public:
    RoomPoolRequirements(const DesignData& design, UserCacheService& user) : design(design), user(user) {}

    void Add(MineType mineType, const MineLayoutDesignData& mine, int roomIndex);
    PoolTargets Total() const;

private:
    void AddRock(int rockID, int currentHp);

    const DesignData& design;
    UserCacheService& user;
    std::map<std::string, int> pieces;  // of floors and walls
    PoolTargets others;
    std::set<std::string> rocksInPieces;  // whole rocks become these when they are hit
};

// While the title shows, fills the pools with what the player will see in the mines.
class PoolWarmupPredictor final : public IPoolWarmupPredictor {
public:
    PoolWarmupPredictor(const DesignData& design, UserCacheService& user) : design(design), user(user) {}

    PoolTargets CollectFocusWarmupRequirements() override;

private:
    const DesignData& design;
    UserCacheService& user;
};
