/*
 * Shows an amount as a label and counts gains up in two ways. Change runs one count at a time
 * towards a final value. OnRefresh starts an Obtain for each gain; several can run side by side,
 * each adding its own steps to `shown`. What they still owe is in `pending`, so `shown + pending`
 * is the amount they lead to. Refresh ends both kinds and sets a value at once.
 */
#include "uikit/CurrencyCounter.h"

#include <algorithm>
#include <cmath>

#include "engine/Animate.h"
#include "engine/Rounding.h"
#include "engine/ui/Ui.h"
#include "uikit/Punch.h"

static const Registered<CurrencyCounter> registeredCurrencyCounter;

static constexpr float countSpeed = 50;  // a second
static constexpr float minDuration = 0.15f;
static constexpr float maxDuration = 1;
static constexpr double pulseInterval = 0.1;    // s
static constexpr float obtainDuration = 0.25f;  // s, at least

Widget& CurrencyCounter::Icon() const { return Ref(Object().Parent()->FindChild("icon"))->Need<Widget>(); }

// The counter found under the same parent may have another widget as its icon, so the addresses
// are compared.
CurrencyCounter* CurrencyCounter::Of(const Widget& icon) {
    auto* counter = icon.Object().Parent()->FindFirst<CurrencyCounter>();
    return counter && &counter->Icon() == &icon ? counter : nullptr;
}

void CurrencyCounter::OnEnable() { cameIn = Time().frame; }

void CurrencyCounter::OnDisable() {
    cameIn = 0;
    // Gains still under way are settled now, or the label would come back short by `pending`.
    if (pending > 0) Refresh(RoundHalfEven<std::int64_t>(shown + pending));
    Icon().scale = Object().Need<Widget>().scale = 1;
}

void CurrencyCounter::Show(double value) {
    shown = value;
    // `shown` keeps its fraction and sign; the label gets it rounded and not below 0.
    Object().Need<Label>().Show(std::to_string(std::max<std::int64_t>(0, RoundHalfEven<std::int64_t>(value))));
}

void CurrencyCounter::Refresh(std::int64_t value) {
    counting.Stop();
    // The gains stop before the new value is set, as one that ran on would add its steps to it.
    for (Running& gain : gains) gain.Stop();
    if (fx) fx->HideAllParticle();
    pending = 0;
    Show(static_cast<double>(value));
}

void CurrencyCounter::ForAllAlike(std::int64_t value, const std::function<void(CurrencyCounter&)>& show) const {
    const auto iconOf = [](const CurrencyCounter& counter) { return counter.Icon().Object().Need<Image>().icon; };
    std::vector<CurrencyCounter*> alike = Service<Ui>().Root().FindInChildren<CurrencyCounter>();
    std::erase_if(alike, [&](const CurrencyCounter* counter) { return iconOf(*counter) != iconOf(*this); });
    // The highest frame number marks the one switched on last. The others are set at once, which
    // also ends their counts.
    const CurrencyCounter* focused = *std::ranges::max_element(alike, {}, &CurrencyCounter::cameIn);
    for (CurrencyCounter* counter : alike) counter == focused ? show(*counter) : counter->Refresh(value);
}

void CurrencyCounter::RefreshAll(std::int64_t value, std::optional<float> delay) const {
    ForAllAlike(value,
                [&](CurrencyCounter& focused) { delay ? focused.Change(value, *delay) : focused.Refresh(value); });
}

void CurrencyCounter::RefreshAll_CurrentType(std::int64_t value) const {
    ForAllAlike(value, [&](CurrencyCounter& focused) { focused.OnRefresh(value); });
}

void CurrencyCounter::OnRefresh(std::int64_t value) {
    // With 100 shown and 20 pending, 150 is a gain of 30. For 90 it is -30: 70 is shown, and the
    // pending 20 bring it to 90.
    const auto gain = RoundHalfEven<std::int64_t>(static_cast<double>(value) - shown - pending);
    if (gain <= 0 || !Object().IsActive()) return Show(shown + static_cast<double>(gain));
    // Finished gains are dropped here, so that the list doesn't grow with each new one.
    std::erase_if(gains, [](const Running& old) { return !old.IsRunning(); });
    gains.push_back(Run(Obtain(gain)));
}

Task<> CurrencyCounter::Obtain(std::int64_t gain) {
    pending += static_cast<double>(gain);
    const int count = CurrencyEffector::CountFor(gain);
    const auto arrived = std::make_shared<int>();
    Running flight;
    if (fx && fx->Object().IsActive()) {
        CurrencyEffector::Flight icons = fxInfo;
        icons.to = Icon().Place().Center() - Service<Ui>().Canvas().Center();
        icons.arrived = [arrived, counter = Ref(*this)](int) {
            ++*arrived;
            if (counter) counter->OnAbsorbParticle();
        };
        flight = fx->Run(fx->Play({.iconCount = count}, icons));
    }
    for (double share = 0; share < 1;) {
        const double seconds = (co_await NextFrame()).seconds;
        // With 3 of 12 icons here, a quarter of the gain may be shown. Once the flight is over it
        // is all of it, so an icon that never came holds nothing back.
        const double most = flight.IsRunning() ? static_cast<double>(*arrived) / count : 1;
        // At 0.05 s a frame, at most a fifth is added, even if all icons arrive together.
        const double step = std::clamp(most - share, 0.0, seconds / obtainDuration);
        share += step;
        pending -= step * static_cast<double>(gain);
        Show(shown + step * static_cast<double>(gain));
        if (!fx) OnAbsorbParticle();
    }
}

void CurrencyCounter::Change(std::int64_t value, float delay) {
    if (static_cast<double>(value) <= std::trunc(shown) || !Object().IsActive()) return Refresh(value);
    counting.Stop();
    counting = Run(CountUpTo(value, delay));
}

Task<> CurrencyCounter::CountUpTo(std::int64_t value, float delay) {
    co_await Seconds(delay, Clock::Real);
    numberPulse.Stop();
    numberPulse = Run(Punch(Object().Need<Widget>(), {0.3f, 0.3f}, 0.25f));
    // Read after the delay, so that it counts on from whatever is shown by then.
    const double start = shown;
    const double way = static_cast<double>(value) - start;
    // 5 more get 0.15 s instead of 0.1, 20 take 0.4 s, and 200 get 1 s instead of 4.
    const float duration = std::clamp(static_cast<float>(way) / countSpeed, minDuration, maxDuration);
    co_await Animate(duration, OutCubic, Clock::Game, [&](float share) { Show(start + way * share); });
}

bool CurrencyCounter::OnAbsorbParticle() {
    const double now = Time().now;
    // Arrivals at 2.00, 2.05 and 2.12 s give two pulses, at the first and the last.
    if (now - lastPulse <= pulseInterval) return false;
    lastPulse = now;
    iconPulse.Stop();
    iconPulse = Run(Punch(Icon(), {0.3f, 0.3f}, 0.2f));
    if (PlayHaptic) PlayHaptic();
    return true;
}
