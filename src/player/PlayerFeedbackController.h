#pragma once
#include <string_view>

#include "engine/Tasks.h"
#include "engine/ui/CodeTexts.h"
#include "player/PlayerFeedbackView.h"

// Tells the player above the miner's head what is the matter with him: why something doesn't work, that his hands are
// full, how far the dynamite is, how much experience he has gained.
class PlayerFeedbackController {
public:
    explicit PlayerFeedbackController(PlayerFeedbackView& view)
        : view(view), expTextPlace(view.textExp->Object().Need<Widget>().pos) {}

    // The bubble that says why something is blocked. The text may be one of another thing that is in his way.
    void SetBlockBubble(bool show, std::string_view textKey = "UI_TEXT_EMPTY_HAND_DESC"_text,
                        const std::vector<TextValue>& args = {});
    void ShowShouldCompleteBubble();  // for a moment: finish this first
    void SetCarryFullNoti(bool show);
    void RiseAbove(float pile) { view.RiseAbove(pile); }  // all that he says

    void ShowDynamiteCast();
    void SetDynamiteCastProgress(float ratio);
    void HideDynamiteCast();

    void PlayExpFeedback(int gain);

private:
    static Task<> HideBubble(PlayerFeedbackView& view);
    static Task<> RiseAndFade(SceneObject& text, float distance, float duration, Ease ease);
    static Task<> Fade(SceneObject& ring, float opacity, float duration);

    PlayerFeedbackView& view;
    Vector2 expTextPlace;
    bool showBlockBubble = false;
    bool showCarryFullNoti = false;
    Running bubbleTimer;
    Running expText;
    Running ringFade;
};
