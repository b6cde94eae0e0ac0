#pragma once
#include "engine/SceneObject.h"
#include "services/UIPresenterBase.h"

struct GuideJoystickUIModel final : UIModelBase {
    UIType Type() const override { return UIType::GuideJoystickUI; }
};

// Shows a new player how to steer. All of it is authored motion.
class GuideJoystickUIPresenter final : public UIPresenterBase {
public:
    UIType Type() const override { return UIType::GuideJoystickUI; }
    void Open(std::shared_ptr<UIModelBase>) override { Object().SetActive(true); }
    void Close() override { Object().SetActive(false); }
};
