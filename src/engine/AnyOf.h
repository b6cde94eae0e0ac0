#pragma once
#include "engine/Random.h"

// One of them, none more likely than another. There must be one.
template <class List> auto& AnyOf(List& list, Random& random) {
    return list[random.Below(static_cast<int>(std::size(list)))];
}
