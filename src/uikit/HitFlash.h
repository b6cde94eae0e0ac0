#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"

// Colours a picture for a moment, as if something had hit it.
class HitFlash final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnDisable() override;

    void Flash();

private:
    Task<> Redden();
    Task<> Jump();

    Ref<Image> targetImage;       // that is coloured; left out, the one beside this
    Ref<Widget> targetTransform;  // that jumps; left out, that of the picture
    std::string hitColor = "#FF0000";
    float flashDuration = 0.25f;  // s, there and again back
    float scalePunch = 1.15f;
    float scaleReturnSpeed = 8;  // share of the way back in a second
    std::string originalColor;
    Running flash, jump;
};
