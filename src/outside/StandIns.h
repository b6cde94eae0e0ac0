#pragma once
#include "engine/IDesktop.h"
#include "engine/Preferences.h"
#include "outside/Diary.h"
#include "outside/OutsideSettings.h"

// Answers in a later frame: with an error in words or, if all is well, with none. Or it never does.
Task<std::string> AnswerOf(AnswerStyle style);

// The world outside as a desktop has it: stand-ins for all services but the ads. They do something useful, note in the
// diary what they were told, and can be told to fail or to stay silent. Each is found in the scene by its interface.
class StandIns {
public:
    // `desktop` may be missing: without a window, the diary notes what was asked of it.
    StandIns(Scene& scene, Diary& diary, Preferences& preferences, const OutsideSettings& settings, IDesktop* desktop);
    ~StandIns();

private:
    struct All;
    std::unique_ptr<All> all;
};
