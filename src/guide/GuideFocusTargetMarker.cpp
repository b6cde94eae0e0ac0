#include "guide/GuideFocusTargetMarker.h"

static const Registered<GuideFocusTargetMarker> registered;
static const Registered<GuideFocusUiTargetMarker> registeredOnScreen;

void GuideFocusUiTargetMarker::Authored(Fields& field) {
    field("targetKey", targetKey, Required);
    field("uiPointerOffset", uiPointerOffset);
}
