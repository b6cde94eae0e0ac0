#include "TestGame.h"
#include "uikit/PrintImageTextWithFixedImageComponents.h"
#include "uikit/PrintText.h"

TEST(PrintTextTest, WritesSignCommasAndTwoDecimals) {
    EXPECT_EQ(PrintText(1234567), "1234567");
    EXPECT_EQ(PrintText(1234567, NeedComma | NeedSign), "+1,234,567");
    EXPECT_EQ(PrintText(-45, NeedSign), "-45");
    EXPECT_EQ(PrintText(-45), "45");
    EXPECT_EQ(PrintText(0, NeedSign), "+0");
    EXPECT_EQ(PrintText(3.14159), "3.14");
    EXPECT_EQ(PrintText(1234.5f, NeedComma), "1,234.50");
    EXPECT_EQ(PrintText(0.999), "1.00");
    EXPECT_EQ(PrintText(std::numeric_limits<int>::min()), "2147483648");
}

TEST_F(TestGame, ANumberOnWheelsNeverShowsWrongDigits) {
    const auto& slots = Open("TestPictures").Need<PrintImageTextWithFixedImageComponents>();
    const auto seen = [&] {
        std::string digits;
        ui.ForEachSeen([&](const Seen& seen) {
            const auto* image = seen.widget->Object().Find<Image>();
            if (image && image->icon.starts_with("Digit/")) digits += image->icon.back();
        });
        return digits;
    };
    for (const auto& [number, expected] :
         {std::pair(307, "307"), {-12, "12"}, {0, "0"}, {9876, "9876"}, {12345, "9999"}}) {
        slots.PrintWithFixedImageComponent(number);
        EXPECT_EQ(seen(), expected);
    }
}
