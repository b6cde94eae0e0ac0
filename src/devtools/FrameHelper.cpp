#include "devtools/FrameHelper.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "devtools/ScreenLogPrinter.h"
#include "engine/Format.h"

void FrameHelper::OnFrame(float) {
    if (Time().realSeconds <= 0) return;
    const float fps = 1 / Time().realSeconds;
    const bool isWhole = std::ssize(last) >= avgCount;
    if (!isWhole)
        last.push_back(fps);
    else if (avgCount > 0)
        last[next] = fps;
    next = (next + 1) % std::max(avgCount, 1);

    // The first frames are slow, because much is made in them.
    minFps = isWhole ? std::min(minFps, fps) : fps;
    maxFps = isWhole ? std::max(maxFps, fps) : fps;
    const float average =
        avgCount > 0 ? std::accumulate(last.begin(), last.end(), 0.0f) / static_cast<float>(last.size()) : fps;
    const char* line =
        avgCount > 0 ? "MIN: {0:F1},  MAX: {1:F1},  AVG: {2:F1}" : "MIN: {0:F1},  MAX: {1:F1},  FPS: {2:F1}";
    Object().Need<ScreenLogPrinter>().Print("FPS", Visible ? Format(line, {minFps, maxFps, average}) : "");
    if (avgCount > 0 && isWhole && std::abs(average - told) >= 1) OnChangeFrame.Raise(told = average);
}
