#pragma once
#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/Vector2.h"

// Finds the nearest of many points quickly. Each level halves the rectangle both ways; only the one smallest part in
// which one asks is searched, so something nearer beyond its border is not found.
template <class T> class PointTree {
public:
    // With 1 level, the whole is one part, which also takes what lies outside.
    PointTree(Vector2 center, Vector2 size, int depthLimit)
        : corner(center - size * 0.5f),
          size(size),
          sides(depthLimit > 0 ? 1 << (depthLimit - 1) : throw std::invalid_argument("depthLimit")) {
        parts.resize(static_cast<std::size_t>(sides) * sides);
    }

    // False: it lies outside. Within one part, a thing has one place, the last.
    bool Add(const T& target, Vector2 place) {
        const auto part = PartAt(place);
        if (part) parts[*part].insert_or_assign(target, place);
        return part.has_value();
    }
    void Remove(const T& target) {
        for (auto& part : parts) part.erase(target);
    }

    std::optional<T> TryGetNearby(Vector2 place) const {
        const auto part = PartAt(place);
        if (!part || parts[*part].empty()) return {};
        const auto distance = [&](const auto& entry) { return (entry.second - place).Length(); };
        return std::ranges::min_element(parts[*part], {}, distance)->first;
    }

private:
    // On a border, the part to the left or below has it.
    std::optional<std::size_t> PartAt(Vector2 place) const {
        if (sides == 1) return 0;
        const Vector2 inside = place - corner;
        if (inside.x < 0 || inside.y < 0 || inside.x > size.x || inside.y > size.y) return {};
        const auto index = [this](float along, float whole) {
            return static_cast<std::size_t>(std::max(std::ceil(along / whole * static_cast<float>(sides)), 1.0f)) - 1;
        };
        return index(inside.y, size.y) * sides + index(inside.x, size.x);
    }

    Vector2 corner;
    Vector2 size;
    int sides;
    std::vector<std::map<T, Vector2>> parts;
};
