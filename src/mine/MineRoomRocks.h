#pragma once
#include "engine/Task.h"
#include "goods/Rock.h"
#include "mine/MineRoomThings.h"

class FrameBudget;
class MineRoom;

// The rocks of a room. With every blow, what is left of one is saved, and what falls out of it becomes the room's.
class MineRoomRocks : public MineRoomThings<Rock> {
public:
    explicit MineRoomRocks(MineRoom& room) : room(room) {}

    Task<> Load(FrameBudget& budget);
    void Unload() { ReleaseAll(); }
    void Tick(float deltaTime);

    void BreakAll();
    SceneObject* TryGetNearestMineable(Vector3 origin) const;

private:
    void OnDamaged(int index, Rock& rock, int currentHp, const std::vector<RockDrop>& pickedDrops, Vector3 spawnCenter,
                   RockDestructionCause cause);
    void PayFor(const Rock& rock) const;
    void ReportProgress();
    Vector3 CreateDropImpulse(Vector3 spawnCenter, bool isFinalDrop) const;

    MineRoom& room;
    int standingWhenLoaded = 0;
};
