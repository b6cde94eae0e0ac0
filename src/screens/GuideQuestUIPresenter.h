#pragma once
#include <functional>

#include "engine/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "guide/IGuideQuestUIModelUpStream.h"

// What the card asks of the quests.
struct GuideQuestUIModelDependencies {
    std::function<void()> RequestShortcut;
    std::function<void()> ClaimReward;
    std::function<void()> CompleteClaim;
};

class GuideQuestUIModel final : public UIModelBase, public IGuideQuestUIModelUpStream {
public:
    explicit GuideQuestUIModel(GuideQuestUIModelDependencies dependencies) : quests(std::move(dependencies)) {}
    UIType Type() const override { return UIType::GuideQuestUI; }
    void Refresh(const GuideQuestUIState& newState) override;

    const GuideQuestUIModelDependencies& Quests() const { return quests; }
    const GuideQuestUIState& State() const { return state; }
    Event<> OnChanged;

private:
    GuideQuestUIModelDependencies quests;
    GuideQuestUIState state;
};

// "Data/GuideQuestConfig.asset": how the card moves. Times are in seconds.
struct GuideQuestConfig {
    void Authored(Fields& field);

    float progressDuration = 0.4f;  // the bar, to a new value
    Ease progressEase = OutCubic;
    float completeShowDuration = 0.3f;  // the badge comes,
    Ease completeShowEase = OutBack;
    float completeHoldDuration = 0.5f;  // stays
    float completeHideDuration = 0.2f;  // and goes
    Ease completeHideEase = InBack;
    float nextCompleteDelay = 0.3f;            // the bar, if the next quest is done already
    float rewardCollectDurationScale = 0.85f;  // of the icons that fly away
};

// The card in the HUD with the quest that the player is working on. A press on it shows him the way. When the quest is
// done, it fills, a badge covers the reward, which flies to its counters, and the next quest slides in.
class GuideQuestUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    UIType Type() const override { return UIType::GuideQuestUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

    // Where the icons of a reward begin to fly, and how fast.
    Widget& RewardAnchor() const { return rewardGroup->Need<Widget>(); }
    float RewardCollectDurationScale() const { return Config().rewardCollectDurationScale; }

private:
    const GuideQuestConfig& Config() const;
    void RefreshView();
    void ShowReward();
    void MoveBar(float share, bool immediately);
    Task<> FillBar(float share, float duration);
    Task<> Complete();
    Task<> ScaleBadge(float scale, float duration, Ease ease);
    void HideBadge();

    std::string config;
    std::string goldIcon;
    std::string specialOreIcon;
    Ref<SceneObject> contentRoot;
    Ref<Button> btnContent;
    Ref<Label> textTitle;
    Ref<Label> textProgress;
    Ref<Slider> progressSlider;
    Ref<SceneObject> claimableBadge;
    Ref<SceneObject> rewardGroup;
    Ref<Image> imgReward;
    Ref<Label> textReward;

    std::shared_ptr<GuideQuestUIModel> model;  // while open
    Subscription press;
    Subscription change;
    int shownStep = 0;
    Running bar;
    Running completion;
};
