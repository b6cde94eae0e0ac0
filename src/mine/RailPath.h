#pragma once
#include <vector>

#include "engine/Vector3.h"

// A way in straight stretches from point to point, as rails run.
class RailPath {
public:
    RailPath() = default;
    RailPath(std::initializer_list<Vector3> points) : points(points) {}

    void Add(Vector3 point);  // unless the way has just been there
    RailPath Reversed() const;
    RailPath Curved() const;  // a B-spline: from end to end, and smoothly past the points between

    float Length() const { return LengthTo(static_cast<float>(points.size())); }
    float LengthTo(float index) const;  // to a place as IndexNear names it
    Vector3 At(float travelled) const;  // m from its beginning; before and after it, its ends

    // Two ways that meet after so many metres. If it is shorter, the second one is empty.
    std::pair<RailPath, RailPath> SplitAt(float distance) const;

    // How far along the way the place nearest to `place` is: 1.5 is halfway between the second and the third point.
    float IndexNear(Vector3 place) const;

    const std::vector<Vector3>& Points() const { return points; }

private:
    std::vector<Vector3> points;
};
