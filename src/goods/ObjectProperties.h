#pragma once
#include "contract/IObject.h"

// What somebody may want from a stand.

struct ObjectAll final : IObjectProperty {
    bool IsSatisfied(const IObject&) const override { return true; }
};

struct ObjectOnlyProduct final : IObjectProperty {
    bool IsSatisfied(const IObject& object) const override;
};

// Ore that can be forged, so no stone.
struct ObjectOnlyMaterial final : IObjectProperty {
    bool IsSatisfied(const IObject& object) const override;
};
