#pragma once
#include "engine/Fields.h"
#include "engine/Vector2.h"

// Lays out the children of its object in rows, each a little out of line, so that nobody has to work out their places.
// The same seed always gives the same picture.
class PositionGrid final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override { ArrangeChildren(); }

    void ArrangeChildren() const;

    int columnCount = 4;
    Vector2 spacing{1, 1};        // m, across and ahead
    bool centerPivot = true;      // else it begins at the first child
    bool keepChildLocalY = true;  // else they stand on the ground
    bool useZJitter = true;
    float zJitterRatio = 0.1f;  // of the way between two rows
    int zJitterSeed = 12345;
};
