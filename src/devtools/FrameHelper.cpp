/*
 * Keeps the last avgCount frame rates and, at each frame of positive length, works out the three
 * figures, prints them and raises OnChangeFrame if the average has moved far enough from told.
 */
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
    last.push_back(fps);
    // With 60, the 61st value pushes out the oldest; with 0, one value stays, so the average never
    // divides by zero.
    if (isWhole) last.erase(last.begin(), last.end() - std::max(avgCount, 1));

    // The first frames are slow, because much is made in them.
    minFps = isWhole ? std::min(minFps, fps) : fps;
    maxFps = isWhole ? std::max(maxFps, fps) : fps;
    const float average = std::accumulate(last.begin(), last.end(), 0.0f) / static_cast<float>(last.size());
    const std::string line =
        Format("MIN: {0:F1},  MAX: {1:F1},  {2}: {3:F1}", {minFps, maxFps, avgCount > 0 ? "AVG" : "FPS", average});
    Object().Need<ScreenLogPrinter>().Print("FPS", Visible ? line : "");
    // told moves only here, so a slow drift adds up until it counts.
    if (avgCount > 0 && isWhole && std::abs(average - told) >= 1) OnChangeFrame.Raise(told = average);
}
