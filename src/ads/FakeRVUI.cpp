/*
 * Plays a simulated film on the screen by counting real seconds and redrawing each frame until
 * there is a result. Create builds the overlay and starts it through Begin; the buttons,
 * ForceResult or the end of the time then lead to Complete, which keeps the first result and stops
 * the count. The overlay doesn't close itself: its owner polls Result and calls CloseImmediate.
 */
#include "ads/FakeRVUI.h"

#include <cmath>

#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "services/NoticeTexts.h"

static const Registered<FakeRVUI> registeredFakeRVUI;

void FakeRVUI::Authored(Fields& field) {
    field("Canvas", Canvas, Required);
    field("placement", placement, Required);
    field("TimerLabel", TimerLabel, Required);
    field("StatusLabel", StatusLabel, Required);
    field("ActionLabel", ActionLabel, Required);
    field("ProgressFillRect", ProgressFillRect, Required);
    field("ActionButton", ActionButton, Required);
    field("ForceCompleteButton", ForceCompleteButton, Required);
    field("ForceSkipButton", ForceSkipButton, Required);
    field("ForceFailButton", ForceFailButton, Required);
}

FakeRVUI& FakeRVUI::Create(Scene& scene, const FakeRVOptions& options, const std::string& placementId) {
    SceneObject& object = scene.services.Get<ScreenTemplates>().Create("FakeRVUI", scene.services.Get<Ui>().Root());
    auto& overlay = object.Need<FakeRVUI>();
    overlay.Begin(options, placementId);
    return overlay;
}

void FakeRVUI::Begin(const FakeRVOptions& newOptions, const std::string& placementId) {
    // A copy, so changes to the owner's options don't touch a film that already plays.
    options = newOptions;
    isPlaying = true;
    placement->Show(placementId);
    // This switches the parent, so the other two buttons vanish with it only if they sit below it
    // too.
    ForceCompleteButton->Object().Parent()->SetActive(options.showScenarioButtons);
    presses.push_back(ActionButton->clicked.Subscribe([this] {
        // With the default times a press at 3 s does nothing, at 8 s it ends as Skipped, and from
        // 15 s on as Completed.
        if (CanBeSkipped()) Complete(isRewardSecured ? EFakeRVShowResult::Completed : EFakeRVShowResult::Skipped);
    }));
    for (const auto& [button, end] : {std::pair(ForceCompleteButton, EFakeRVShowResult::Completed),
                                      std::pair(ForceSkipButton, EFakeRVShowResult::Skipped),
                                      std::pair(ForceFailButton, EFakeRVShowResult::ShowFailed)})
        presses.push_back(button->clicked.Subscribe([this, end = end] { ForceResult(end); }));
    Redraw();
}

void FakeRVUI::ForceResult(EFakeRVShowResult forced) {
    // A result that is there already stands, and the reward flag has to keep matching it.
    if (result) return;
    isRewardSecured = forced == EFakeRVShowResult::Completed;
    Complete(forced);
}

void FakeRVUI::OnFrame(float) {
    if (!isPlaying) return;
    // The film itself sets the game's speed to 0, so game time would never move it on.
    elapsed += Time().realSeconds;
    Redraw();
    // Without autoCloseAtEnd the film stays open after its time until somebody presses a button.
    if (options.autoCloseAtEnd && elapsed >= options.adDurationSeconds) Complete(EFakeRVShowResult::Completed);
}

void FakeRVUI::Redraw() {
    const auto& texts = Service<NoticeTexts>();
    const auto say = [&](const char* key, std::vector<TextValue> values = {}) { return texts.Say(key, "en", values); };
    // Rounded up, so 4.2 s left shows 5, and 0 appears only when the time is over. Below zero it
    // stays 0, since the film may remain open longer.
    const auto whole = [](float seconds) { return static_cast<int>(std::ceil(std::max(0.0f, seconds))); };
    // Comes before the labels, which depend on it. Once set, time doesn't take it back.
    isRewardSecured |= elapsed >= options.rewardAtSeconds;
    ProgressFillRect->share = std::min(1.0f, elapsed / options.adDurationSeconds);
    TimerLabel->Show(std::to_string(whole(options.adDurationSeconds - elapsed)));
    const float untilSkip = options.skipAvailableAtSeconds - elapsed;
    ActionLabel->Show(untilSkip > 0     ? std::to_string(whole(untilSkip))
                      : isRewardSecured ? say("FILM_GET_REWARD")
                                        : say("FILM_SKIP"));
    StatusLabel->Show(isRewardSecured ? say("FILM_REWARD_SECURED")
                                      : say("FILM_REWARD_AT", {whole(options.rewardAtSeconds)}));
}
