/*
 * Throws the pieces of one phase outwards, shrinks them to nothing and puts them back. OnCreate
 * records where each piece stands, which must happen before any of them moves, because the reset
 * before each play and on disabling returns them to that record.
 */
#include "goods/RockBreakEffect.h"

#include "engine/Animate.h"
#include "engine/Random.h"
#include "engine/physics/Body.h"

static const Registered<RockBreakEffect> registeredRockBreakEffect;

void RockBreakEffect::Authored(Fields& field) {
    field("breakAblePhases", breakAblePhases, Required);
    field("explosionForce", explosionForce);
    field("upwardVelocity", upwardVelocity);
    field("angularVelocity", angularVelocity);
    field("lifeTime", lifeTime, AMoment);
}

void RockBreakEffect::OnCreate() {
    for (Body* body : Object().FindInChildren<Body>()) {
        const SceneObject& piece = body->Object();
        pieces.push_back({body, piece.Position(), piece.Rotation(), piece.Scale()});
    }
    // Hides all sets, so that none is seen before Play picks one.
    ResetBreakAblePhases();
}

void RockBreakEffect::ResetBreakAblePhases() {
    for (const auto& phase : breakAblePhases) phase->SetActive(false);
    for (const Piece& piece : pieces) {
        piece.body->velocity = piece.body->spin = {};
        piece.body->Object().SetPosition(piece.place);
        piece.body->Object().SetRotation(piece.rotation);
        piece.body->Object().SetScale(piece.scale);
    }
}

void RockBreakEffect::Play(int phase) {
    // With three sets, 0 to 2 are played; -1 or 3 changes nothing.
    if (phase < 0 || phase >= std::ssize(breakAblePhases)) return;
    ResetBreakAblePhases();
    breakAblePhases[phase]->SetActive(true);
    auto& random = Service<Random>();
    for (const Piece& piece : pieces) {
        // The list holds the pieces of all phases, and only those in the set just switched on
        // should fly.
        if (!piece.body->Object().IsActive()) continue;
        const Vector2 way = random.InDisc();
        // Normalizing gives every piece the same sideways speed wherever its point fell in the
        // disc: a force of 60 makes 60 * 0.02 = 1.2 m/s.
        const Vector3 away = Normalized({way.x, 0, way.y}) * (explosionForce * 0.02f);
        piece.body->velocity = away + Vector3{0, upwardVelocity, 0};
        piece.body->spin = random.Direction() * angularVelocity;
    }
    Run(Shrink());
}

// Nothing here fades.
Task<> RockBreakEffect::Shrink() {
    constexpr float seconds = 0.2f;
    // The shrinking is part of the lifetime: of 0.8 s, the pieces keep their size for 0.6 s and
    // shrink in the last 0.2 s.
    co_await Seconds(lifeTime - seconds);
    co_await Animate(seconds, InQuad, Clock::Game, [this](float share) {
        // Taken from the recorded scale, because a factor on the current one would pile up from
        // frame to frame.
        for (const Piece& piece : pieces) piece.body->Object().SetScale(piece.scale * (1 - share));
    });
}
