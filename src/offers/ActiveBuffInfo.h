#pragma once
#include <string>

#include "data/names/BuffValueMode.h"

// A buff that is in force, as the HUD shows it.
struct ActiveBuffInfo {
    int buffID = 0;
    std::string iconKey;
    std::string backgroundKey;
    float remainTime = 0;  // s
    float totalTime = 0;
    bool showValue = false;
    BuffValueMode valueMode = BuffValueMode::None;
    int value = 0;  // in thousandths where it multiplies
};
