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

float RailPath::Length() const {
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += (points[i] - points[i - 1]).Length();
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
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = static_cast<float>(i) - 1 + share;
    }
    return nearest;
}
