#include "uikit/UISimpleRotation.h"

static const Registered<UISimpleRotation> registeredUISimpleRotation;

void UISimpleRotation::Authored(Fields& field) {
    field("_rotationSpeed", rotationSpeed, Required);
    field("useUnscaledTime", useUnscaledTime);
}
