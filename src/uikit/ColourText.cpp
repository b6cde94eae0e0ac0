/*
 * Writes colours as text and fades a picture from its present colour to another.
 */
#include "uikit/ColourText.h"

#include <algorithm>
#include <cstdio>

std::string ColourText(PixelColour colour) {
    // Nine characters and the closing zero.
    char text[10];
    std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", colour.red, colour.green, colour.blue, colour.alpha);
    return text;
}

Task<> ColourTo(Image& image, PixelColour colour, float seconds, Ease ease, Clock clock) {
    // Read once, so each step mixes from the same start. A text that is no colour starts from the
    // default one.
    const PixelColour start = PixelColour::Read(image.colour).value_or(PixelColour());
    co_await Animate(seconds, ease, clock, [&](float share) {
        const auto mix = [share](int from, int to) {
            // An ease may overshoot: from 200 to 255, a share of 1.1 gives 260.5, which has to be
            // cut to 255 to fit a byte.
            return static_cast<std::uint8_t>(
                std::clamp(static_cast<float>(from) + static_cast<float>(to - from) * share, 0.0f, 255.0f));
        };
        image.colour = ColourText({mix(start.red, colour.red), mix(start.green, colour.green),
                                   mix(start.blue, colour.blue), mix(start.alpha, colour.alpha)});
    });
}
