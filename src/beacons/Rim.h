#pragma once
#include <algorithm>
#include <array>

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TouchListener.h"

// The ground around a place that serves whoever stands in it: he who comes so near means it, unless he stands in
// another place, too.
class Rim : public Component, public StayListener {
protected:
    template <class IsMeant> bool TouchesZone(const Collider& visitor, IsMeant isMeant) const {
        std::array<Collider*, 8> found;
        const LayerMask zones = Object().Need<Collider>().Layer();
        const std::size_t count = Service<Physics>().Find(visitor.Space(), zones, found);
        return std::any_of(found.begin(), found.begin() + count, isMeant);
    }
};
