#include "mine/TeleportBeacon.h"

#include <cmath>
#include <utility>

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

void TeleportBeacon::Authored(Fields& field) {
    field("targetPlaygroundType", targetPlaygroundType);
    field("mayBePassed", mayBePassed);
    field("wall", wall);
}

void TeleportBeacon::ApplyState(int state) {
    if (!cave) return;
    cave->ApplyState(state);
    cave->SetOnboardingBlock(targetPlaygroundType == PlaygroundType::OnGround);
}

void TeleportBeacon::TryTeleport(IBeaconInteractor& interactor) {
    const bool leadsIntoMine = targetPlaygroundType != PlaygroundType::OnGround;
    order->SendInGameEvent(MineEvent(leadsIntoMine ? MineEventType::TryEnterMine : MineEventType::TryExitFromMine, 1));
    auto* miner = dynamic_cast<IPlayerActor*>(&interactor);
    if (miner && leadsIntoMine && miner->HasCarriedObject()) {
        if (miner->HasCarriedProduct()) {
            Service<SoundService>().PlaySoundEffect(
                NeedSettings<SoundEffectDataSO>(Service<ResourceService>(), "Data/HandsFullSound.asset").ToParam());
            order->SendInGameEvent(InteractionBlocked());
        }
        Refuse(*miner, true);
        return;
    }
    if (miner) Refuse(*miner, false);
    order->ChangePlayGround(targetPlaygroundType, *this);
}

void TeleportBeacon::Refuse(IPlayerActor& miner, bool isRefused) {
    miner.SetBlockBubble(isRefused);
    if (wall) wall->SetActive(isRefused);
}

void TeleportBeacon::OnTouchEnter(Collider& other) {
    if (cave && cave->IsShut()) return;  // its pad reaches out under the door
    auto* interactor = other.Object().FindInParents<IBeaconInteractor>();
    if (!interactor) return;
    isUndecided = mayBePassed;
    lastPlace = Object().World().OwnPoint(other.Object().WorldPosition());
    lastMove = Time().now;
    if (!isUndecided) interactor->Interaction(*this);
}

void TeleportBeacon::OnTouchStay(Collider& other) {
    if (!isUndecided) return;
    auto* interactor = other.Object().FindInParents<IBeaconInteractor>();
    if (!interactor || IsPassing(other.Object())) return;
    isUndecided = false;
    interactor->Interaction(*this);
}

bool TeleportBeacon::IsPassing(const SceneObject& visitor) {
    constexpr float moment = 0.25f;  // s that he may stand still on his way; by then he digs, if he has come for a rock
    constexpr float slant = 0.35f;   // how much nearer he may come with each metre
    constexpr float least = 0.002f;  // m; less is no step
    const Vector3 place = Object().World().OwnPoint(visitor.WorldPosition());
    const Vector3 step = place - std::exchange(lastPlace, place);
    const bool hasMoved = std::hypot(step.x, step.z) >= least;
    const auto* miner = visitor.FindInParents<IPlayerActor>();
    if (hasMoved) {
        lastMove = Time().now;
    } else if (miner && miner->IsDigging()) {
        lastMove = INFINITY;  // afterwards he may rest there
    }
    return hasMoved ? -step.z < std::fabs(step.x) * slant : Time().now - lastMove < moment;
}

void TeleportBeacon::OnTouchExit(Collider& other) {
    if (auto* miner = other.Object().FindInParents<IPlayerActor>()) Refuse(*miner, false);
}
