#pragma once
#include <vector>

#include "data/names/MineAttackShapeType.h"
#include "data/names/MineToolType.h"
#include "engine/Fields.h"
#include "engine/Vector2.h"

// A slice of a circle in front of the miner. An offset has x to his right and y ahead of him.
struct CircleAttackShape {
    float AttackAngle = 0;  // degrees, to each side
    float AttackRange = 0;  // m
    Vector2 Offset;

    void Authored(Fields& field);
};

// A strip in front of him.
struct RectAttackShape {
    float Width = 0;   // m, across
    float Height = 0;  // m, ahead
    Vector2 Offset;

    void Authored(Fields& field);
};

// What a tool hits. He starts to dig when something is in the detection area, too.
struct MineToolAttackSetting {
    MineToolType Type = MineToolType::None;
    MineAttackShapeType ShapeType = MineAttackShapeType::Circle;
    CircleAttackShape Circle;
    RectAttackShape Rect;
    float DetectAngle = 0;  // degrees, to each side, while he walks; standing, he notices everything around him
    float DetectRange = 0;  // m
    int MaxTargetCount = 0;
    float AttackCooltime = 0;  // s, a pause after each swing

    void Authored(Fields& field);
    bool IsRect() const { return ShapeType == MineAttackShapeType::Rect; }
    Vector2 Offset() const { return IsRect() ? Rect.Offset : Circle.Offset; }
};

// How the miner digs, and how ore comes to him and goes from him in a mine.
struct PlayerMiningConfig {
    void Authored(Fields& field);

    // Nothing can be hit with a tool that has no setting.
    const MineToolAttackSetting& GetAttackSetting(MineToolType type) const;

    std::vector<MineToolAttackSetting> mineToolAttackSettings;
    float hitStopDuration = 0.16f;  // s that he stands still when a hit lands

    float oreTakeMoveDuration = 0.4f;  // s, into the backpack
    float oreTakeJumpPower = 0.45f;    // m
    float oreTakeArcOvershoot = 1.5f;  // m that a star ore first flies away from him
    float oreTakeArcVertical = 0;      // m that it rises on the way
    float oreTakeScaleDelay = 0;       // s before it shrinks
    Ease oreTakeScaleEase = InSine;
    float oreTakeSpinMin = 0;  // degrees
    float oreTakeSpinMax = 360;
    Vector3 oreTakePunchScale;  // how much larger an ore is for a moment when it lands in the backpack

    float giveInterval = 0;         // s from the first ore into the cart to the second
    float giveMinInterval = 0.02f;  // s, once he is fast
    int giveAccelCount = 10;        // ores until then

    float dynamiteInstallCastTime = 3;            // s
    float dynamiteDetectRange = 3;                // m
    float dynamiteDetectAngle = 60;               // degrees, to each side
    float dynamiteInstallAttachDuration = 0.3f;   // s
    float dynamiteInstallAttachJumpPower = 0.5f;  // m
    float dynamiteCastCancelAngle = 45;           // degrees: pulled further aside, the stick ends it
};
