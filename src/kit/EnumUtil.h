#pragma once
#include <algorithm>
#include <vector>

#include "engine/AnyOf.h"
#include "engine/EnumNames.h"

// Any value of an enumeration but some, none more likely than another. If there is no other: the one that is 0.
template <class E> E GetRandomValueWithIgnoreValues(Random& random, std::initializer_list<E> ignoreValues) {
    std::vector<E> others;
    for (const auto& [value, name] : NamesOf(E{}))
        if (!std::ranges::count(ignoreValues, value)) others.push_back(value);
    return others.empty() ? E{} : AnyOf(others, random);
}
