#include "data/ColumnDataParseBuilder.h"

#include "kit/TextReading.h"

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

bool ColumnDataParseBuilder::Read(const std::string& cell, std::int64_t& value) { return ReadNumber(cell, value); }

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

template <class T, class ReadElement>
static bool ReadElements(std::string_view cell, std::vector<T>& values, ReadElement read) {
    values.clear();
    if (Trimmed(cell).empty()) return true;
    const auto parts = ReadList(cell, '{', '}');
    return parts &&
           std::ranges::all_of(*parts, [&](std::string_view part) { return read(part, values.emplace_back()); });
}

bool ColumnDataParseBuilder::Read(const std::string& cell, std::vector<int>& value) {
    return ReadElements(cell, value, ReadNumber<int>);
}

bool ColumnDataParseBuilder::Read(const std::string& cell, std::vector<float>& value) {
    return ReadElements(cell, value, ReadNumber<float>);
}

bool ColumnDataParseBuilder::Read(const std::string& cell, std::vector<std::string>& value) {
    return ReadElements(cell, value, [](std::string_view part, std::string& text) {
        text = part;
        return true;
    });
}

bool ColumnDataParseBuilder::Read(const std::string& cell, SheetDateTime& value) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    const std::string_view pattern = "0000-00-00 00:00:00";
    int* const parts[] = {&year, &month, &day, &hour, &minute, &second};
    const bool isKnown = cell.size() == 10 || cell.size() == 16 || cell.size() == 19;
    if (!isKnown || !ReadDigits(cell, pattern.substr(0, cell.size()), parts)) return false;
    const std::chrono::year_month_day date = std::chrono::year(year) / month / day;
    if (!date.ok() || year < 1 || hour > 23 || minute > 59 || second > 59) return false;
    value = std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
            std::chrono::seconds(second);
    return true;
}

bool ColumnDataParseBuilder::Read(const std::string& cell, SheetTimeSpan& value) {
    std::string_view text = Trimmed(cell);
    const bool isNegative = text.starts_with('-');
    if (isNegative) text.remove_prefix(1);
    const std::size_t colon = std::min(text.find(':'), text.size());
    const std::size_t point = std::min(text.find('.'), colon);
    const bool hasTime = colon < text.size();

    unsigned days = 0;
    if ((!hasTime || point < colon) && !ReadNumber(text.substr(0, point), days)) return false;
    if (!hasTime && point < colon) return false;
    std::string time(hasTime ? text.substr(point < colon ? point + 1 : 0) : "00:00");
    if (time.find(':') == 1) time.insert(0, "0");
    if (time.size() == 5) time += ":00";
    if (time.size() == 8) time += ".0";
    if (time.size() < 10 || time.size() > 16) return false;
    time.resize(16, '0');

    int hour = 0, minute = 0, second = 0, ticks = 0;
    int* const parts[] = {&hour, &minute, &second, &ticks};
    if (!ReadDigits(time, "00:00:00.0000000", parts)) return false;
    if (days > 10'675'198 || hour > 23 || minute > 59 || second > 59) return false;
    value = std::chrono::days(days) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
            std::chrono::seconds(second) + SheetTimeSpan(ticks);
    if (isNegative) value = -value;
    return true;
}
