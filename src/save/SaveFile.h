#pragma once
#include "save/SaveValue.h"

// Named values, each with its type. Who reads a value as another type gets an error; a value that nobody asks for
// stays.
class SaveFile {
public:
    bool KeyExists(const std::string& key) const { return values.Contains(key); }
    void DeleteKey(const std::string& key) { values.Remove(key); }

    template <class T> void Save(const std::string& key, const T& value) { values[key].Write(value); }

    // Leaves `value` as it is if there is no such key.
    template <class T> void Load(const std::string& key, T& value) const {
        const SaveValue* stored = values.Find(key);
        if (!stored) return;
        try {
            stored->To(value);
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(key + ": " + error.what());
        }
    }

    std::string ToBytes() const;
    static SaveFile FromBytes(std::string_view bytes);  // throws if they are damaged

private:
    OrderedMap<std::string, SaveValue> values;
};
