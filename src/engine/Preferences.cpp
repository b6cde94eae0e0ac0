#include "engine/Preferences.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Json.h"

Preferences::Preferences(std::filesystem::path newFile, std::function<void(const std::string& message)> newLog)
    : file(std::move(newFile)), log(std::move(newLog)) {
    if (file.empty() || !exists(file)) return;
    try {
        const Json saved = ReadJson(file);
        for (const auto& [key, value] : saved.items()) {
            if (value.is_number_integer())
                values[key] = value.get<int>();
            else if (value.is_number())
                values[key] = value.get<float>();
            else
                values[key] = value.get<std::string>();
        }
    } catch (const std::exception&) {
        values.clear();
        rename(file, file.string() + ".unreadable");
    }
}

void Preferences::Delete(const std::string& key) {
    if (values.erase(key)) Write();
}

void Preferences::Set(const std::string& key, Value value) {
    const auto known = values.find(key);
    if (known != values.end() && known->second == value) return;
    values[key] = std::move(value);
    Write();
}

void Preferences::Write() const {
    if (file.empty()) return;
    Json saved = Json::object();
    for (const auto& [key, value] : values) std::visit([&](const auto& held) { saved[key] = held; }, value);
    try {
        WriteFile(file, saved.dump(1) + '\n');
    } catch (const std::exception& error) {
        if (log) log(error.what());
    }
}
