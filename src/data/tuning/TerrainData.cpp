#include "data/tuning/TerrainData.h"

#include "engine/Fields.h"

void TerrainData::Authored(Fields& field) {
    field("corner", corner, Required);
    field("size", size, Required);
    field("layers", layers, Required);
    for (const auto& [name, colours] : layers)
        if (colours.size() != 2) throw std::runtime_error("the terrain's layer " + name + " needs two colours.");
}

TerrainRect TerrainRect::Union(const TerrainRect& other) const {
    if (IsEmpty()) return other;
    if (other.IsEmpty()) return *this;
    const int left = std::min(x, other.x), low = std::min(y, other.y);
    return {left, low, std::max(x + width, other.x + other.width) - left,
            std::max(y + height, other.y + other.height) - low};
}

TerrainRect TerrainRect::Common(const TerrainRect& other) const {
    const int left = std::max(x, other.x), low = std::max(y, other.y);
    const TerrainRect common{left, low, std::min(x + width, other.x + other.width) - left,
                             std::min(y + height, other.y + other.height) - low};
    return common.IsEmpty() ? TerrainRect() : common;
}
