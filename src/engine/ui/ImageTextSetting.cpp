/*
 * Reads from content which pictures stand for which characters, and looks them up by their
 * position in a list.
 */
#include "engine/ui/ImageTextSetting.h"

#include "engine/Fields.h"

static const Registered<ImageTextSetting> registeredImageTextSetting;

void ImageMetaData::Authored(Fields& field) {
    field("_characterImagePaths", _characterImagePaths, Required, AnIcon);
    field("_pivot", _pivot);
    field("_size", _size);
}

void ImageTextThemeData::Authored(Fields& field) {
    field("_theme", _theme, Required);
    field("_characterImageMetaDatas", _characterImageMetaDatas, Required);
}

const ImageMetaData* ImageTextThemeData::Find(char32_t letter) const {
    // The pictures have to come in this order: "." is number 11. A letter that isn't here gives
    // npos, which is beyond any size, and a list that is too short also ends in nullptr.
    static constexpr std::u32string_view letters = U"0123456789,.+-";
    const std::size_t i = letters.find(letter);
    return i < _characterImageMetaDatas.size() ? &_characterImageMetaDatas[i] : nullptr;
}

void ImageTextSetting::Authored(Fields& field) { field("_datas", _datas, Required); }
