#include "devtools/FrameHelper.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "devtools/ScreenLogPrinter.h"
#include "engine/Format.h"

void FrameHelper::OnFrame(float) {
    if (Time().realSeconds <= 0) return;
    const float fps = 1 / Time().realSeconds;
    const bool isWhole = last.size() == avgCount;
    if (isWhole)
        last[next] = fps;
    else
        last.push_back(fps);
    next = (next + 1) % avgCount;

    // The first frames are slow, because much is made in them.
    minFps = isWhole ? std::min(minFps, fps) : fps;
    maxFps = isWhole ? std::max(maxFps, fps) : fps;
    const float average = std::accumulate(last.begin(), last.end(), 0.0f) / static_cast<float>(last.size());
    Object().Need<ScreenLogPrinter>().Print(
        "FPS", Format("MIN: {0:F1},  MAX: {1:F1},  AVG: {2:F1}", {minFps, maxFps, average}));
    if (isWhole && std::abs(average - told) >= 1) OnChangeFrame.Raise(told = average);
}
