/*
 * Turns values of the game into a type string and a byte string, and back. Write sets the type
 * through TypeOf and Describe, and the bytes through the Put overloads; To compares the type
 * first, then lets the Take overloads cut the bytes off the front of one shared view. Put, Take
 * and Describe must match: what one writes, the other reads in the same order and width. Records
 * join in through ForEachPart, which serves all three.
 */
#pragma once
#include <bit>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/OrderedMap.h"
#include "engine/OrderedSet.h"

// It says of which parts it consists: see SavedRecords.h.
template <class T>
concept SavedRecord = requires(T& record) {
    // The overload is looked up by the record's type where a template is used, so SavedRecords.h
    // must be included before that; otherwise the type doesn't count as a record.
    ForEachPart(record, [](auto&) {});
};

// A value as it lies in a saved file: its type in a few letters, and its bytes. Numbers are written as the machine
// holds them (a double as a float), enumerations as their number, collections as their size and elements, records as
// their parts.
class SaveValue {
public:
    template <class T> static SaveValue Of(const T& value) {
        SaveValue made;
        made.Write(value);
        return made;
    }

    template <class T> void Write(const T& value) {
        type = TypeOf<T>();
        bytes.clear();
        Put(bytes, value);
    }

    // Throws if it is of another type, or damaged.
    template <class T> void To(T& value) const {
        // A wrong type is noticed before anything is stored, so `value` stays as it was. The
        // errors about the length come later, when `value` may already be partly overwritten.
        if (type != TypeOf<T>()) throw std::runtime_error("it is of type " + type + " and not " + TypeOf<T>());
        std::string_view rest = bytes;
        Take(rest, value);
        if (!rest.empty()) throw std::runtime_error("it is too long");
    }

    std::string type;
    std::string bytes;

private:
    static_assert(std::endian::native == std::endian::little, "saves must be readable on other machines");

    template <class T> static constexpr bool isNumber = std::is_arithmetic_v<T> || std::is_enum_v<T>;

    template <class T>
    requires isNumber<T>
    static void Put(std::string& to, const T& number) {
        to.append(reinterpret_cast<const char*>(&number), sizeof number);
    }
    // Preferred to the template for numbers, as it is none itself. Precision is lost: 0.1 comes
    // back as about 0.100000001.
    static void Put(std::string& to, const double& number) { Put(to, static_cast<float>(number)); }
    static void Put(std::string& to, std::string_view text) {
        PutSize(to, text.size());
        to += text;
    }
    template <class T> static void Put(std::string& to, const std::vector<T>& list) { PutAll(to, list, list.size()); }
    template <class T> static void Put(std::string& to, const OrderedSet<T>& set) { PutAll(to, set, set.Size()); }
    template <class K, class V> static void Put(std::string& to, const OrderedMap<K, V>& map) {
        PutSize(to, map.Size());
        for (const auto& [key, value] : map) {
            Put(to, key);
            Put(to, value);
        }
    }
    template <SavedRecord T> static void Put(std::string& to, const T& record) {
        // ForEachPart takes a changeable record because Take stores through it. Here the parts
        // arrive as const, so the record isn't changed.
        ForEachPart(const_cast<T&>(record), [&](const auto& part) { Put(to, part); });
    }

    template <class T>
    requires isNumber<T>
    static void Take(std::string_view& from, T& number) {
        // A number can begin at any offset in the bytes, aligned or not, so it is copied and not
        // read through a cast pointer.
        std::memcpy(&number, TakeBytes(from, sizeof number).data(), sizeof number);
    }
    static void Take(std::string_view& from, double& number) {
        float stored = 0;
        Take(from, stored);
        number = stored;
    }
    // Compared and not copied: a damaged byte such as 2 is no valid bool, but becomes true here.
    static void Take(std::string_view& from, bool& truth) { truth = TakeBytes(from, 1)[0] != 0; }
    // TakeSize has moved the shared view past the size before TakeBytes cuts off the text.
    static void Take(std::string_view& from, std::string& text) { text = TakeBytes(from, TakeSize(from)); }
    template <class T> static void Take(std::string_view& from, std::vector<T>& list) {
        list.clear();
        for (std::size_t left = TakeSize(from); left > 0; --left) Take(from, list.emplace_back());
    }
    template <class T> static void Take(std::string_view& from, OrderedSet<T>& set) {
        // A set lies in the file just like a list, and has the same type string, so either can be
        // read as the other.
        std::vector<T> list;
        Take(from, list);
        set.Clear();
        for (const T& element : list) set.Add(element);
    }
    template <class K, class V> static void Take(std::string_view& from, OrderedMap<K, V>& map) {
        map.Clear();
        for (std::size_t left = TakeSize(from); left > 0; --left) {
            K key{};
            Take(from, key);
            Take(from, map[key]);
        }
    }
    template <SavedRecord T> static void Take(std::string_view& from, T& record) {
        ForEachPart(record, [&](auto& part) { Take(from, part); });
    }

    template <class T> static const std::string& TypeOf() {
        // Built once for each type. The null pointer only selects the overload of Describe and is
        // never followed.
        static const std::string type = Describe(static_cast<T*>(nullptr));
        return type;
    }
    static std::string Describe(bool*) { return "b"; }
    static std::string Describe(std::int32_t*) { return "i"; }
    static std::string Describe(std::int64_t*) { return "l"; }
    static std::string Describe(float*) { return "f"; }
    static std::string Describe(double*) { return "f"; }
    static std::string Describe(std::string*) { return "s"; }
    static std::string Describe(std::string_view*) { return "s"; }
    template <class T>
    requires std::is_enum_v<T>
    static std::string Describe(T*) {
        // An enumeration shares the "i" of a 32-bit number, so its size must be the same too.
        static_assert(sizeof(T) == 4);
        return "i";
    }
    template <class T> static std::string Describe(std::vector<T>*) { return "[" + TypeOf<T>() + "]"; }
    template <class T> static std::string Describe(OrderedSet<T>*) { return "[" + TypeOf<T>() + "]"; }
    template <class K, class V> static std::string Describe(OrderedMap<K, V>*) {
        return "{" + TypeOf<K>() + TypeOf<V>() + "}";
    }
    template <SavedRecord T> static std::string Describe(T*) {
        std::string parts;
        // ForEachPart needs an object to walk through, though only the types of its parts count.
        // UserPersistedRockEntry gives "(ii[(iii)])": two numbers and a list of drops.
        T empty;
        ForEachPart(empty, [&]<class Part>(Part&) { parts += TypeOf<Part>(); });
        return "(" + parts + ")";
    }

    template <class List> static void PutAll(std::string& to, const List& list, std::size_t size) {
        PutSize(to, size);
        for (const auto& element : list) Put(to, element);
    }

    // Sizes take four bytes, so they must stay below 2^32. A vector of the ints 7 and 8 takes 12
    // bytes: the size 2, then both numbers.
    static void PutSize(std::string& to, std::size_t size) { Put(to, static_cast<std::uint32_t>(size)); }
    static std::size_t TakeSize(std::string_view& from);
    static std::string_view TakeBytes(std::string_view& from, std::size_t size);
};
