/*
 * Mixes the two colours by how far a point lies along a line through the middle of the picture,
 * then multiplies the given colour by the mixture, alpha included. The picture's width and height
 * must not be 0.
 */
#include "engine/ui/UIGradient.h"

#include <numbers>

#include "engine/Rounding.h"

PixelColour UIGradient::Tint(PixelColour colour, Vector2 point, const Rect& picture) const {
    const float radians = angle * std::numbers::pi_v<float> / 180;
    // Also in a picture that isn't square, the way has this angle on the screen.
    Vector2 way{std::sin(radians), std::cos(radians) * picture.height / picture.width};
    way = way * (1 / way.Length());
    // At angle 0 this is 0 at picture.y and 1 at picture.y + height; a pivot of 0.25 then reaches
    // color1 at 0.75.
    const float share = way.x * ((point.x - picture.x) / picture.width - 0.5f) +
                        way.y * ((point.y - picture.y) / picture.height - 0.5f) + 0.5f;
    const float first = std::clamp(share + pivot, 0.0f, 1.0f);
    const auto tint = [&](std::uint8_t PixelColour::*part) {
        const float factor = std::lerp(static_cast<float>(color2.*part), static_cast<float>(color1.*part), first) / 255;
        return static_cast<std::uint8_t>(RoundHalfEven(static_cast<float>(colour.*part) * factor));
    };
    return {tint(&PixelColour::red), tint(&PixelColour::green), tint(&PixelColour::blue), tint(&PixelColour::alpha)};
}
