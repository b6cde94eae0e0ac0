#pragma once
#include "engine/Fields.h"

class DesignData;
class InGameCommand;
class UserCacheService;

// What is requested when something that takes time is done; may be empty.
using NextCommand = std::shared_ptr<const InGameCommand>;

// Asks the game to change the world, or what one sees of it: build a stand, hire somebody, look at a place, wait.
// Commands are written in content, for steps of the onboarding, quests and pads; a few are made in code. They say only
// what; CommandExecutor does it, and so lets content name it. One command can be requested any number of times.
class InGameCommand : public Authorable {
public:
    // What stays of it in a save. The game that carries it out asks here, and so does whoever wants to know where it
    // would lead without playing. False: there was nothing to change.
    virtual bool ApplyTo(UserCacheService&, const DesignData&) const { return false; }

    // What it requests by itself, sooner or later; some may be empty.
    virtual std::vector<NextCommand> Next() const { return {}; }
};

// Does something with the command and all that follow from it, in their order.
void ForEachCommand(const NextCommand& command, const std::function<void(const InGameCommand&)>& visit);
void ForEachCommand(const std::vector<NextCommand>& commands, const std::function<void(const InGameCommand&)>& visit);
