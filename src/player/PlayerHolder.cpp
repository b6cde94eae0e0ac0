/*
 * Binds the template's parts to their authored names; Actor() and Visual() dereference theirs
 * unchecked and so count on Required here.
 */
#include "player/PlayerHolder.h"

static const Registered<PlayerHolder> registeredPlayerHolder;

void PlayerHolder::Authored(Fields& field) {
    field("actor", actor, Required);
    field("visual", visual, Required);
    field("expUpEffect", expUpEffect, Required);
    field("buffEffect", buffEffect, Required);
    field("buffAura", buffAura, Required);
    field("backpack", backpack, Required);
    field("statusID", statusID, Noun{"StatusData"});
}
