/*
 * Shows one line for a while. Show sets text and order and starts Rise, which slides the line in,
 * waits, slides it out and switches it off. With the usual rest that takes 0.25 + 2 + 0.25 = 2.5
 * s.
 */
#include "uikit/SimpleToastMessage.h"

#include "engine/Animate.h"

static const Registered<SimpleToastMessage> registeredSimpleToastMessage;

static constexpr float slideTime = 0.25f;  // s

void SimpleToastMessage::Authored(Fields& field) {
    field("_canvas", _canvas, Required);
    field("_rtfSelf", _rtfSelf, Required);
    field("_tmpMessage", _tmpMessage, Required);
    field("_curve", _curve);
}

void SimpleToastMessage::Show(const std::string& message, std::function<void()> doneCallback,
                              std::optional<int> sortingOrder, float restTime) {
    if (message.empty()) return;
    // Read only once, before the first change; later the canvas may hold the order of a single
    // message.
    if (!usualOrder) usualOrder = _canvas->order;
    _canvas->order = sortingOrder ? sortingOrder : usualOrder;
    _tmpMessage->Show(message);
    Object().SetActive(true);
    rising.Stop();
    rising = Run(Rise(std::move(doneCallback), restTime));
}

Task<> SimpleToastMessage::Rise(std::function<void()> doneCallback, float restTime) {
    co_await Slide(0, 50, 0, 1);
    co_await Seconds(restTime);
    co_await Slide(50, 120, 1, 0);
    Object().SetActive(false);
    // Comes after the switching off, or a message shown by the callback would vanish at once.
    if (doneCallback) doneCallback();
}

Task<> SimpleToastMessage::Slide(float from, float to, float opacityFrom, float opacityTo) {
    const auto look = [=, this](float share) {
        // A curve that overshoots is cut off, and the end is exactly 1.
        const float way = share < 1 ? std::clamp(_curve.At(share), 0.0f, 1.0f) : 1;
        _rtfSelf->pos.y = from + (to - from) * way;
        _rtfSelf->opacity = opacityFrom + (opacityTo - opacityFrom) * share;
    };
    // Sets the start at once, so that the line isn't seen where the last one left it.
    look(0);
    co_await Animate(slideTime, Linear, Clock::Game, look);
}
