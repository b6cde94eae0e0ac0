/*
 * Animates the level and experience display of the HUD. `ApplyLevelImmediate` sets a starting
 * point without animation, and `PlayExpGain` then adds shares to it. `queuedLevel` and `queuedExp`
 * run ahead to what has been accepted, while `displayedLevel` and the bar follow. If a share
 * crosses levels, these wait in `levelUps` and one `ShowLevelUps` coroutine works through them;
 * otherwise `MoveTo` fills the bar directly.
 */
#include "screens/ExpGauge.h"

#include <algorithm>
#include <cmath>

#include "data/tables/LevelData.h"
#include "engine/Animate.h"
#include "engine/Saturate.h"
#include "save/UserCacheService.h"
#include "screens/InGameUIView.h"
#include "services/ResourceService.h"

static const Registered<ExpGauge> registeredExpGauge;

void ExpGauge::Authored(Fields& field) {
    field("expFillDuration", fillDuration, AMoment);
    field("expFinalFillDuration", finalFillDuration, AMoment);
    field("expLevelUpFillDuration", levelUpFillDuration, AMoment);
    field("expLevelUpResetDelay", levelUpResetDelay, AMoment);
    field("expGaugeEase", gaugeEase);
    field("expFlashPeakIntensity", flashPeakIntensity);
    field("expFlashDuration", flashDuration, AMoment);
}

// Shares that arrive while nobody can see the gauge are not shown later: opening the HUD shows everything at once.
void ExpGauge::OnDisable() {
    levelUps.clear();
    isGainComplete = true;
    // After this the queued values no longer match the player, so `ApplyLevelImmediate` has to run
    // before the next gain.
    queuedLevel = queuedExp = 0;
    View().expFillEffect->Set(0);
}

const InGameUIView& ExpGauge::View() const { return *Object().FindInParents<InGameUIView>(); }

bool ExpGauge::HasLevel(int level) const { return Service<ResourceService>().GetLevelData(level) != nullptr; }

int ExpGauge::ExpOf(int level, int otherwise) const {
    const auto* data = Service<ResourceService>().GetLevelData(level);
    return data ? data->RequireTotalExp : otherwise;
}

// `exp` is the total over all levels. If level 3 starts at 100 and level 4 at 250, a total of 160
// gives 60 of 150 and a ratio of 0.4. With data for levels 1 to 10, level 9 is the last reachable
// one and its bar is full at any amount. Without data for the next level, `required` is 0 and the
// division is skipped.
ExpGauge::Progress ExpGauge::CalculateExpProgress(int level, int exp) const {
    const int base = ExpOf(level, 0);
    const int required = std::max(ExpOf(level + 1, base) - base, 0);
    Progress progress{std::clamp(exp - base, 0, required), required};
    if (IsLastReachable(level))
        progress.ratio = 1;
    else if (required > 0)
        progress.ratio = static_cast<float>(progress.current) / static_cast<float>(required);
    return progress;
}

void ExpGauge::Show(int level, const Progress& progress) {
    displayedLevel = level;
    std::string text = std::to_string(progress.current);
    if (!IsLastReachable(level)) text += "/" + std::to_string(progress.required);
    View().textPlayerLevel->Show(std::to_string(level));
    View().textPlayerExp->Show(text);
}

void ExpGauge::ApplyLevelImmediate(int level, int exp) {
    // Both coroutines write to the bar, so they must stop before the final value is set.
    gauge.Stop();
    showing.Stop();
    levelUps.clear();
    isGainComplete = true;
    queuedLevel = level;
    queuedExp = exp;
    const Progress progress = CalculateExpProgress(level, exp);
    Show(level, progress);
    View().sliderPlayerExp->share = progress.ratio;
}

void ExpGauge::PlayExpGain(int gain) {
    PlayExpGain(gain, true);
    View().expAnimator->Play("GetExp");
    View().expEffect->Replay();
}

void ExpGauge::PlayExpGain(int gain, bool isFinal) {
    if (gain <= 0 || !Object().IsActive()) return;
    // Set ahead of the later returns because a running `ShowLevelUps` reads it at its end to
    // choose the duration of the last fill.
    isGainComplete = isFinal;
    const auto& user = Service<UserCacheService>();
    // The player's stored total is the ceiling: with 90 queued, a share of 30 and a stored total
    // of 110, the target is 110. Once that is reached, further shares change nothing.
    const int target = std::min(AddSaturated(queuedExp, gain), user.GetExp());
    if (queuedExp >= target) return;
    queuedExp = target;

    // One share can cross several levels. From level 2, with level 3 at 100, level 4 at 250 and a
    // target of 260, both 3 and 4 are queued, provided the stored level is at least 4.
    while (queuedLevel < user.GetLevel() && HasLevel(queuedLevel + 1) && target >= ExpOf(queuedLevel + 1, 0))
        levelUps.push_back(++queuedLevel);
    if (showing.IsRunning()) return;  // it takes the new ones, too
    if (!levelUps.empty()) {
        showing = Run(ShowLevelUps());
        return;
    }
    // `displayedLevel` is 0 until something has been shown.
    const int level = displayedLevel > 0 ? displayedLevel : queuedLevel;
    const Progress progress = CalculateExpProgress(level, target);
    Show(level, progress);
    MoveTo(progress.ratio, isFinal);
}

Task<> ExpGauge::ShowLevelUps() {
    // A fill that is still running would compete with the one below for the bar.
    gauge.Stop();
    int level = 0;
    // The queue is checked again after each round, so levels pushed during the waits are shown in
    // the same run. It starts non-empty, which guarantees that `level` is set afterwards.
    while (!levelUps.empty()) {
        level = levelUps.front();
        levelUps.pop_front();
        FlashIfMoved(1);
        co_await Fill(1, levelUpFillDuration);
        co_await Seconds(levelUpResetDelay);
        // Experience beyond this level is clamped, so a level that is merely passed through shows
        // its full amount, such as 150/150.
        Show(level, CalculateExpProgress(level, queuedExp));
        View().sliderPlayerExp->share = 0;
    }
    const Progress progress = CalculateExpProgress(level, queuedExp);  // it may have grown meanwhile
    Show(level, progress);
    MoveTo(progress.ratio, isGainComplete);
}

void ExpGauge::MoveTo(float ratio, bool isFinal) {
    gauge.Stop();
    // Must come before the fill starts, since it compares the target with where the bar stands
    // now.
    FlashIfMoved(ratio);
    gauge = Run(Fill(ratio, isFinal ? finalFillDuration : fillDuration));
}

void ExpGauge::FlashIfMoved(float ratio) {
    // A bar that is already at its target, apart from rounding, does not flash. Otherwise a flash
    // in progress restarts from its peak.
    if (std::abs(View().sliderPlayerExp->share - ratio) < 1e-5f) return;
    flash.Stop();
    flash = Run(Flash());
}

// Interpolates from wherever the bar stands: from 0.2 to 0.6, an eased share of 0.5 gives 0.4. An
// interrupted fill therefore continues without a jump.
Task<> ExpGauge::Fill(float ratio, float duration) {
    Image& bar = *View().sliderPlayerExp;
    const float start = bar.share;
    co_await Animate(duration, gaugeEase, Clock::Game,
                     [&](float share) { bar.share = start + (ratio - start) * share; });
}

Task<> ExpGauge::Flash() {
    ::Flash& effect = *View().expFillEffect;
    effect.Set(flashPeakIntensity);
    co_await Animate(flashDuration, OutQuad, Clock::Game,
                     [&](float share) { effect.Set(flashPeakIntensity * (1 - share)); });
}
