#pragma once
#include <algorithm>

#include "engine/Fields.h"

// Fields of which content may ask too much. Each takes what comes nearest, and a designer hears of it.

template <class T>
void AtLeast(Fields& field, const char* name, T& value, std::type_identity_t<T> least, FieldNeed need = Optional) {
    field(name, value, need, From(least));
    value = std::max(value, least);
}

// Two ends of a range, in whichever order.
template <class T> void Range(Fields& field, const char* lowName, T& low, const char* highName, T& high) {
    field(lowName, low);
    field(highName, high);
    if (low > high) std::swap(low, high);
}
