#include "player/PlayerKickTrigger.h"

#include "player/PlayerActor.h"

static const Registered<PlayerKickTrigger> registeredPlayerKickTrigger;

void PlayerKickTrigger::OnCreate() { actor = Object().FindInParents<PlayerActor>(); }

SceneObject& PlayerKickTrigger::Transform() const { return actor->Object(); }

void PlayerKickTrigger::Interaction(Ore& ore) { actor->KickInteraction(ore); }
