#pragma once
#include "engine/Animate.h"
#include "engine/Fields.h"

class Visual;

// What one sees of a blow on a rock or a barrel: it leans away, is squeezed and flashes. Times are in seconds, lengths
// in metres.
struct HitReaction {
    void Authored(Fields& field);

    // It is pushed that way in the world. It belongs where its parent is, and wherever this ends, it stands there
    // again.
    Task<> Play(Ref<Visual> visual, Vector3 way, float knockbackFactor = 1, float squashFactor = 1) const;

    std::vector<float> hitEmissionColor{0.8392f, 0.8392f, 0.8392f, 0.2f};  // red, green, blue, and how much of it
    float hitEmissionIntensity = 2;
    float hitEmissionDuration = 0.08f;  // and as long again until it is dark

    float knockbackDistance = 0.2f;
    float knockbackDuration = 0.08f;
    Ease knockbackEase = OutQuad;
    float returnDuration = 0.12f;
    Ease returnEase = InOutQuad;
    Vector3 squashScale{1.2f, 0.8f, 1.2f};
    float squashDuration = 0.08f;
    Ease squashEase = OutQuad;
    Vector3 stretchScale{0.9f, 1.1f, 0.9f};
    float stretchDuration = 0.12f;
    Ease stretchEase = InOutQuad;

private:
    Task<> Lean(Ref<SceneObject> body, Vector3 way, float factor) const;
    Task<> Squeeze(Ref<SceneObject> body, float factor) const;
    Task<> Flash(Ref<Visual> visual) const;
};
