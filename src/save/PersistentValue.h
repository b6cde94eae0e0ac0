/*
 * Keeps small values in memory and in one file. PersistentFile reads the file once, when it is
 * made; the three templates fetch their entry from it by key, hold a working copy and hand it back
 * on Save. Their setters share one order: put in the new value, raise OnChanged, then write. They
 * hold the file by reference, so it has to outlive them.
 */
#pragma once
#include <utility>

#include "engine/Event.h"
#include "engine/SmallFiles.h"
#include "save/SaveFile.h"

// Single values that outlive the game and are no part of the player's progress. All share one file, each under its own
// key, and every change is written at once: for what changes rarely. A damaged file is kept aside.
class PersistentFile {
public:
    // A missing file is no error: the values stay empty, and each Load gives its default. The same
    // goes for a damaged one after it was set aside.
    explicit PersistentFile(SmallFiles& files) : files(files) {
        const auto bytes = files.Read(name);
        if (!bytes) return;
        try {
            values = SaveFile::FromBytes(*bytes);
        } catch (const std::exception&) {
            files.SetAside(name);
        }
    }

    // A key that is missing gives the default without writing it. One that can't be read is
    // overwritten with the default, so the error doesn't return at the next start; setting the
    // file aside has to come before that, because Save writes under the same name.
    template <class T> T Load(const std::string& key, T defaultValue) {
        try {
            T value = defaultValue;
            values.Load(key, value);
            return value;
        } catch (const std::runtime_error&) {  // a damaged byte inside; the other values are good
            files.SetAside(name);
            Save(key, defaultValue);
            return defaultValue;
        }
    }
    template <class T> void Save(const std::string& key, const T& value) {
        values.Save(key, value);
        // Writes the values of all keys, not just this one.
        files.Write(name, values.ToBytes());
    }

private:
    inline static const std::string name = "persistentValue.save";
    SmallFiles& files;
    SaveFile values;
};

template <class T> class PersistentValue {
public:
    PersistentValue(PersistentFile& file, const std::string& key, T defaultValue)
        : file(file), key(key), value(file.Load(key, std::move(defaultValue))) {}

    const T& Value() const { return value; }
    void SetValue(T next) {
        const T before = std::exchange(value, std::move(next));
        // Listeners already find the new value in Value(), but it isn't in the file yet.
        OnChanged.Raise(before, value);
        Save();
    }
    void Save() { file.Save(key, value); }

    Event<const T&, const T&> OnChanged;  // before, now; also when both are equal

private:
    PersistentFile& file;
    const std::string key;
    T value;
};

template <class T> class PersistentArray {
public:
    // A stored array wins over the default with its length, too, and nothing here makes it longer
    // or shorter.
    PersistentArray(PersistentFile& file, const std::string& key, std::vector<T> defaultValue)
        : file(file), key(key), values(file.Load(key, std::move(defaultValue))) {}

    int Length() const { return static_cast<int>(values.size()); }
    const T& operator[](int index) const { return values.at(index); }
    void Set(int index, T next) {
        // A wrong index throws std::out_of_range here, before anything has changed.
        const T before = std::exchange(values.at(index), std::move(next));
        OnChanged.Raise(index, before, values[index]);
        Save();
    }
    void Save() { file.Save(key, values); }

    Event<int, const T&, const T&> OnChanged;  // index, before, now

private:
    PersistentFile& file;
    const std::string key;
    std::vector<T> values;
};

template <class Key, class T> class PersistentDictionary {
public:
    PersistentDictionary(PersistentFile& file, const std::string& key, OrderedMap<Key, T> defaultValue = {})
        : file(file), key(key), values(file.Load(key, std::move(defaultValue))) {}

    // Null if there is no such entry. The pointer leads into the map, so don't keep it beyond the
    // next change.
    const T* TryGetValue(const Key& entry) const { return values.Find(entry); }
    bool ContainsKey(const Key& entry) const { return values.Contains(entry); }
    T GetValueOrDefault(const Key& entry, T defaultValue = {}) const { return values.GetOr(entry, defaultValue); }
    void Set(const Key& entry, T next) {
        // The lookup creates an entry that isn't there yet, so listeners get a "before" for new
        // ones as well.
        const T before = std::exchange(values[entry], std::move(next));
        OnChanged.Raise(entry, before, values[entry]);
        Save();
    }
    // Raises no event, and leaves the file alone if there was nothing to remove.
    bool Remove(const Key& entry) {
        const bool wasThere = values.Remove(entry);
        if (wasThere) Save();
        return wasThere;
    }
    void Save() { file.Save(key, values); }

    Event<const Key&, const T&, const T&> OnChanged;  // key, before, now

private:
    PersistentFile& file;
    const std::string key;
    OrderedMap<Key, T> values;
};
