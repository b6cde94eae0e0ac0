/*
 * Opens and closes the joystick and hands its input on. Tick lets the view follow once a frame;
 * direction, release and rebasing go straight to the view, and the presenter keeps no state.
 */
#pragma once
#include "screens/JoystickUIView.h"
#include "services/UIPresenterBase.h"

struct JoystickUIModel final : UIModelBase {
    UIType Type() const override { return UIType::JoystickUI; }
};

// Steers the miner; see JoystickUIView.
class JoystickUIPresenter final : public UIPresenterBase {
public:
    UIType Type() const override { return UIType::JoystickUI; }
    void Open(std::shared_ptr<UIModelBase>) override { Object().SetActive(true); }
    void Close() override { Object().SetActive(false); }
    void Tick(float) override { View().Follow(); }

    Vector2 GetInputDirection() const { return View().GetInputDirection(); }
    void ReleaseInput() { View().ReleaseInput(); }
    void RebaseTouchOrigin() { View().RebaseTouchOrigin(); }

private:
    // Looked up on the presenter's own object, so both components must sit there.
    JoystickUIView& View() const { return Object().Need<JoystickUIView>(); }
};
