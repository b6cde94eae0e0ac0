/*
 * Keeps the entries in a linked list, which gives the order, and beside it a hash table from each
 * key to its place in the list, which makes finding and removing quick. Both must change together:
 * each entry has exactly one place, and each place points into this map's own list. List iterators
 * survive insertions and the removal of other entries, and the rest relies on that.
 */
#pragma once
#include <algorithm>
#include <list>
#include <unordered_map>

// A map that is walked in the order in which its keys came. An entry stays where it is in memory until it is removed.
template <class Key, class Value> class OrderedMap {
public:
    using Entry = std::pair<const Key, Value>;
    using Entries = std::list<Entry>;

    OrderedMap() = default;
    // A key that comes twice keeps its first position and takes its last value.
    OrderedMap(std::initializer_list<Entry> all) {
        for (const auto& [key, value] : all) (*this)[key] = value;
    }
    // The other map's places point into the other list, so they can't be copied and are made anew.
    OrderedMap(const OrderedMap& other) : entries(other.entries) {
        for (auto entry = entries.begin(); entry != entries.end(); ++entry) places.emplace(entry->first, entry);
    }
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    // Taken by value: the copy or move is done before anything changes here, so assigning a map to
    // itself does no harm.
    OrderedMap& operator=(OrderedMap other) noexcept {
        Swap(other);
        return *this;
    }

    // nullptr if there is no such key.
    Value* Find(const Key& key) {
        const auto place = places.find(key);
        return place == places.end() ? nullptr : &place->second->second;
    }
    // The cast is harmless, because Find changes nothing.
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return places.contains(key); }

    Value GetOr(const Key& key, Value fallback) const {
        const Value* found = Find(key);
        return found ? *found : fallback;
    }

    // A new key gets an empty value, at the end.
    Value& operator[](const Key& key) {
        if (Value* found = Find(key)) return *found;
        places.emplace(key, entries.emplace(entries.end(), key, Value{}));
        return entries.back().second;
    }

    bool Remove(const Key& key) {
        const auto place = places.find(key);
        if (place == places.end()) return false;
        // The key isn't used after the lookup, so it may be a reference into the very entry that
        // goes.
        entries.erase(place->second);
        places.erase(place);
        return true;
    }
    template <class Condition> void RemoveIf(Condition condition) {
        for (auto entry = entries.begin(); entry != entries.end();) {
            // Taken first, because erasing makes the entry's own iterator invalid.
            const auto next = std::next(entry);
            if (condition(*entry)) {
                // Before the entry itself, which holds the key that is looked up here.
                places.erase(entry->first);
                entries.erase(entry);
            }
            entry = next;
        }
    }
    void Clear() {
        places.clear();
        entries.clear();
    }

    std::size_t Size() const { return entries.size(); }
    bool IsEmpty() const { return entries.empty(); }

    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

    // The order counts, too.
    bool operator==(const OrderedMap& other) const { return entries == other.entries; }

private:
    // Swapped lists keep their iterators valid, so the places still fit when they move along.
    void Swap(OrderedMap& other) noexcept {
        entries.swap(other.entries);
        places.swap(other.places);
    }

    Entries entries;
    std::unordered_map<Key, typename Entries::iterator> places;
};
