/*
 * Switches and animates the notices over the miner's head, using the widgets and timings that the
 * view holds. Two flags keep the last state asked for, so a repeated request doesn't switch a
 * notice again. What takes time runs as a task on the view's scene, in real time, and its handle
 * is stopped before the next one starts, so that two tasks don't write to one widget.
 */
#include "player/PlayerFeedbackController.h"

#include <algorithm>

#include "engine/Animate.h"
#include "engine/Scene.h"
#include "engine/ui/CodeTexts.h"
#include "uikit/PrintText.h"

// The text is set on every call that shows the bubble, even if it is already up, so the reason can
// change while it stays.
void PlayerFeedbackController::SetBlockBubble(bool show, std::string_view textKey, const std::vector<TextValue>& args) {
    if (show != showBlockBubble) {
        showBlockBubble = show;
        view.ShowBubble(show);
    }
    if (show) view.textBubble->ShowKey(std::string(textKey), args);
}

// It takes the bubble for itself, whatever else it was for.
void PlayerFeedbackController::ShowShouldCompleteBubble() {
    // An earlier countdown would hide the new message before its 2.5 s are over.
    bubbleTimer.Stop();
    view.ShowBubble(true);
    view.textBubble->ShowKey("UI_TEXT_SHOUD_COMPLETE_DESC"_text);
    bubbleTimer = view.Object().scene.Run(HideBubble(view));
}

Task<> PlayerFeedbackController::HideBubble(PlayerFeedbackView& view) {
    co_await Seconds(2.5f, Clock::Real);
    view.ShowBubble(false);
}

void PlayerFeedbackController::SetCarryFullNoti(bool show) {
    if (show == showCarryFullNoti) return;
    showCarryFullNoti = show;
    view.maxNotiRoot->SetActive(show);
}

void PlayerFeedbackController::ShowDynamiteCast() {
    const PlayerCastProgressView& ring = view.dynamiteCastView;
    SetDynamiteCastProgress(0);
    ring.canvasGroup->Object().SetActive(true);
    // A fade-out still under way would go on lowering the opacity and switch the ring off at its
    // end.
    ringFade.Stop();
    ringFade = view.Object().scene.Run(Fade(ring.canvasGroup->Object(), 1, ring.fadeInDuration));
}

void PlayerFeedbackController::SetDynamiteCastProgress(float ratio) {
    view.dynamiteCastView.progressFill->share = std::clamp(ratio, 0.0f, 1.0f);
}

void PlayerFeedbackController::HideDynamiteCast() {
    const PlayerCastProgressView& ring = view.dynamiteCastView;
    ringFade.Stop();
    if (!ring.canvasGroup->Object().IsActive()) return;
    ringFade = view.Object().scene.Run(Fade(ring.canvasGroup->Object(), 0, ring.fadeOutDuration));
}

Task<> PlayerFeedbackController::Fade(SceneObject& ring, float opacity, float duration) {
    auto& group = ring.Need<Widget>();
    const float start = group.opacity;
    co_await Animate(duration, Linear, Clock::Real,
                     [&](float share) { group.opacity = start + (opacity - start) * share; });
    ring.SetActive(opacity > 0);
}

void PlayerFeedbackController::PlayExpFeedback(int gain) {
    SceneObject& text = view.textExp->Object();
    view.textExp->Show(PrintText(gain, NeedSign) + "xp");
    expText.Stop();
    // Counted from the place kept at construction; from where an interrupted text had got to,
    // quick gains would climb ever higher.
    text.Need<Widget>().pos = expTextPlace + view.expTextStartOffset;
    expText =
        view.Object().scene.Run(RiseAndFade(text, view.expTextMoveDistance, view.expTextDuration, view.expTextEase));
}

Task<> PlayerFeedbackController::RiseAndFade(SceneObject& text, float distance, float duration, Ease ease) {
    auto& widget = text.Need<Widget>();
    const Vector2 start = widget.pos;
    text.SetActive(true);
    // Linear, because height and opacity each bend the same share with an ease of their own.
    co_await Animate(duration, Linear, Clock::Real, [&](float share) {
        widget.pos = start + Vector2{0, distance * ease(share)};
        widget.opacity = 1 - OutQuad(share);
    });
    text.SetActive(false);
}
