#pragma once
#include "FullTown.h"
#include "GameCheck.h"
#include "ingame/InGamePhase.h"

// The same in a game that is played: a new one, or one in which everything is built.
class PlayCheck : protected GameCheck {
protected:
    explicit PlayCheck(bool hasEverything) : GameCheck({.begins = true, .trustsContent = true}) {
        game.scene.log = [this](const std::string& error) { Need(false, error); };
        if (hasEverything) OwnEverything(game.bootstrap->userCache);
        for (int i = 0; i < 600; ++i) game.Frame(1 / 60.0f);
    }

    InGamePhase& Phase() const { return static_cast<InGamePhase&>(game.scene.services.Get<InGameOrder>()); }
    const BrannicManager& World() const { return Phase().World(); }
};
