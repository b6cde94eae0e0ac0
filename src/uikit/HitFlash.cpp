#include "uikit/HitFlash.h"

#include "engine/Animate.h"
#include "engine/Fields.h"
#include "uikit/ColourText.h"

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
    if (Object().IsActive()) flash = Run(Redden());
}

void HitFlash::Show(float redness) {
    const auto other = static_cast<std::uint8_t>(255 * (1 - redness));
    Object().Need<Image>().colour = redness > 0 ? ColourText({255, other, other}) : "";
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
