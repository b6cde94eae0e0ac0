#include "engine/graphics/SeenThrough.h"

#include "engine/graphics/Visual.h"
#include "engine/graphics/Visuals.h"

static const Registered<SeenThrough> registeredSeenThrough;

void SeenThrough::Authored(Fields& field) { field("colour", colour, Required, AColour); }

void SeenThrough::OnCreate() { shape = Service<Visuals>().looks.ColourOf(colour); }
void SeenThrough::OnEnable() { Service<Visuals>().seenThrough = this; }

void SeenThrough::OnDisable() {
    const SeenThrough*& shown = Service<Visuals>().seenThrough;
    if (shown == this) shown = nullptr;
}

bool SeenThrough::Holds(const Visual& visual) const {
    constexpr float reach = 8;  // m; nobody has to look for the owner of what lies farther away
    const Vector3 way = visual.Object().WorldPosition() - Object().WorldPosition();
    if (Dot(way, way) > reach * reach) return false;
    return &visual.Object() == &Object() || visual.Object().IsUnder(Object());
}
