#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "uikit/Particles.h"
#include "uikit/PrintImageTextWithFixedImageComponents.h"

// What can be done with a picture on a screen, each in a frame of its own.
class TestPictures final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnFrame(float) override;

private:
    Ref<Label> number;
    Ref<Label> digits;
    Ref<PrintImageTextWithFixedImageComponents> slots;
    std::vector<Ref<Particles>> particles;
    Ref<Button> closeButton;
    Subscription close;
};
