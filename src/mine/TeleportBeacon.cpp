#include "mine/TeleportBeacon.h"

#include <cmath>

#include "contract/GuidanceCommands.h"
#include "contract/IBeaconInteractor.h"
#include "contract/IPlayerActor.h"
#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "engine/AtExit.h"
#include "engine/physics/Collider.h"
#include "mine/TeleportCave.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"

static const Registered<TeleportBeacon> registeredTeleportBeacon;

static constexpr double soon = 10;  // s after he has come; later he means it

void TeleportBeacon::Authored(Fields& field) {
    field("targetPlaygroundType", targetPlaygroundType);
    field("mayBePassed", mayBePassed);
    field("wall", wall);
    field("threshold", threshold);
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
        unloading.Stop();
        unloading = Run(ShowWhereToUnload(*miner));
        return;
    }
    if (miner) Refuse(*miner, false);
    arrival.Stop();
    order->ChangePlayGround(targetPlaygroundType, *this);
}

void TeleportBeacon::Refuse(IPlayerActor& miner, bool isRefused) {
    miner.SetBlockBubble(isRefused);
    if (wall) wall->SetActive(isRefused);
}

// If somebody still wants what he has, the guide leads there instead of to the bin.
Task<> TeleportBeacon::ShowWhereToUnload(Ref<IPlayerActor> miner) {
    constexpr double enough = 60;                    // s, after which he keeps the rest on purpose
    constexpr float aboveIt = -1;                    // m, as everywhere
    order->CompleteGuideFocus(PlaceType::TrashCan);  // there may be room elsewhere since he was refused before
    order->RequestInGameCommand(
        std::make_shared<SetGuideFocusCommand>(PlaceType::TrashCan, PlaygroundType::OnGround, aboveIt));
    const double began = Time().now;
    const int load = miner->CountCarried();
    co_await Until([&] {
        const int rest = miner ? miner->CountCarried() : 0;
        return rest == 0 || (rest < load && Time().now > began + enough);
    });
    order->CompleteGuideFocus(PlaceType::TrashCan);
}

void TeleportBeacon::OnTouchEnter(Collider& other) {
    if (cave && cave->IsShut()) return;  // its pad reaches out under the door
    auto* interactor = other.Object().FindInParents<IBeaconInteractor>();
    if (!interactor) return;
    const auto* miner = other.Object().FindInParents<IPlayerActor>();
    const bool hasDoneHisWork = miner && miner->HasFullBackpack() && Time().now > cameAt + soon;
    isUndecided = mayBePassed && !hasDoneHisWork;
    if (!isUndecided) return interactor->Interaction(*this);
    gait.Begin(Object(), other.Object(), Time().now);
    constexpr float inside = 0.45f, atWall = 0.8f;  // m before it
    constexpr float beside = 0.9f;                  // m from the middle of the way
    const Vector3 place = Object().World().OwnPoint(other.Object().WorldPosition());
    comesAlongWall = std::fabs(place.x) > beside && place.z < atWall;
    if (threshold && place.z > inside) threshold->SetActive(true);
}

void TeleportBeacon::OnTouchStay(Collider& other) {
    if (!isUndecided) return;
    auto* interactor = other.Object().FindInParents<IBeaconInteractor>();
    if (!interactor || IsPassing(other.Object())) return;
    isUndecided = false;
    if (threshold) threshold->SetActive(false);
    interactor->Interaction(*this);
}

bool TeleportBeacon::IsPassing(const SceneObject& visitor) {
    constexpr float straight = 22, roughly = 52, hardly = 60;  // degrees
    if (arrival.IsRunning()) return !Gait::LooksIn(Object(), visitor, straight);
    const bool hasStopped = gait.HasStopped(Object(), visitor, Time().now);
    const auto* miner = visitor.FindInParents<IPlayerActor>();
    const bool wantsHome = miner && miner->HasHalfBackpack();
    return !hasStopped && !Gait::LooksIn(Object(), visitor, wantsHome ? hardly : comesAlongWall ? straight : roughly);
}

void TeleportBeacon::LetLeave(SceneObject& visitor) {
    if (mayBePassed) arrival = Run(WaitUntilAway(visitor));
}

Task<> TeleportBeacon::WaitUntilAway(Ref<SceneObject> visitor) {
    constexpr float away = 3.2f;  // m
    cameAt = Time().now;
    if (threshold) threshold->SetActive(true);
    const AtExit open([this] {
        if (threshold) threshold->SetActive(false);
    });
    co_await Until([&] {
        if (!visitor || Time().now > cameAt + soon) return true;
        if ((visitor->WorldPosition() - Object().WorldPosition()).Length() > away) return true;
        const auto* miner = visitor->FindInParents<IPlayerActor>();
        return miner && miner->HasFullBackpack();  // from the rocks beside the door
    });
}

void TeleportBeacon::OnTouchExit(Collider& other) {
    if (auto* miner = other.Object().FindInParents<IPlayerActor>()) Refuse(*miner, false);
    if (threshold && !arrival.IsRunning()) threshold->SetActive(false);
}
