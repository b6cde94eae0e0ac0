#pragma once
#include <string>
#include <vector>

#include "engine/OrderedMap.h"
#include "engine/Vector2.h"

class Fields;

// The ground of the town, as it is painted: a map of weights for its layers, over a square.
struct TerrainData {
    void Authored(Fields& field);

    static constexpr int alphamapResolution = 512;  // texels of a side

    Vector2 corner;                                            // x and z
    Vector2 size;                                              // m
    OrderedMap<std::string, std::vector<std::string>> layers;  // by name: a colour, and that of second tone or edges
};

// A part of the terrain, in texels or in cells.
struct TerrainRect {
    bool IsEmpty() const { return width <= 0 || height <= 0; }
    TerrainRect Union(const TerrainRect& other) const;  // the smallest that holds both; an empty one does not count
    TerrainRect Common(const TerrainRect& other) const;
    bool operator==(const TerrainRect&) const = default;

    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
};
