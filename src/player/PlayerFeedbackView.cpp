/*
 * Gives the controller its widgets and timings, which Authored binds by name, and handles what
 * concerns the whole board above the miner: its worth and its height. Both need a Board among the
 * parents of this object.
 */
#include "player/PlayerFeedbackView.h"

#include <algorithm>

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
    // The board counts as speech only while the bubble is up.
    Object().FindInParents<Board>()->worth = isShown ? BoardWorth::Speech : BoardWorth::Least;
}

void PlayerFeedbackView::RiseAbove(float pile) {
    constexpr float hidden = 0.5f;   // m of a pile that don't reach it yet
    constexpr float highest = 2.5f;  // m that it rises; further up is what the guide says
    SceneObject& board = Object().FindInParents<Board>()->Object();
    // Kept from the first call on, so that later heights are measured from the same place and
    // don't add up. A pile of 1.7 m lifts the board by 1.2, one of 0.3 not at all, one of 4 by
    // 2.5.
    if (!lowestPlace) lowestPlace = board.Position();
    board.SetPosition(*lowestPlace + Vector3{0, std::clamp(pile - hidden, 0.0f, highest), 0});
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
