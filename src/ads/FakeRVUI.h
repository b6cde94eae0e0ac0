#pragma once
#include "ads/FakeRVOptions.h"
#include "engine/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// What the player sees of a simulated film: a countdown over the whole screen, and a button that first counts, then
// lets him skip the rest, and at the end gives the reward. Developers can choose the end at once.
class FakeRVUI final : public Component {
public:
    void Authored(Fields& field) override;
    void OnFrame(float) override;

    static FakeRVUI& Create(Scene& scene, const FakeRVOptions& options, const std::string& placementId);

    std::optional<EFakeRVShowResult> Result() const { return result; }  // nothing as long as it plays
    void ForceResult(EFakeRVShowResult forced);
    void CloseImmediate() { Object().Destroy(); }

    float ElapsedSeconds() const { return elapsed; }
    bool RewardSecured() const { return isRewardSecured; }
    bool CanBeSkipped() const { return elapsed >= options.skipAvailableAtSeconds; }

    Ref<Button> ActionButton;

private:
    void Begin(const FakeRVOptions& newOptions, const std::string& placementId);
    void Redraw();
    void Complete(EFakeRVShowResult newResult) {
        if (!result) result = newResult;
        isPlaying = false;
    }

    Ref<Widget> Canvas;
    Ref<Label> placement, TimerLabel, StatusLabel, ActionLabel;
    Ref<Image> ProgressFillRect;
    Ref<Button> ForceCompleteButton, ForceSkipButton, ForceFailButton;

    FakeRVOptions options;
    float elapsed = 0;
    bool isPlaying = false;
    bool isRewardSecured = false;
    std::optional<EFakeRVShowResult> result;
    std::vector<Subscription> presses;
};
