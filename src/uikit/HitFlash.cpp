#include "uikit/HitFlash.h"

#include <cstdio>

#include "engine/Animate.h"
#include "engine/Fields.h"

static const Registered<HitFlash> registered;

void HitFlash::Authored(Fields& field) {
    field("flashDuration", flashDuration);
    field("scalePunch", scalePunch);
    field("scaleReturnSpeed", scaleReturnSpeed);
}

void HitFlash::OnDisable() {
    Show(0);
    Object().Need<Widget>().scale = 1;
}

void HitFlash::Flash() {
    flash.Stop();
    flash = Run(Redden());
}

void HitFlash::Show(float redness) {
    char colour[8];
    const int other = static_cast<int>(255 * (1 - redness));
    std::snprintf(colour, sizeof colour, "#FF%02X%02X", other, other);
    Object().Need<Image>().colour = redness > 0 ? colour : "";
}

Task<> HitFlash::Redden() {
    Widget& widget = Object().Need<Widget>();
    widget.scale = scalePunch;
    const auto show = [&](float redness) {
        Show(redness);
        widget.scale += (1 - widget.scale) * std::min(1.0f, Time().seconds * scaleReturnSpeed);
    };
    co_await Animate(flashDuration, Linear, Clock::Game, show);
    co_await Animate(flashDuration, Linear, Clock::Game, [&](float share) { show(1 - share); });
    widget.scale = 1;
}
