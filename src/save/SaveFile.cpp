/*
 * Turns named values into bytes and back, as one list of rows that SaveValue writes and reads like
 * any other value.
 */
#include "save/SaveFile.h"

template <class Text> using Rows = std::vector<std::vector<Text>>;  // key, type, bytes

std::string SaveFile::ToBytes() const {
    Rows<std::string_view> rows;
    rows.reserve(values.Size());
    for (const auto& [key, value] : values) rows.push_back({key, value.type, value.bytes});
    return SaveValue::Of(rows).bytes;
}

SaveFile SaveFile::FromBytes(std::string_view bytes) {
    // Empty rows lend their type to the foreign bytes, so that To accepts them as rows.
    SaveValue whole = SaveValue::Of(Rows<std::string>());
    whole.bytes = bytes;
    Rows<std::string> rows;
    whole.To(rows);
    SaveFile file;
    for (std::vector<std::string>& row : rows) {
        if (row.size() != 3) throw std::runtime_error("it is no saved file");
        file.values[row[0]] = {std::move(row[1]), std::move(row[2])};
    }
    return file;
}
