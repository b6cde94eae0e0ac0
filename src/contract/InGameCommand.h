#pragma once
#include "engine/Fields.h"

// Asks the game to change the world, or what one sees of it: build a stand, hire somebody, look at a place, wait.
// Commands are written in content, for steps of the onboarding, quests and pads; a few are made in code. They say only
// what; CommandExecutor does it, and so lets content name it. One command can be requested any number of times.
class InGameCommand : public Authorable {};

// What is requested when something that takes time is done; may be empty.
using NextCommand = std::shared_ptr<const InGameCommand>;
