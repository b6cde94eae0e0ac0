#pragma once
#include <optional>

#include "devtools/CheatActions.h"
#include "devtools/CheatKeys.h"
#include "devtools/CheatUIPresenter.h"

struct UserDataRuntime;

// Everything that a developer run adds to the game: buttons, keys, the cheat console, and jumps in the onboarding.
class DeveloperTools final : public DeveloperGuest {
public:
    explicit DeveloperTools(const DeveloperAccess& game);
    void Tick() override;

    // The player stands at this step, as if he had played the ones before. If that can't be, everything is as it was,
    // and this throws.
    static void JumpTo(const DeveloperAccess& game, int mainStep);

    // The same with another game in place of this one.
    static void GoOnWith(const DeveloperAccess& game, UserDataRuntime other);

private:
    void OpenConsole();

    DeveloperAccess game;
    CheatActions actions{game};
    CheatKeys keys{game};

    std::optional<int> wantedStep;  // to jump to, as soon as the button that asks for it has been left
    std::optional<CheatUIModel::Jump> lastJump;
};
