/*
 * Accepts any object, throws it spinning to the destination and releases it when it arrives.
 */
#include "shop/TrashCan.h"

#include "contract/IObject.h"
#include "kit/SceneUtilities.h"

static const Registered<TrashCan> registeredTrashCan;

void TrashCan::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("destination", destination, Required);
    field("moveDuration", moveDuration, AMoment);
    field("jumpPower", jumpPower);
    field("spinDegrees", spinDegrees);
}

bool TrashCan::TryTake(IObject& object, float delay) {
    const Ref<IObject> thrown = object;
    // Delay and flight take time, so the reference is checked again on arrival, in case the object
    // has gone by then.
    const auto release = [thrown] {
        if (thrown) thrown->Release();
    };
    AttachTo(
        object.Transform(), *destination,
        {.duration = moveDuration, .jumpPower = jumpPower, .spin = spinDegrees, .delay = delay, .onArrived = release});
    return true;
}
