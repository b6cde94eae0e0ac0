/*
 * Turns the touch of a collider into an attempt to change the playground. A touch only tells the
 * interactor found among the collider's parents; the journey itself starts in TryTeleport, which
 * reports the attempt and then refuses it or orders the change. The cave pointer is set by
 * TeleportCave, and without it ApplyState does nothing.
 */
#include "mine/TeleportBeacon.h"

#include "contract/IBeaconInteractor.h"
#include "contract/IPlayerActor.h"
#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "engine/physics/Collider.h"
#include "mine/TeleportCave.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"

static const Registered<TeleportBeacon> registeredTeleportBeacon;

void TeleportBeacon::ApplyState(int state) {
    if (!cave) return;
    cave->ApplyState(state);
    cave->SetOnboardingBlock(targetPlaygroundType == PlaygroundType::OnGround);
}

void TeleportBeacon::TryTeleport(IBeaconInteractor& interactor) {
    const bool leadsIntoMine = targetPlaygroundType != PlaygroundType::OnGround;
    // Sent before the check for carried things, so a refused attempt is reported too.
    order->SendInGameEvent(MineEvent(leadsIntoMine ? MineEventType::TryEnterMine : MineEventType::TryExitFromMine, 1));
    auto* miner = dynamic_cast<IPlayerActor*>(&interactor);
    if (miner && leadsIntoMine && miner->HasCarriedObject()) {
        // Any carried object keeps him out and shows the bubble, but the sound and the event come
        // only with a product.
        if (miner->HasCarriedProduct()) {
            Service<SoundService>().PlaySoundEffect(
                NeedSettings<SoundEffectDataSO>(Service<ResourceService>(), "Data/HandsFullSound.asset").ToParam());
            order->SendInGameEvent(InteractionBlocked());
        }
        miner->SetBlockBubble(true);
        return;
    }
    if (miner) miner->SetBlockBubble(false);
    order->ChangePlayGround(targetPlaygroundType, *this);
}

void TeleportBeacon::OnTouchEnter(Collider& other) {
    if (auto* interactor = other.Object().FindInParents<IBeaconInteractor>()) interactor->Interaction(*this);
}

void TeleportBeacon::OnTouchExit(Collider& other) {
    if (auto* miner = other.Object().FindInParents<IPlayerActor>()) miner->SetBlockBubble(false);
}
