#pragma once
#include "data/names/OreType.h"
#include "engine/Fields.h"

class Visual;

// What one sees of an ore. Each kind has several shapes, and every lump gets one of them by chance.
class OreVisual final : public Component {
public:
    void Authored(Fields& field) override { field("variants", variants, Required, AModel); }
    void Initialize(OreType type);
    void SetShadow(bool isCast);

private:
    std::vector<std::string> variants;  // models
};
