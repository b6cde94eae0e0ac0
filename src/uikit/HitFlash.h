#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"

// Reddens a picture for a moment, as if something had hit it.
class HitFlash final : public Component {
public:
    void Authored(Fields& field) override;
    void OnDisable() override;

    void Flash();

private:
    Task<> Redden();
    void Show(float redness);

    float flashDuration = 0.25f;  // s, there and again back
    float scalePunch = 1.15f;
    float scaleReturnSpeed = 8;  // share of the way back in a second
    Running flash;
};
