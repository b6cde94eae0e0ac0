/*
 * Places the children of an object row by row when it is created, with settings from its authored
 * fields. Each place follows from the child's index, the settings and the seed alone, apart from a
 * height that may be kept.
 */
#include "kit/PositionGrid.h"

#include <algorithm>

#include "engine/Noise.h"

static const Registered<PositionGrid> registeredPositionGrid;

void PositionGrid::Authored(Fields& field) {
    field("columnCount", columnCount, From(1));
    field("spacing", spacing);
    field("centerPivot", centerPivot);
    field("keepChildLocalY", keepChildLocalY);
    field("useZJitter", useZJitter);
    field("zJitterRatio", zJitterRatio);
    field("zJitterSeed", zJitterSeed);
}

void PositionGrid::ArrangeChildren() const {
    const auto& children = Object().Children();
    const int columns = std::max(columnCount, 1);
    // Rounds up, so that 9 children in 4 columns get 3 rows.
    const int rows = (static_cast<int>(children.size()) + columns - 1) / columns;
    const Vector2 gap{std::max(spacing.x, 0.01f), std::max(spacing.y, 0.01f)};
    // With 4 columns 1 m apart, the first stands at -1.5 and the last at 1.5.
    const Vector2 start = centerPivot ? Vector2{-gap.x * (columns - 1) / 2, -gap.y * (rows - 1) / 2} : Vector2{};
    const float reach = useZJitter ? gap.y * std::max(zJitterRatio, 0.0f) : 0;
    for (int i = 0; i < std::ssize(children); ++i) {
        const int row = i / columns, column = i % columns;
        const float noise =
            Noise(row * 0.31f + zJitterSeed * 0.017f, i * 0.11f + column * 0.47f + zJitterSeed * 0.029f);
        children[i]->SetPosition({start.x + gap.x * column, keepChildLocalY ? children[i]->Position().y : 0,
                                  start.y + gap.y * row + reach * (2 * noise - 1)});
    }
}
