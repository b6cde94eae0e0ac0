#pragma once
#include <string>
#include <vector>

#include "engine/EnumNames.h"
#include "engine/Vector2.h"

class Fields;

NAMED_ENUM(ImageTextTheme, None = 0, Theme01 = 1, Theme02 = 2, Theme03 = 3);

// A picture that stands for a letter, in hundredths of the text's size.
struct ImageMetaData {
    void Authored(Fields& field);

    std::string _characterImagePaths;  // the icon
    Vector2 _pivot{0.5f, 0};           // stands on the base line, in the middle of its room
    Vector2 _size{100, 100};           // its room in the line, and how high it is
};

struct ImageTextThemeData {
    void Authored(Fields& field);

    // Nullptr: the font has to draw this letter.
    const ImageMetaData* Find(char32_t letter) const;

    ImageTextTheme _theme = ImageTextTheme::None;
    std::vector<ImageMetaData> _characterImageMetaDatas;  // of 0 to 9, comma, period, plus and minus
};

// Numbers that are written with pictures. A text style says with which.
struct ImageTextSetting {
    void Authored(Fields& field);

    std::vector<ImageTextThemeData> _datas;
};
