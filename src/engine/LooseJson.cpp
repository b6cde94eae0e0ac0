/*
 * Takes JSON of unknown shape apart by one level, and writes single values as JSON. MembersIn and
 * ElementsIn both go through Understand, which returns something that is neither object nor list
 * when the text is malformed or too large, so their check of the kind catches these cases, too.
 * Deeper values come out as JSON text again.
 */
#include "engine/LooseJson.h"

#include <algorithm>
#include <nlohmann/json.hpp>

using InOrder = nlohmann::ordered_json;
static constexpr auto mendLetters = InOrder::error_handler_t::replace;

static std::string TextOf(const InOrder& value) {
    // Strings lose their quotes, so the text "1" and the number 1 look the same afterwards.
    if (value.is_string()) return value.get<std::string>();
    return value.is_null() ? "" : value.dump(-1, ' ', false, mendLetters);
}

// Nothing that the game keeps or asks for comes near these limits. Beyond them, a text would stop the game for a
// minute, or end it.
static constexpr int deepest = 32;
static constexpr int mostValues = 20'000;

static InOrder Understand(std::string_view json) {
    struct TooMuch {};
    int values = 0;
    const auto count = [&](int depth, InOrder::parse_event_t event, const InOrder&) {
        using enum InOrder::parse_event_t;
        // {"a": [1, 2]} counts as four: the object, the list and two numbers. Names aren't
        // counted.
        values += event == value || event == object_start || event == array_start;
        // The throw ends the parse at once; returning false would only drop the value and read on.
        if (depth > deepest || values > mostValues) throw TooMuch();
        return true;
    };
    try {
        return InOrder::parse(json, count, false);
    } catch (const TooMuch&) {
        return {};
    }
}

std::optional<OrderedMap<std::string, std::string>> MembersIn(std::string_view json) {
    const InOrder object = Understand(json);
    if (!object.is_object()) return {};
    OrderedMap<std::string, std::string> members;
    for (const auto& [name, value] : object.items()) members[name] = TextOf(value);
    return members;
}

std::optional<std::vector<std::string>> ElementsIn(std::string_view json) {
    const InOrder list = Understand(json);
    if (!list.is_array()) return {};
    std::vector<std::string> elements;
    for (const InOrder& value : list) elements.push_back(TextOf(value));
    return elements;
}

std::string ToJson(std::string_view text) {
    std::string json;
    AddJson(text, json);
    return json;
}

void AddJson(std::string_view text, std::string& json) {
    const auto isPlain = [](char letter) { return letter >= ' ' && letter <= '~' && letter != '"' && letter != '\\'; };
    if (std::ranges::all_of(text, isPlain))
        json.append("\"").append(text).append("\"");
    else
        json += InOrder(text).dump(-1, ' ', false, mendLetters);
}

// The library writes null for NaN and infinity, which JSON doesn't know.
std::string ToJson(double number) { return InOrder(number).dump(); }
