/*
 * Measures, cuts and smooths a line through points. A place on it is named either in metres from
 * the beginning, as At and SplitAt take it, or by a point index with a fraction, which IndexNear
 * gives and LengthTo turns into metres. Reversed, Curved and SplitAt leave this path as it is and
 * return new ones.
 */
#include "mine/RailPath.h"

#include <algorithm>

void RailPath::Add(Vector3 point) {
    if (points.empty() || (point - points.back()).Length() > 0.01f) points.push_back(point);
}

RailPath RailPath::Reversed() const {
    RailPath reversed = *this;
    std::ranges::reverse(reversed.points);
    return reversed;
}

RailPath RailPath::Curved() const {
    const int last = static_cast<int>(points.size()) - 1;
    const auto isOnTheWay = [this](Vector3 point) {
        const RailPath straight{points.front(), points.back()};
        return (straight.At(straight.IndexNear(point) * straight.Length()) - point).Length() < 0.001f;
    };
    // An empty path gives last = -1 and stops here, before front and back are called on no points.
    if (last < 2 || std::ranges::all_of(points, isOnTheWay)) return *this;
    const auto at = [&](int i) { return points[std::clamp(i, 0, last)]; };
    constexpr int steps = 8;  // from point to point
    RailPath curve{points.front()};
    // Indices outside the path are clamped to its ends. So for i = -2 and t = 0 the first point
    // has the weights 1 + 4 + 1, a full six sixths: the curve begins right on it, and ends on the
    // last point likewise.
    for (int i = -2; i < last; ++i)
        for (int step = 1; step <= steps; ++step) {
            const float t = static_cast<float>(step) / steps, rest = 1 - t;
            curve.Add((at(i) * (rest * rest * rest) + at(i + 1) * (3 * t * t * t - 6 * t * t + 4) +
                       at(i + 2) * (3 * rest * rest * rest - 6 * rest * rest + 4) + at(i + 3) * (t * t * t)) *
                      (1 / 6.0f));
        }
    // Add may have dropped the last sample as too close to the one before, so the exact end is put
    // in here.
    curve.points.back() = points.back();
    return curve;
}

float RailPath::LengthTo(float index) const {
    float length = 0;
    // Index 1.5 takes the whole first stretch, as min(1.5, 1) is 1, and half of the second.
    for (std::size_t i = 1; i < points.size() && static_cast<float>(i) < index + 1; ++i)
        length += (points[i] - points[i - 1]).Length() * std::min(index - static_cast<float>(i) + 1, 1.0f);
    return length;
}

Vector3 RailPath::At(float travelled) const {
    if (points.empty()) return {};
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Vector3 way = points[i] - points[i - 1];
        const float length = way.Length();
        if (length <= 0.001f) continue;
        if (travelled <= length) return points[i - 1] + way * (std::max(travelled, 0.0f) / length);
        travelled -= length;
    }
    return points.back();
}

std::pair<RailPath, RailPath> RailPath::SplitAt(float distance) const {
    if (points.empty()) return {};
    RailPath first{points.front()}, second;
    if (distance <= 0) return {first, *this};
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Vector3 way = points[i] - points[i - 1];
        const float length = way.Length();
        // An empty second way means that the cut is still to come. For points at 0, 10 and 20 m
        // and a distance of 15, the first stretch leaves 5, and both ways get the point at 15.
        if (second.points.empty()) {
            if (distance > length) {
                first.points.push_back(points[i]);
                distance -= length;
                continue;
            }
            const Vector3 cut = length <= 0.001f ? points[i - 1] : points[i - 1] + way * (distance / length);
            first.points.push_back(cut);
            second.points.push_back(cut);
        }
        second.points.push_back(points[i]);
    }
    return {first, second};
}

float RailPath::IndexNear(Vector3 place) const {
    float nearest = 0, shortest = 1e30f;
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Vector3 way = points[i] - points[i - 1];
        const float share = std::clamp(Dot(place - points[i - 1], way) / std::max(Dot(way, way), 1e-12f), 0.0f, 1.0f);
        const float distance = (points[i - 1] + way * share - place).Length();
        // On a tie the earlier stretch is kept.
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = static_cast<float>(i) - 1 + share;
    }
    return nearest;
}
