#include "engine/LooseJson.h"

#include <nlohmann/json.hpp>

using InOrder = nlohmann::ordered_json;
static constexpr auto mendLetters = InOrder::error_handler_t::replace;

static std::string TextOf(const InOrder& value) {
    if (value.is_string()) return value.get<std::string>();
    return value.is_null() ? "" : value.dump(-1, ' ', false, mendLetters);
}

static InOrder Understand(std::string_view json) { return InOrder::parse(json, nullptr, false); }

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

std::string ToJson(std::string_view text) { return InOrder(text).dump(-1, ' ', false, mendLetters); }
std::string ToJson(double number) { return InOrder(number).dump(); }
