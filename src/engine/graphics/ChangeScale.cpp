/*
 * Resamples a picture of four bytes a pixel by walking over the new one and looking up where each
 * byte lies in the old one. FittedInto works out a size of nearly the same proportions and leaves
 * the pixels to ChangeScale.
 */
#include "engine/graphics/ChangeScale.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

Bitmap ChangeScale(const Bitmap& picture, int newWidth, int newHeight, bool useBilinear) {
    const auto& [width, height, pixels] = picture;
    if (newWidth <= 0 || newHeight <= 0) throw std::runtime_error("A picture needs a width and a height.");
    Bitmap scaled{newWidth, newHeight, std::vector<std::uint8_t>(static_cast<std::size_t>(newWidth) * newHeight * 4)};
    // A mixed point needs a next one to mix with.
    const auto step = [&](int before, int now) {
        // From 4 pixels to 2, the step is 3 / 2 = 1.5 when mixing, and 4 / 2 = 2 when not.
        return static_cast<float>(before - (useBilinear ? 1 : 0)) / static_cast<float>(now);
    };
    const float right = step(width, newWidth), down = step(height, newHeight);
    const auto at = [&](int x, int y, int part) {
        // Without mixing, left + 1 can lie past the edge. Its weight is 0, but it is read all the
        // same, so it is held inside.
        return static_cast<float>(pixels[4 * (std::min(y, height - 1) * width + std::min(x, width - 1)) + part]);
    };
    for (int i = 0; i < std::ssize(scaled.pixels); ++i) {
        const int part = i % 4;
        const float x = static_cast<float>(i / 4 % newWidth) * right, y = static_cast<float>(i / 4 / newWidth) * down;
        const int left = static_cast<int>(x), top = static_cast<int>(y);
        const float aside = useBilinear ? x - static_cast<float>(left) : 0;
        const float below = useBilinear ? y - static_cast<float>(top) : 0;
        scaled.pixels[i] = static_cast<std::uint8_t>(
            std::lround((at(left, top, part) * (1 - aside) + at(left + 1, top, part) * aside) * (1 - below) +
                        (at(left, top + 1, part) * (1 - aside) + at(left + 1, top + 1, part) * aside) * below));
    }
    return scaled;
}

Bitmap FittedInto(const Bitmap& picture, int longest) {
    const auto& [width, height, pixels] = picture;
    const int side = std::max(width, height);
    // 3000 x 1000 into 1024 becomes 1024 x 341. The shorter side of a very thin picture would come
    // out as 0, which ChangeScale refuses.
    return side <= longest
               ? picture
               : ChangeScale(picture, std::max(width * longest / side, 1), std::max(height * longest / side, 1));
}
