/*
 * Flies a number of pooled icons from one place to another. Play starts a FlyIcon task for each
 * icon and waits until `left`, which they all count down, is 0. The style and the flight are
 * shared with these tasks, since the icons still shrink after Play has ended.
 */
#include "uikit/CurrencyEffector.h"

#include <algorithm>

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Rounding.h"
#include "engine/ui/Widget.h"

struct CurrencyEffector::Flying {
    Style style;
    Flight flight;
    int left;  // that have not arrived
};

// 10 coins give 8 icons, 1 gives 1, and 100 would give 80 but are held at 30.
int CurrencyEffector::CountFor(std::int64_t amount, float perUnit, int least, int most) {
    return std::clamp(RoundHalfEven(static_cast<double>(amount) * perUnit), least, most);
}

ObjectPool& CurrencyEffector::IconsOf(const std::string& icon) {
    // An icon's pool is made at its first use. A map doesn't move its entries, so FlyIcon can hold
    // a reference to one while it waits.
    return icons.try_emplace(icon, [this, icon] { return makeIcon(icon); }).first->second;
}

Task<> CurrencyEffector::Play(Style style, Flight flight) {
    const int count = style.iconCount;
    const auto flying = std::make_shared<Flying>(std::move(style), std::move(flight), count);
    for (int number = 0; number < count && Object().IsActive(); ++number) Run(FlyIcon(flying, number));
    co_await Until([this, flying] { return flying->left <= 0 || !Object().IsActive(); });
}

Task<> CurrencyEffector::FlyIcon(std::shared_ptr<Flying> flying, int number) {
    const auto& [style, flight, left] = *flying;
    ObjectPool& pool = IconsOf(flight.icon);
    const Ref<SceneObject> object = pool.Get();
    if (!object) {
        // Counted off though it never flew, or Play would wait for it for good.
        --flying->left;
        co_return;
    }
    const AtExit giveBack([&pool, object] {
        if (object) pool.Return(*object);
    });
    auto& random = Service<Random>();
    const Vector2 aside = random.InDisc();
    // The way out is at least the inner radius: with radii of 60 and 140, an `aside` of length 0.5
    // leads 100 away. The tiny floor avoids a division by zero.
    const Vector2 burst = flight.from + aside * (style.spreadRadius - style.spreadMinRadius) +
                          aside * (style.spreadMinRadius / std::max(aside.Length(), 1e-6f));
    const float hold = style.holdDuration + random.Between(0, style.holdRandom);
    auto& icon = object->Need<Widget>();
    icon.size = style.iconSize;
    icon.pos = flight.from;
    icon.scale = 0;

    co_await Seconds(style.spawnStagger * flight.pace * static_cast<float>(number));
    co_await Animate(style.spreadDuration * flight.pace, Linear, Clock::Game, [&](float share) {
        icon.scale = style.popEase(share);
        icon.pos = flight.from + (burst - flight.from) * style.spreadEase(share);
    });
    co_await Seconds(hold * flight.pace);
    // From 0 for an icon that burst straight towards the goal to twice the radius for one that
    // burst straight away from it; divided by that, it is the share of `absorbLonger` it gets.
    const float further = (flight.to - burst).Length() - (flight.to - flight.from).Length() + style.spreadRadius;
    const float longer = style.absorbLonger * further / std::max(2 * style.spreadRadius, 1.0f);
    co_await Animate((style.absorbDuration + longer) * flight.pace, Linear, Clock::Game, [&](float share) {
        icon.scale = 1 + (style.absorbEndScale - 1) * InCubic(share);
        icon.pos = burst + (flight.to - burst) * style.absorbEase(share);
    });
    // It counts as arrived before it shrinks, so the counter need not wait for that.
    --flying->left;
    if (flight.arrived) flight.arrived(number);
    co_await Animate(style.disappearDuration * flight.pace, InCubic, Clock::Game,
                     [&](float share) { icon.scale = style.absorbEndScale * (1 - share); });
}
