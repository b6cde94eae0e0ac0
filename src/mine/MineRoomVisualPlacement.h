#pragma once
#include <string>

#include "engine/EnumNames.h"
#include "engine/Vector3.h"

class SceneObject;

// The pieces that floors and walls of mines consist of.
NAMED_ENUM(MineRoomVisualKind, CaveTile = 0, CaveWallFirstWithoutGate = 1, CaveWallFirstWithGate = 2,
           CaveWall2GridsFront = 3, CaveWall3Grids = 4, CaveWall2GridsBack = 5, CaveWallBetweenRoom = 6,
           CaveWallLast = 7);

// The template of such a piece.
const std::string& GetResourceKey(MineRoomVisualKind kind);

// Some pieces come in variants.
struct MineRoomVisualState {
    int WallIndex = 0;  // one of three walls, in turn
    bool IsOnFence = false;
    bool LightOn = false;
};

// One piece of a room: which, and where in the room.
struct MineRoomVisualPlacement {
    MineRoomVisualKind Kind{};
    Vector3 LocalPosition;
    float Yaw = 0;  // degrees
    Vector3 LocalScale = {1, 1, 1};
    MineRoomVisualState State = {};

    // Puts a piece of this kind there.
    void Apply(SceneObject& piece) const;
};
