#pragma once
#include "engine/Fields.h"

// What names in commands, events and conditions stand for, beside what the engine knows of.
inline constexpr Noun APlace{"place"};        // that is in the town or in a mine
inline constexpr Noun APad{"pad"};            // that has a price
inline constexpr Noun AWorker{"worker"};      // who can learn
inline constexpr Noun ATrack{"track"};        // of the onboarding
inline constexpr Noun ADialog{"DialogData"};  // a row of that table
inline constexpr Noun AReward{"reward"};      // a row of ReceiveData; 0: none

// For the field that was just read: its `None` stands for nothing, so it isn't enough.
template <class T> void NeedChoice(const Fields& field, T value) {
    field.Need(ToText(value) != "None", "None is not enough here");
}
