/*
 * Registers both kinds of marker and reads their authored fields; the key is required for a
 * widget, but not in the world.
 */
#include "guide/GuideFocusTargetMarker.h"

static const Registered<GuideFocusTargetMarker> registeredGuideFocusTargetMarker;
static const Registered<GuideFocusUiTargetMarker> registeredGuideFocusUiTargetMarker;

void GuideFocusTargetMarker::Authored(Fields& field) {
    field("targetKey", targetKey);
    field("arrowOffset", arrowOffset);
}

void GuideFocusUiTargetMarker::Authored(Fields& field) {
    field("targetKey", targetKey, Required);
    field("uiPointerOffset", uiPointerOffset);
}
