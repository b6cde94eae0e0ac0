#pragma once
#include <algorithm>
#include <vector>

// A few things without doubles, in the order in which they came.
template <class Value> class OrderedSet {
public:
    OrderedSet() = default;
    OrderedSet(std::initializer_list<Value> all) {
        for (const Value& value : all) Add(value);
    }

    // False if it was there already.
    bool Add(const Value& value) {
        if (Contains(value)) return false;
        values.push_back(value);
        return true;
    }
    bool Remove(const Value& value) { return std::erase(values, value) > 0; }
    void Clear() { values.clear(); }

    bool Contains(const Value& value) const { return std::ranges::find(values, value) != values.end(); }
    std::size_t Size() const { return values.size(); }
    bool IsEmpty() const { return values.empty(); }

    auto begin() const { return values.begin(); }
    auto end() const { return values.end(); }
    bool operator==(const OrderedSet&) const = default;

private:
    std::vector<Value> values;
};
