/*
 * Ties a cave to its beacon and sets how the cave looks. State reaches it through the beacon,
 * whose ApplyState calls the one here and then SetOnboardingBlock. LeadTo sets the playground to
 * which the beacon sends, and the model with it.
 */
#include "mine/TeleportCave.h"

#include "engine/graphics/Visual.h"
#include "shop/Door.h"

static const Registered<TeleportCave> registeredTeleportCave;

void TeleportCave::Authored(Fields& field) {
    field("beacon", beacon, Required);
    field("obstacle", obstacle);
    field("onboardingObstacle", onboardingObstacle);
    field("spawn", spawn, Required);
    field("inPt", inPt, Required);
    field("outPt", outPt, Required);
}

void TeleportCave::OnCreate() { beacon->cave = this; }

void TeleportCave::Initialize(InGameOrder& inGameOrder, PlaceType placeType) {
    // Cave and place are set before the beacon's own Initialize, which can thus rely on them.
    beacon->cave = this;
    beacon->placeType = placeType;
    beacon->Initialize(inGameOrder);
}

void TeleportCave::LeadTo(PlaygroundType mine) {
    beacon->targetPlaygroundType = mine;
    const char* model = mine == PlaygroundType::UnGround_Gold     ? "TeleportGold"
                        : mine == PlaygroundType::UnGround_Silver ? "TeleportSilver"
                                                                  : "TeleportBronze";
    // The new names begin with Teleport too, so a later LeadTo finds the same visuals again.
    for (Visual* visual : Object().FindInChildren<Visual>())
        if (visual->Model().starts_with("Teleport"))
            visual->Show(model, {.hidden = {"obstacle", "onboardingObstacle"}});
}

void TeleportCave::ApplyState(int state) {
    // A cave without a door keeps its look, whatever the state.
    if (!obstacle) return;
    obstacle->ApplyState(state);
    auto* wayHome = Object().Find<Visual>();  // in the town, nothing calls him in
    if (!wayHome) return;
    LookOptions look{.hidden = {"obstacle"}};
    if (state == 0) look.hidden.insert({"daylight", "sign"});
    wayHome->Show(wayHome->Model(), look);
}

void TeleportCave::SetOnboardingBlock(bool active) {
    if (onboardingObstacle) onboardingObstacle->SetActive(active);
}
