#pragma once
#include "engine/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// A ring that fills while the miner sets dynamite.
struct PlayerCastProgressView {
    void Authored(Fields& field);

    Ref<Widget> canvasGroup;
    Ref<Image> progressFill;
    float fadeInDuration = 0;   // s
    float fadeOutDuration = 0;  // s
};

// Everything that hangs over the miner's head and speaks of him: see PlayerFeedbackController.
class PlayerFeedbackView final : public Component {
public:
    void Authored(Fields& field) override;

    void ShowBubble(bool isShown);  // as long as he speaks, nothing may lie on it
    void RiseAbove(float pile);     // m that lie on his arms

    Ref<SceneObject> speechBubble;
    Ref<Label> textBubble;
    Ref<SceneObject> maxNotiRoot;  // his hands are full
    Ref<Label> textExp;            // "+5xp"
    Vector2 expTextStartOffset;
    float expTextMoveDistance = 40;  // units
    float expTextDuration = 0.45f;   // s
    Ease expTextEase = OutCubic;     // of its rise
    PlayerCastProgressView dynamiteCastView;

private:
    std::optional<Vector3> lowestPlace;  // of the board
};
