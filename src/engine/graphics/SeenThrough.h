#pragma once
#include "engine/Fields.h"
#include "engine/graphics/Colour.h"

class Visual;

// Whoever bears this is also seen where something hides him, and so is what he carries: as a flat shape in one colour.
// Only one at a time does.
class SeenThrough final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    Colour Shape() const { return shape; }
    bool Holds(const Visual& visual) const;

private:
    std::string colour;  // of the palette
    Colour shape;
};
