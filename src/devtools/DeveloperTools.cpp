/*
 * Gives a developer run its buttons and console, and swaps the running game for another state.
 * Buttons and console pass their commands to actions at once, but a jump is only noted in
 * wantedStep and carried out by Tick. JumpTo and GoOnWith both rely on BeginAnew, which leaves the
 * world, changes the save and builds the world again, and on failure repeats the change to undo
 * it.
 */
#include "devtools/DeveloperTools.h"

#include "devtools/GameSpeed.h"
#include "devtools/RuntimeOnboardingJumpBuilder.h"
#include "engine/Scene.h"
#include "ingame/InGameScreens.h"
#include "save/UserCacheService.h"
#include "services/UIService.h"

DeveloperTools::DeveloperTools(const DeveloperAccess& access) : game(access) {
    // The handlers hold this, so the object must outlive the buttons that use them.
    const auto act = [this](CheatAction action, int amount = 0) {
        return [this, command = CheatCommand{.action = action, .amount = amount}] { actions.Execute(command); };
    };
    game.screens.SetDeveloperButtons({.areVisible = true,
                                      .openConsole = [this] { OpenConsole(); },
                                      .changeSpeed = [this] { return GameSpeed::Change(game.parts.scene); },
                                      .breakRocks = act(CheatAction::BreakCurrentMineRocks),
                                      .releaseOres = act(CheatAction::ReleaseCurrentMineOres),
                                      .onGold = act(CheatAction::AddGold, 1000),
                                      .onSpecialOre = act(CheatAction::AddSpecialOre, 10)});
}

void DeveloperTools::Tick() {
    keys.Check();
    if (!wantedStep) return;
    // Emptied before the jump, so that a failed one isn't tried again at every Tick.
    const int step = *std::exchange(wantedStep, {});
    // Noted as a success beforehand, and turned into a failure only by the handler below. A
    // success waits here until the console is next opened.
    lastJump = {step, true};
    try {
        JumpTo(game, step);
    } catch (const CannotGoOn&) {
        // The first handler that fits is taken, so this one has to stand before the general one.
        throw;  // there is no world any more
    } catch (const std::exception& error) {
        game.parts.scene.log("Runtime Onboarding Jumper failed: " + std::string(error.what()));
        lastJump->succeeded = false;
        OpenConsole();
    }
}

void DeveloperTools::OpenConsole() {
    const auto model = std::make_shared<CheatUIModel>();
    model->Execute = [this](const CheatCommand& command) { return actions.Execute(command); };
    model->CanExecute = [this](const CheatCommand& command) { return actions.CanExecute(command); };
    model->GetOnboardingMainStep = [this] { return game.parts.user.GetOnboardingMainStep(); };
    model->JumpOnboarding = [this](int mainStep) { wantedStep = mainStep; };
    // Taken out, so that only one console tells of the jump.
    model->lastJump = std::exchange(lastJump, {});
    game.parts.ui.Open(model);
}

// `exchange` changes the save; done once more, it takes that back.
static void BeginAnew(const DeveloperAccess& game, const std::function<void()>& exchange) {
    const auto goOn = [&] {
        exchange();
        game.parts.scene.MakeWhole(game.enterWorld);
    };
    game.leaveWorld();
    try {
        goOn();
    } catch (const std::exception& error) {
        game.leaveWorld();  // as far as it was built
        // The second exchange puts the old save back before the world is built from it. If this
        // throws too, that exception leaves instead of the one below.
        goOn();             // where he was before
        throw std::runtime_error(error.what());
    }
}

void DeveloperTools::JumpTo(const DeveloperAccess& game, int mainStep) {
    // Built while the old world still stands: if this throws, the world hasn't been left yet.
    RuntimeOnboardingJumpState state = RuntimeOnboardingJumpBuilder(game).Build(mainStep);
    BeginAnew(game, [&, &user = game.parts.user] {
        state.Apply(user.Data());
        user.SaveRuntimeOnboardingJump();
    });
}

void DeveloperTools::GoOnWith(const DeveloperAccess& game, UserDataRuntime other) {
    // other is this function's own copy. After the first exchange it holds the old game, which the
    // second one needs.
    BeginAnew(game, [&] { game.parts.user.Exchange(other); });
}
