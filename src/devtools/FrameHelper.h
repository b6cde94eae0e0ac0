#pragma once
#include <limits>

#include "engine/Component.h"
#include "engine/Event.h"

// Writes how many pictures a second there are into a line of the ScreenLogPrinter beside it: the fewest, the most, and
// the average of the last ones.
class FrameHelper final : public Component {
public:
    void OnFrame(float) override;

    Event<float> OnChangeFrame;  // the average has changed by 1 or more

    int avgCount = 60;    // frames; 0: the last one alone counts
    bool Visible = true;  // or else the line is empty

private:
    std::vector<float> last;
    float minFps = std::numeric_limits<float>::max(), maxFps = 0;
    float told = 0;
};
