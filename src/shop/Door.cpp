/*
 * Takes a barrier and the objects linked to it away when opened, and brings them back when closed.
 * The base class animates the door itself, while the linked objects follow after a pause.
 */
#include "shop/Door.h"

#include "engine/Scene.h"
#include "services/EffectService.h"

static const Registered<Door> registeredDoor;

void Door::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("linkedObjects", linkedObjects);
    field("openEffect", openEffect);
}

void Door::ApplyState(int state) {
    if (state == 1) {
        SetFurnitureActive(false);
        // Still active means that the base class is shaking it away. On loading it is already off,
        // so the linked objects vanish at once, without the effect.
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
    Service<EffectService>().PlayEffect(openEffect.ToParam(Object().WorldPosition(), Object().World().Rotation()));
}

void Door::SetLinkedObjectsActive(bool active) {
    for (const auto& linked : linkedObjects)
        if (linked) linked->SetActive(active);
}
