#pragma once
#include "engine/Fields.h"

// By which tokens the other attribution service knows events, in the order in which players come to them.
struct AltAttributionEvents {
    void Authored(Fields& field);

    OrderedMap<std::string, std::string> tokens;  // by the names of the events
};
