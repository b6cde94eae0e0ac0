#pragma once
#include "engine/ui/Board.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"

// A notice that pops up above a head: no ore, no room.
class NotiOnHead final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnDisable() override;

    void SetActive(bool active);  // nothing happens if it is so already
    void SetOn();                 // pops up, also if it is shown already
    void ForceOff();              // without a motion
    void ShowIcon(const std::string& name);

private:
    void SetOff();
    Task<> ScaleTo(float target);

    Ref<Image> icon;
    float scaleDuration = 0.15f;  // s
    float cameraDepthOffset = 0;  // m towards the camera
    bool isOn = false;
    Running motion;
};
