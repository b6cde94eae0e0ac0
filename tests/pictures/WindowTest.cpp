#include <gtest/gtest.h>

#include "engine/gl/Window.h"

TEST(WindowTest, AsMuchAsADisplayCanShowWholeWithATitleBar) {
    struct Case {
        Vector2 display;
        std::optional<Vector2> asked;
        Vector2 size;
    };
    const Case cases[] = {
        {{1366, 768}, {}, {371, 660}},
        {{3840, 2160}, {}, {1044, 1857}},
        {{600, 1024}, {}, {495, 880}},
        {{1080, 1920}, {}, {928, 1651}},  // it stands upright
        {{720, 1600}, {}, {648, 1152}},   // and is narrow
        {{1920, 1080}, {{540, 960}}, {540, 960}},
        {{1366, 768}, {{540, 960}}, {414, 737}},
        {{1366, 768}, {{2732, 768}}, {1366, 384}},
    };
    for (const auto& [display, asked, size] : cases) {
        const Vector2 is = Window::SizeOn(display, asked);
        EXPECT_NEAR(is.x, size.x, 1) << display.x;
        EXPECT_NEAR(is.y, size.y, 1) << display.x;
    }
}
