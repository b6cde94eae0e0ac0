#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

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

    // One of the icons that fly here has arrived: the counter's own icon pulses. False: it has only just begun to.
    bool OnAbsorbParticle();

    Widget& Icon() const;                            // stands beside it
    static CurrencyCounter* Of(const Widget& icon);  // nullptr: it is no counter's icon

private:
    void Show(double value);
    Task<> CountUpTo(std::int64_t value, float delay);

    int cameIn = 0;  // the frame in which it was switched on; 0: it is off
    double shown = 0;
    double lastPulse = -1;  // s, on the game's clock
    Running counting;
    Running numberPulse;
    Running iconPulse;
};
