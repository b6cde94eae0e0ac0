#pragma once
#include <array>

#include "engine/Vector3.h"
#include "engine/graphics/Clip.h"
#include "goods/RockVisual.h"

// A rock in pieces, for those that somebody works on. With each phase a group of pieces breaks off, the ore in its
// middle spreads as it gets weaker, and in the end all of it flies apart.
class RockVisualDetail final : public RockVisual {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void ApplyState(RockPhase phase, float hpRatio) override;
    void Tick(float deltaTime) override;
    void OnHpChanged(float hpRatio) override;
    void OnDamageStage(RockPhase phase) override;
    void OnDestroyed(const SceneObject& attacker) override;
    void OnDestroyedImmediately() override;

private:
    struct Piece {
        std::string part;
        Vector3 rest;       // where it belongs in the rock
        Vector3 restTurn;   // degrees, there
        Vector3 direction;  // away from the middle of the ore; no longer than 1
        Vector3 shift;      // from there
        Vector3 turn;       // degrees
        Vector3 velocity;   // m/s
        Vector3 spin;       // degrees/s
    };
    struct Group {
        std::vector<std::string> parts;
        std::vector<Piece> pieces;
        float secondsLeft = -1;  // while it flies
        bool isGone = false;
    };
    void FindPieces(Group& group, Vector3 middle);
    void BreakOff(Group& group, float force, float upForce, float seconds);
    void Fly(Group& group, float deltaTime);
    void SetGone(Group& group, bool isGone);
    void Pose(const Piece& piece, float size);

    Group cores;
    std::array<Group, 3> parts;  // those that break off when the rock leaves a phase
    float breakTimer = -1;       // s until it is over; less than 0: it does not run
};
