/*
 * Turns the index of a stacked item into a local position: columns fill first, then rows, then
 * layers.
 */
#include "shop/StackLayout.h"

#include "kit/FieldLimits.h"

void StackLayout::Authored(Fields& field) {
    // GetLocalPos divides by columns and by their product with rows, so neither may be 0.
    AtLeast(field, "columns", columns, 1);
    AtLeast(field, "rows", rows, 1);
    field("spacing", spacing);
    field("layerHeight", layerHeight);
    field("visualLimit", visualLimit, From(0));
    field("columnOffset", columnOffset);
    field("columnAxisType", columnAxisType);
    field("rowAxisType", rowAxisType);
    field("layerAxisType", layerAxisType);
}

Vector3 StackLayout::GetLocalPos(int index) const {
    if (!IsWithinVisualLimit(index)) index = visualLimit - 1;
    // With 3 columns and 2 rows, index 7 is second in its layer: column 1, row 0, layer 1.
    const int inLayer = index % (columns * rows);
    const int column = inLayer % columns;
    const int row = inLayer / columns;
    const int layer = index / (columns * rows);
    // Columns and rows are centred on the origin: 3 columns at spacing 2 stand at -2, 0 and 2.
    // Layers start at 0 instead.
    Vector3 place = SetAxis({}, columnAxisType, spacing.x * (column - (columns - 1) * 0.5f));
    place = SetAxis(place, rowAxisType, spacing.y * (row - (rows - 1) * 0.5f));
    place = SetAxis(place, layerAxisType, layerHeight * layer);
    return place + columnOffset * column;
}

Vector3 StackLayout::SetAxis(Vector3 vector, AxisType axis, float value) {
    switch (axis) {
        case AxisType::PosX: vector.x = value; break;
        case AxisType::NegX: vector.x = -value; break;
        case AxisType::PosY: vector.y = value; break;
        case AxisType::NegY: vector.y = -value; break;
        case AxisType::PosZ: vector.z = value; break;
        case AxisType::NegZ: vector.z = -value; break;
    }
    return vector;
}
