#pragma once
#include <map>
#include <string>

#include "engine/Vector2.h"

// The corners, the sides and the middle of a rectangle, as shares of its width and height: where something in it keeps
// to. Content calls them by the same names.
struct Anchor {
    static constexpr Vector2 topLeft{0, 1}, top{0.5f, 1}, topRight{1, 1};
    static constexpr Vector2 left{0, 0.5f}, center{0.5f, 0.5f}, right{1, 0.5f};
    static constexpr Vector2 bottomLeft{0, 0}, bottom{0.5f, 0}, bottomRight{1, 0};

    static const std::map<std::string, Vector2>& Names() {
        static const std::map<std::string, Vector2> names = {
            {"topLeft", topLeft},        {"top", top},     {"topRight", topRight},     {"left", left},
            {"center", center},          {"right", right}, {"bottomLeft", bottomLeft}, {"bottom", bottom},
            {"bottomRight", bottomRight}};
        return names;
    }
};
