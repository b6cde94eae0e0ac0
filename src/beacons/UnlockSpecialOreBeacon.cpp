#include "beacons/UnlockSpecialOreBeacon.h"

#include "data/ResourceKey.h"
#include "shell/ResourceService.h"
#include "shell/SceneUtilities.h"

static const Registered<UnlockSpecialOreBeacon> registered;

void UnlockSpecialOreBeacon::OnBeaconUpdate(float seconds) {
    if (tradingPlayer) PayMoney(seconds);
}

// Only to be looked at: it has been paid already.
void UnlockSpecialOreBeacon::OnPaid() {
    auto& resources = Service<ResourceService>();
    SceneObject* mineral = resources.Get(ResourceKey::MINERAL_MINERAL, tradingPlayer->Transform().WorldPosition());
    if (!mineral) return;
    const auto release = [&resources, mineral] { resources.Release(mineral); };
    AttachTo(*mineral, Object(),
             {.duration = 0.35f, .jumpPower = 0.8f, .onArrived = release, .onInterrupted = release});
}
