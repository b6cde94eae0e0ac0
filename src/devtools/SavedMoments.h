#pragma once
#include "engine/SmallFiles.h"
#include "save/PassPhrase.h"
#include "save/UserDataRuntime.h"

class DesignData;

// Whole games beside the one that is played: moments that developers keep under a name, and saves that the game has set
// aside, also those of older versions.
class SavedMoments {
public:
    // `folder` holds the saves of the game that is played, and everything here lies beside it.
    SavedMoments(SmallFiles& files, std::filesystem::path folder, const DesignData& design);

    std::vector<std::string> Names() const;
    std::string About(const std::string& name) const;  // its name, and why and when the game has set it aside
    void Keep(const std::string& name, const UserDataRuntime& data, int version);

    // Or the path of a game from elsewhere. Throws, with the reason.
    UserDataRuntime Read(const std::string& nameOrPath);

private:
    PassPhrase PhraseFor(const std::filesystem::path& game) const;

    SmallFiles& files;
    const std::filesystem::path folder;
    const DesignData& design;
};
