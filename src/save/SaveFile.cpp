#include "save/SaveFile.h"

using Rows = std::vector<std::vector<std::string>>;  // key, type, bytes

std::string SaveFile::ToBytes() const {
    Rows rows;
    for (const auto& [key, value] : values) rows.push_back({key, value.type, value.bytes});
    return SaveValue::Of(rows).bytes;
}

SaveFile SaveFile::FromBytes(std::string_view bytes) {
    SaveValue whole = SaveValue::Of(Rows());
    whole.bytes = bytes;
    Rows rows;
    whole.To(rows);
    SaveFile file;
    for (std::vector<std::string>& row : rows) {
        if (row.size() != 3) throw std::runtime_error("it is no saved file");
        file.values[row[0]] = {std::move(row[1]), std::move(row[2])};
    }
    return file;
}
