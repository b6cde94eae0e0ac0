/*
 * Drives the quest card from the state in its model. Each state that differs from the last raises
 * OnChanged, and RefreshView redraws texts, reward and bar. For a finished quest it starts
 * Complete, a task that fills the bar, shows the badge and claims through the model's callbacks. A
 * new state can arrive while that task runs, so both look at `completion` to settle who moves the
 * bar.
 */
#include "screens/GuideQuestUIPresenter.h"

#include <algorithm>
#include <cmath>

#include "engine/Animate.h"
#include "engine/Format.h"
#include "engine/ui/Motions.h"
#include "services/NeedSettings.h"

static const Registered<GuideQuestConfig> registeredGuideQuestConfig;
static const Registered<GuideQuestUIPresenter> registeredGuideQuestUIPresenter;

void GuideQuestUIModel::Refresh(const GuideQuestUIState& newState) {
    if (state == newState) return;
    state = newState;
    OnChanged.Raise();
}

void GuideQuestConfig::Authored(Fields& field) {
    field("progressDuration", progressDuration, AMoment);
    field("progressEase", progressEase);
    field("completeShowDuration", completeShowDuration, AMoment);
    field("completeShowEase", completeShowEase);
    field("completeHoldDuration", completeHoldDuration, AMoment);
    field("completeHideDuration", completeHideDuration, AMoment);
    field("completeHideEase", completeHideEase);
    field("nextCompleteDelay", nextCompleteDelay, AMoment);
    field("rewardCollectDurationScale", rewardCollectDurationScale);
}

void GuideQuestUIPresenter::Authored(Fields& field) {
    field("config", config, Required, AnAsset);
    field("GoldIcon", goldIcon, Required, AnIcon);
    field("SpecialOreIcon", specialOreIcon, Required, AnIcon);
    field("ContentRoot", contentRoot, Required);
    field("BtnContent", btnContent, Required);
    field("TextTitle", textTitle, Required);
    field("TextProgress", textProgress, Required);
    field("ProgressSlider", progressSlider, Required);
    field("ClaimableBadge", claimableBadge, Required);
    field("RewardGroup", rewardGroup, Required);
    field("ImgReward", imgReward, Required);
    field("TextReward", textReward, Required);
}

const GuideQuestConfig& GuideQuestUIPresenter::Config() const {
    return NeedSettings<GuideQuestConfig>(Service<ResourceService>(), config);
}

void GuideQuestUIPresenter::OnCreate() {
    press = btnContent->clicked.Subscribe([this] {
        // This subscription is made once and outlasts Close, so the model may be null here.
        if (model) model->Quests().RequestShortcut();
    });
}

void GuideQuestUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<GuideQuestUIModel>(std::move(newModel));
    if (!model) return;
    // Zero stands for no quest shown yet: the first one appears without the "New" motion, and its
    // bar is set at once.
    shownStep = 0;
    Object().SetActive(true);
    change = model->OnChanged.Subscribe([this] { RefreshView(); });
    RefreshView();
}

void GuideQuestUIPresenter::Close() {
    // RefreshView and Complete both read the model unchecked, so the subscription and the task are
    // ended before the model is let go.
    change.End();
    Object().SetActive(false);
    HideBadge();
    model.reset();
}

void GuideQuestUIPresenter::RefreshView() {
    const GuideQuestUIState& quest = model->State();
    contentRoot->SetActive(quest.step > 0);
    if (quest.step == 0) return HideBadge();
    // Going from step 2 to 3 plays "New" and makes the bar jump; a change within step 3 lets it
    // glide.
    const int before = std::exchange(shownStep, quest.step);
    const bool isNew = before != quest.step;
    if (isNew && before > 0) contentRoot->Need<Motions>().Play("New");

    textTitle->ShowKey(std::string(quest.titleKey));
    textProgress->Show(Format("{0:N0} / {1:N0}", {quest.current, quest.target}));
    ShowReward();
    // A running completion isn't started twice; its loop takes on the next finished quest by
    // itself.
    if (quest.playCompletion && !completion.IsRunning()) completion = Run(Complete());
    // Comes after the start above, so that the button is already off while the completion runs.
    btnContent->isInteractable = quest.hasShortcut && !quest.claimable && !completion.IsRunning();
    // A target of 0 gives an empty bar instead of a division by zero; 12 of 10 gives 1.2, which is
    // clamped to 1 below.
    const double share = quest.target > 0 ? static_cast<double>(quest.current) / static_cast<double>(quest.target) : 0;
    if (!quest.playCompletion) MoveBar(static_cast<float>(std::clamp(share, 0.0, 1.0)), isNew);
}

void GuideQuestUIPresenter::ShowReward() {
    const GuideQuestUIState& quest = model->State();
    // Only one kind of reward is shown, and gold wins: 50 gold with 3 ore shows 50 and the gold
    // icon.
    const int amount = quest.rewardGold > 0 ? quest.rewardGold : quest.rewardSpecialOre;
    rewardGroup->SetActive(amount > 0);
    imgReward->icon = quest.rewardGold > 0 ? goldIcon : specialOreIcon;
    textReward->Show(Format("{0:N0}", {amount}));
}

void GuideQuestUIPresenter::MoveBar(float share, bool immediately) {
    // An earlier fill must end first, or two tasks would write to the slider.
    bar.Stop();
    if (immediately)
        progressSlider->value = share;
    else if (std::abs(progressSlider->value - share) > 1e-6f)
        bar = Run(FillBar(share, Config().progressDuration));
}

Task<> GuideQuestUIPresenter::FillBar(float share, float duration) {
    // Starts from what the bar shows now, so a fill that was cut short goes on without a jump.
    // From 0.2 to 0.8, an eased value of 0.5 gives 0.5.
    const float start = progressSlider->value;
    co_await Animate(duration, Config().progressEase, Clock::Game,
                     [&](float passed) { progressSlider->value = start + (share - start) * passed; });
}

// The next quest may be done as soon as it comes; then it goes the same way.
Task<> GuideQuestUIPresenter::Complete() {
    const GuideQuestConfig& look = Config();
    bar.Stop();
    float fill = look.progressDuration;
    do {
        co_await FillBar(1, fill);
        claimableBadge->Need<Widget>().scale = 0;
        claimableBadge->SetActive(true);
        contentRoot->Need<Motions>().Play("Claim");
        model->Quests().ClaimReward();
        co_await ScaleBadge(1, look.completeShowDuration, look.completeShowEase);
        co_await Seconds(look.completeHoldDuration);
        model->Quests().CompleteClaim();
        // The next quest is done as well, so the full bar has to start again from empty.
        if (model->State().playCompletion) progressSlider->value = 0;
        co_await ScaleBadge(0, look.completeHideDuration, look.completeHideEase);
        claimableBadge->SetActive(false);
        // Any further round fills in this time instead of progressDuration.
        fill = look.nextCompleteDelay;
    } while (model->State().playCompletion);
    // The task is still running here. Its handle is cleared first, so that RefreshView doesn't
    // take the completion for unfinished and keep the button off.
    completion = {};
    if (model->State().step > 0) RefreshView();
}

Task<> GuideQuestUIPresenter::ScaleBadge(float scale, float duration, Ease ease) {
    auto& badge = claimableBadge->Need<Widget>();
    const float start = badge.scale;
    co_await Animate(duration, ease, Clock::Game, [&](float share) { badge.scale = start + (scale - start) * share; });
}

void GuideQuestUIPresenter::HideBadge() {
    // The task is stopped first, since it could otherwise show the badge again.
    completion.Stop();
    claimableBadge->SetActive(false);
}
