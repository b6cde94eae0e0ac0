#include "shop/Door.h"

#include "engine/Scene.h"

static const Registered<Door> registered;

void Door::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("linkedObjects", linkedObjects);
}

void Door::ApplyState(int state) {
    if (state == 1) {
        SetFurnitureActive(false);
        if (Object().IsActiveSelf()) {
            Object().scene.Run(OpenLinked());  // it still shakes itself away, and takes this component with it
        } else {
            SetLinkedObjectsActive(false);
        }
    } else if (state == 0) {
        SetFurnitureActive(true);
        SetLinkedObjectsActive(true);
    }
}

Task<> Door::OpenLinked() {
    co_await Seconds(0.5f);
    SetLinkedObjectsActive(false);
}

void Door::SetLinkedObjectsActive(bool active) {
    for (const auto& linked : linkedObjects)
        if (linked) linked->SetActive(active);
}
