#pragma once
#include <algorithm>
#include <cmath>
#include <string>

#include "engine/Format.h"

// How long something still takes, as "01:05". A second that has begun is still shown.
inline std::string CountdownText(float seconds) {
    const int left = std::max(0, static_cast<int>(std::ceil(seconds)));
    return Format("{0:00}:{1:00}", {left / 60, left % 60});
}
