#include "player/PlayerFeedbackView.h"

#include "engine/ui/Board.h"

static const Registered<PlayerFeedbackView> registeredPlayerFeedbackView;

void PlayerCastProgressView::Authored(Fields& field) {
    field("canvasGroup", canvasGroup, Required);
    field("progressFill", progressFill, Required);
    field("fadeInDuration", fadeInDuration, AMoment);
    field("fadeOutDuration", fadeOutDuration, AMoment);
}

void PlayerFeedbackView::ShowBubble(bool isShown) {
    speechBubble->SetActive(isShown);
    Object().FindInParents<Board>()->worth = isShown ? BoardWorth::Speech : BoardWorth::Least;
}

void PlayerFeedbackView::Authored(Fields& field) {
    field("speechBubble", speechBubble, Required);
    field("textBubble", textBubble, Required);
    field("maxNotiRoot", maxNotiRoot, Required);
    field("textExp", textExp, Required);
    field("expTextStartOffset", expTextStartOffset);
    field("expTextMoveDistance", expTextMoveDistance);
    field("expTextDuration", expTextDuration, AMoment);
    field("expTextEase", expTextEase);
    field("dynamiteCastView", dynamiteCastView, Required);
}
