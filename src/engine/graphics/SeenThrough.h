#pragma once
#include "engine/Fields.h"
#include "engine/graphics/Colour.h"

class Visual;

// Whoever bears this is also seen where something hides him, as a flat shape in one colour. What he carries isn't: that
// would be a large patch beside him. Only one at a time bears it.
class SeenThrough final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    Colour Shape() const { return shape; }
    bool Shows(const Visual& visual) const;

private:
    std::string colour;  // of the palette
    Colour shape;
};
