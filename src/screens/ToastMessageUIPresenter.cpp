/*
 * Shows a toast that unfolds, waits, folds up again and then asks the UIService to close it. Open
 * puts the text in place and starts Show as the one running sequence; a new toast stops that
 * sequence and starts over. Restore undoes whatever a stopped animation left behind, so Open and
 * Close both call it after stopping.
 */
#include "screens/ToastMessageUIPresenter.h"

#include "engine/Animate.h"
#include "engine/Fields.h"
#include "services/UIService.h"

static const Registered<ToastMessageUIView> registeredToastMessageUIView;
static const Registered<ToastMessageUIPresenter> registeredToastMessageUIPresenter;

static constexpr float openDuration = 0.15f;  // s
static constexpr float displayDuration = 2;
static constexpr float closeDuration = 0.25f;
static constexpr float fadeUpOutStartAt = 0.5f;
static constexpr float fadeUpOutDuration = 0.25f;
static constexpr float fadeUpOutDistance = 30;

void ToastMessageUIView::Authored(Fields& field) { field("textMessage", textMessage, Required); }

void ToastMessageUIPresenter::Authored(Fields& field) { field("_target", target, Required); }

// Restore moves the target back to this place, so it has to be read before an animation first
// shifts the target.
void ToastMessageUIPresenter::OnCreate() { originPos = target->pos; }

void ToastMessageUIPresenter::Open(std::shared_ptr<UIModelBase> model) {
    const auto* toast = dynamic_cast<const ToastMessageUIModel*>(model.get());
    // A model of another type, or none, leaves a toast that is already showing as it is, since
    // nothing has been stopped yet.
    if (!toast) return;
    sequence.Stop();
    Object().SetActive(true);
    Object().Need<ToastMessageUIView>().textMessage->ShowKey(toast->message, toast->args);
    Restore();
    sequence = Run(Show(toast->animationType));
}

void ToastMessageUIPresenter::Close() {
    sequence.Stop();
    Restore();
    Object().SetActive(false);
}

void ToastMessageUIPresenter::Restore() {
    target->stretch = {1, 1};
    target->pos = originPos;
    target->opacity = 1;
}

Task<> ToastMessageUIPresenter::Show(ToastMessageAnimationType animation) {
    target->stretch.y = 0;
    co_await Animate(openDuration, OutBack, Clock::Real, [this](float share) { target->stretch.y = share; });
    if (animation == ToastMessageAnimationType::Default) {
        co_await Seconds(displayDuration, Clock::Real);
        co_await Shrink(closeDuration);
    } else {
        // The wait counts from the start of the opening: 0.5 - 0.15 leaves 0.35 s, and with the
        // fade of 0.25 s the toast lasts about 0.75 s. The default one takes 0.15 + 2 + 0.25 = 2.4
        // s.
        co_await Seconds(fadeUpOutStartAt - openDuration, Clock::Real);
        co_await All(Shrink(fadeUpOutDuration), Animate(fadeUpOutDuration, OutQuad, Clock::Real, [this](float share) {
                         target->pos = originPos + Vector2{0, fadeUpOutDistance * share};
                         target->opacity = 1 - share;
                     }));
    }
    // Nothing may follow this: Close stops the sequence, which is this very task.
    Service<UIService>().Close(UIType::ToastMessageUI);
}

Task<> ToastMessageUIPresenter::Shrink(float duration) {
    co_await Animate(duration, InBack, Clock::Real, [this](float share) { target->stretch.y = 1 - share; });
}
