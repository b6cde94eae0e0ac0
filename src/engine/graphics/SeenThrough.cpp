/*
 * Enters its component in the one slot that Visuals has for this; whichever was enabled last holds
 * it.
 */
#include "engine/graphics/SeenThrough.h"

#include "engine/graphics/Visual.h"
#include "engine/graphics/Visuals.h"

static const Registered<SeenThrough> registeredSeenThrough;

void SeenThrough::Authored(Fields& field) { field("colour", colour, Required, AColour); }

void SeenThrough::OnCreate() { shape = Service<Visuals>().looks.ColourOf(colour); }
void SeenThrough::OnEnable() { Service<Visuals>().seenThrough = this; }

void SeenThrough::OnDisable() {
    const SeenThrough*& shown = Service<Visuals>().seenThrough;
    // Another one may have taken the slot in the meantime, and must not lose it.
    if (shown == this) shown = nullptr;
}

bool SeenThrough::Shows(const Visual& visual) const { return &visual.Object() == &Object(); }
