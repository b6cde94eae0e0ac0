#pragma once
#include "engine/EnumNames.h"
#include "engine/Vector2.h"

NAMED_ENUM(EFakeRVLoadResult, Success = 0, NoFill = 1, NetworkError = 2, AlreadyLoaded = 3, LoadInProgress = 4,
           NotInitialized = 5);
NAMED_ENUM(EFakeRVShowResult, Completed = 0, Skipped = 1, NotReady = 2, ShowFailed = 3);

// How the next film shall load or end.
NAMED_ENUM(EFakeRVScenario, Auto = 0, ForceNoFill = 1, ForceLoadError = 2, ForceShowFailed = 3, ForceCompleted = 4,
           ForceSkipped = 5);

// Of the film for one place in the game.
NAMED_ENUM(EFakeRVPlacementState, Idle = 0, Loading = 1, Ready = 2, Showing = 3);

// How simulated films behave. Times are seconds, rates go from 0 (never) to 1 (always).
struct FakeRVOptions {
    void Normalize();  // makes sense of whatever was set

    Vector2 loadDelayRange{0.3f, 1};
    float noFillRate = 0;
    float loadErrorRate = 0;
    float showFailureRate = 0;
    float adDurationSeconds = 15;
    float skipAvailableAtSeconds = 5;
    float rewardAtSeconds = 15;
    bool autoCloseAtEnd = false;
    bool showScenarioButtons = true;  // by which developers choose how it ends
    bool suppressUI = false;          // it plays, but nobody sees it
    int randomSeed = 0;               // 0: another one each time
    bool verboseLog = true;
};
