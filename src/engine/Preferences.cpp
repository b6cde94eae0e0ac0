/*
 * Loads all settings from one JSON file at construction and writes the whole file again after each
 * real change.
 */
#include "engine/Preferences.h"

#include <nlohmann/json.hpp>

using Json = nlohmann::json;
static const std::string file = "preferences.json";

Preferences::Preferences(SmallFiles& files) : files(files) {
    const std::optional<std::string> text = files.Read(file);
    if (!text) return;
    const Json saved = Json::parse(*text, nullptr, false);
    // Text that can't be parsed arrives here too, since parsing is told not to throw; then all
    // starts empty.
    if (!saved.is_object()) {
        files.SetAside(file);
        return;
    }
    for (const auto& [key, value] : saved.items()) {
        // Asked first, because an integer also counts as a number.
        if (value.is_number_integer())
            values[key] = value.get<int>();
        else if (value.is_number())
            values[key] = value.get<float>();
        else if (value.is_string())
            values[key] = value.get<std::string>();
    }
}

void Preferences::Delete(const std::string& key) {
    if (values.erase(key)) Write();
}

void Preferences::Set(const std::string& key, Value value) {
    const auto known = values.find(key);
    // The type is compared as well: 1 as an int and 1 as a float differ.
    if (known != values.end() && known->second == value) return;
    values[key] = std::move(value);
    Write();
}

void Preferences::Write() {
    Json saved = Json::object();
    for (const auto& [key, value] : values) std::visit([&](const auto& held) { saved[key] = held; }, value);
    // Invalid UTF-8 is replaced; otherwise dump would throw.
    files.Write(file, saved.dump(1, ' ', false, Json::error_handler_t::replace) + '\n');
}
