/*
 * Tells the version and whether it may be played: 1.4 or 1.4.2 only with OnCheat.
 */
#include "install/RuntimeEnvironment.h"

#include "kit/CollectionExtensions.h"

std::string RuntimeEnvironment::ThisVersion() { return GAME_VERSION; }

bool RuntimeEnvironment::MayBePlayed() const {
    const std::vector<std::string> parts = ToStringList(version, '.');
    return OnCheat || (parts.size() == 3 && parts[2] == "0");
}
