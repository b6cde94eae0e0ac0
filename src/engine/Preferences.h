/*
 * Holds settings in memory as a map from key to an int, a float or a text. The getters look only
 * into this map and fall back to what the caller gives; the setters share one path that stores the
 * value and has the file written.
 */
#pragma once
#include <map>
#include <string>
#include <variant>

#include "engine/SmallFiles.h"

// What belongs to this device and not to a player's progress: volumes, quality. Every change is written.
class Preferences {
public:
    explicit Preferences(SmallFiles& files);

    bool Has(const std::string& key) const { return values.contains(key); }
    void Delete(const std::string& key);

    // A value of another type counts as none.
    int GetInt(const std::string& key, int otherwise) const { return Get(key, otherwise); }
    // Nothing is converted: after SetInt with 1, this returns the fallback and not 1.
    float GetFloat(const std::string& key, float otherwise) const { return Get(key, otherwise); }
    std::string GetString(const std::string& key, const std::string& otherwise) const { return Get(key, otherwise); }
    void SetInt(const std::string& key, int value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }
    void SetString(const std::string& key, const std::string& value) { Set(key, value); }

private:
    using Value = std::variant<int, float, std::string>;
    // The type of the fallback decides which type is looked for.
    template <class T> T Get(const std::string& key, const T& otherwise) const {
        const auto found = values.find(key);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }
    void Set(const std::string& key, Value value);
    void Write();

    // Not owned; it must outlive this object.
    SmallFiles& files;
    std::map<std::string, Value> values;
};
