#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "uikit/CurrencyEffector.h"

// A text that says how much the player has of something. What he gains is counted up once it has arrived; what he
// spends is gone at once.
class CurrencyCounter final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    void Refresh(std::int64_t value);  // at once

    // Also all others that have the same icon. Only at the one that came last a gain is counted up; without a delay, at
    // none.
    void RefreshAll(std::int64_t value, std::optional<float> delay = {}) const;

    // A gain begins to count after a delay. Until then, and while it counts, more can come in.
    void Change(std::int64_t value, float delay);

    // The same for whoever has no rules of his own for it. Each gain flies in as icons, if there is an `fx`, and counts
    // up as they arrive, beside those that still do. A loss stops none of them.
    void RefreshAll_CurrentType(std::int64_t value) const;
    Ref<CurrencyEffector> fx;
    CurrencyEffector::Flight fxInfo;  // which icons, and from where

    // One of the icons that fly here has arrived: the counter's own icon pulses. False: it has only just begun to.
    bool OnAbsorbParticle();
    std::function<void()> PlayHaptic;  // with each pulse, if somebody wants it

    Widget& Icon() const;                            // stands beside it
    static CurrencyCounter* Of(const Widget& icon);  // nullptr: it is no counter's icon

private:
    void ForAllAlike(std::int64_t value, const std::function<void(CurrencyCounter& focused)>& show) const;
    void Show(double value);
    void OnRefresh(std::int64_t value);
    Task<> Obtain(std::int64_t gain);
    Task<> CountUpTo(std::int64_t value, float delay);

    int cameIn = 0;  // the frame in which it was switched on; 0: it is off
    double shown = 0;
    double pending = 0;  // what of all gains isn't shown yet
    std::vector<Running> gains;
    double lastPulse = -1;  // s, on the game's clock
    Running counting;
    Running numberPulse;
    Running iconPulse;
};
