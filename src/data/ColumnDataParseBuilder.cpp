#include "data/ColumnDataParseBuilder.h"

#include "framework/util/TextReading.h"

// Of two columns with one name, the last one counts.
const std::string* ColumnDataParseBuilder::Find(std::string_view column) const {
    for (std::size_t i = cells.size(); i-- > 0;)
        if (columns[i] == column) return &cells[i];
    return nullptr;
}

void ColumnDataParseBuilder::Fail(std::string_view column, const std::string& problem) {
    isValid = false;
    std::string line = "[CSV 파싱 실패] Key '" + std::string(column) + "' " + problem + ". 데이터: ";
    for (std::size_t i = 0; i < cells.size(); ++i) line += (i ? ", [" : "[") + columns[i] + ", " + cells[i] + "]";
    log(line);
}

bool ColumnDataParseBuilder::IsSame(std::string_view a, std::string_view b, bool inAnyCase) {
    const auto small = [&](char letter) { return inAnyCase && letter >= 'A' && letter <= 'Z' ? letter + 32 : letter; };
    return std::ranges::equal(a, b, {}, small, small);
}

template <class T> static bool ReadNumber(std::string_view text, T& value) {
    const std::optional<T> number = ToNumber<T>(text);
    value = number.value_or(T{});
    return number.has_value();
}

bool ColumnDataParseBuilder::Read(const std::string& cell, int& value) { return ReadNumber(cell, value); }

// Other than whole numbers, these may have commas between their thousands.
bool ColumnDataParseBuilder::Read(const std::string& cell, float& value) {
    std::string text = cell;
    const std::size_t point = std::min(text.find('.'), text.size());
    if (!text.starts_with(',')) text.erase(std::remove(text.begin(), text.begin() + point, ','), text.begin() + point);
    return ReadNumber(text, value);
}

bool ColumnDataParseBuilder::Read(const std::string& cell, bool& value) {
    value = IsSame(cell, "true", true);
    return value || IsSame(cell, "false", true);
}

bool ColumnDataParseBuilder::Read(const std::string& cell, std::string& value) {
    value = cell;
    return true;
}

// What stands between the brackets, cut at each comma.
static std::optional<std::vector<std::string_view>> ReadList(std::string_view cell, char open, char close) {
    std::string_view text = Trimmed(cell);
    if (text.size() >= 2 && text.front() == '"' && text.back() == '"') text = text.substr(1, text.size() - 2);
    if (text.size() < 2 || text.front() != open || text.back() != close) return {};
    text = text.substr(1, text.size() - 2);

    std::vector<std::string_view> parts;
    if (Trimmed(text).empty()) return parts;
    for (std::size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? 0 : end + 1)) {
        end = text.find(',');
        parts.push_back(Trimmed(text.substr(0, end)));
    }
    return parts;
}

bool ColumnDataParseBuilder::Read(const std::string& cell, Vector3& value) {
    const auto parts = ReadList(cell, '(', ')');
    return parts && parts->size() == 3 && ReadNumber((*parts)[0], value.x) && ReadNumber((*parts)[1], value.y) &&
           ReadNumber((*parts)[2], value.z);
}

bool ColumnDataParseBuilder::Read(const std::string& cell, std::vector<int>& value) {
    value.clear();
    if (Trimmed(cell).empty()) return true;
    const auto parts = ReadList(cell, '{', '}');
    if (!parts) return false;
    for (const std::string_view part : *parts)
        if (!ReadNumber(part, value.emplace_back())) return false;
    return true;
}
