#pragma once
#include "engine/Ease.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// One line at the bottom of the screen that rises into view, rests and goes. What the game itself has to say is a
// ToastMessageUIPresenter.
class SimpleToastMessage final : public Component {
public:
    void Authored(Fields& field) override;

    // Takes the place of what is there, whose callback is then never called. An empty text does nothing.
    void Show(const std::string& message, std::function<void()> doneCallback = {}, std::optional<int> sortingOrder = {},
              float restTime = 2);  // s

private:
    Task<> Rise(std::function<void()> doneCallback, float restTime);
    Task<> Slide(float from, float to, float opacityFrom, float opacityTo);

    Ref<Widget> _canvas, _rtfSelf;
    Ref<Label> _tmpMessage;
    Curve _curve = OutQuad;
    std::optional<int> usualOrder;
    Running rising;
};
