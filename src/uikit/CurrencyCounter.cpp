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
static constexpr double pulseInterval = 0.1;  // s

Widget& CurrencyCounter::Icon() const { return Ref(Object().Parent()->FindChild("icon"))->Need<Widget>(); }

CurrencyCounter* CurrencyCounter::Of(const Widget& icon) {
    auto* counter = icon.Object().Parent()->FindFirst<CurrencyCounter>();
    return counter && &counter->Icon() == &icon ? counter : nullptr;
}

void CurrencyCounter::OnEnable() { cameIn = Time().frame; }

void CurrencyCounter::OnDisable() {
    cameIn = 0;
    Icon().scale = Object().Need<Widget>().scale = 1;
}

void CurrencyCounter::Show(double value) {
    shown = value;
    Object().Need<Label>().Show(std::to_string(RoundHalfEven<std::int64_t>(value)));
}

void CurrencyCounter::Refresh(std::int64_t value) {
    counting.Stop();
    Show(static_cast<double>(value));
}

void CurrencyCounter::RefreshAll(std::int64_t value, std::optional<float> delay) const {
    const auto iconOf = [](const CurrencyCounter& counter) { return counter.Icon().Object().Need<Image>().icon; };
    std::vector<CurrencyCounter*> alike = Service<Ui>().Root().FindInChildren<CurrencyCounter>();
    std::erase_if(alike, [&](const CurrencyCounter* counter) { return iconOf(*counter) != iconOf(*this); });
    const CurrencyCounter* focused = *std::ranges::max_element(alike, {}, &CurrencyCounter::cameIn);
    for (CurrencyCounter* counter : alike) {
        if (delay && counter == focused)
            counter->Change(value, *delay);
        else
            counter->Refresh(value);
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
    const double start = shown;
    const double way = static_cast<double>(value) - start;
    const float duration = std::clamp(static_cast<float>(way) / countSpeed, minDuration, maxDuration);
    co_await Animate(duration, OutCubic, Clock::Game, [&](float share) { Show(start + way * share); });
}

bool CurrencyCounter::OnAbsorbParticle() {
    const double now = Time().now;
    if (now - lastPulse <= pulseInterval) return false;
    lastPulse = now;
    iconPulse.Stop();
    iconPulse = Run(Punch(Icon(), {0.3f, 0.3f}, 0.2f));
    return true;
}
