#pragma once
#include <vector>

#include "engine/Vector3.h"

// Where something has been of late, for what it leaves behind.
class Trail {
public:
    explicit Trail(float seconds) : places(static_cast<std::size_t>(seconds / step) + 3) {}

    void Begin(Vector3 at);
    void Move(Vector3 to, float seconds);
    Vector3 PlaceBefore(float seconds) const;

private:
    static constexpr float step = 0.1f;  // s from one kept place to the next
    Vector3 Kept(std::size_t steps) const { return places[(newest + places.size() - steps) % places.size()]; }

    std::vector<Vector3> places;  // a ring
    std::size_t newest = 0;
    float sinceNewest = 0;
    Vector3 now;
};
