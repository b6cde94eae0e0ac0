#pragma once
#include "engine/Fields.h"

// Clothes of other colours, so that few bodies make a crowd. It stands beside the Visual.
class Outfits final : public Component {
public:
    void Authored(Fields& field) override { field("colours", colours, Required, AColour); }

    void Wear(int turn);  // one after another; the first is the body as it is drawn

private:
    std::vector<OrderedMap<std::string, std::string>> colours;  // "plum" shall be "sage"
};
