#pragma once
#include "data/names/MineAttackShapeType.h"
#include "engine/Vector2.h"
#include "engine/Vector3.h"

// What the miner notices around him at this moment, and what his tool reaches. All of it lies in the plan.
struct MineAttackAreaInfo {
    Vector3 Origin;   // from where he looks
    Vector3 Forward;  // where to
    MineAttackShapeType ShapeType{};
    float AttackAngle = 0;   // degrees to each side; these two for a slice of a circle
    float AttackRange = 0;   // m
    float AttackWidth = 0;   // m across; these two for a strip
    float AttackHeight = 0;  // m ahead
    float DetectAngle = 0;   // degrees to each side, while he walks
    float DetectRange = 0;   // m
    Vector2 Offset;          // of what the tool reaches: to his right, and ahead

    Vector3 Right() const { return Cross({0, 1, 0}, Forward); }
    Vector3 Centre() const { return Origin + Right() * Offset.x + Forward * Offset.y; }
    bool IsReached(Vector3 place) const;
};
