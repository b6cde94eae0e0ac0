#pragma once
#include <filesystem>
#include <map>

#include "engine/SecretBox.h"

// Locks saved files. It is a setting of the build and the same for everybody, so each installation can go on with a
// copy of any game. Earlier versions made one for each player, in files beside his saves: what it has locked still
// opens.
class PassPhrase {
public:
    explicit PassPhrase(std::filesystem::path own);

    std::string Lock(std::string_view bytes) { return box.Lock(bytes); }
    bool HasLocked(std::string_view bytes) { return box.Open(bytes).has_value(); }

    // Throws if the disk fails to read the player's own, which may be needed.
    std::optional<std::string> Open(std::string_view locked);

private:
    const std::filesystem::path own;
    SecretBox box;
    std::map<std::string, SecretBox> earlier;  // by pass phrases
};
