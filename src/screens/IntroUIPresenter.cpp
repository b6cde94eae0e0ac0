#include "engine/SceneObject.h"
#include "services/UIPresenterBase.h"

// The game's name alone. Only the workshop shows it.
class IntroUIPresenter final : public UIPresenterBase {
public:
    UIType Type() const override { return UIType::IntroUI; }
    void Open(std::shared_ptr<UIModelBase>) override { Object().SetActive(true); }
    void Close() override { Object().SetActive(false); }
};

static const Registered<IntroUIPresenter> registeredIntroUIPresenter;
