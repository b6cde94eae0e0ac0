#pragma once
#include "TestGame.h"
#include "kit/AnswerWithin.h"

// Waits for answers of whoever sells or shows ads.
struct AdsTest : TestGame {
    // Nothing if there is none within so many seconds. Then the question is given up.
    template <class T> std::optional<T> AnswerOf(Task<T> question, float longest = 60) {
        const auto answer = std::make_shared<std::optional<T>>();
        Running asking = scene.Run(KeepAnswer(std::move(question), answer));
        for (float left = longest; asking.IsRunning() && left > 0; left -= 0.1f) Play(0.1f);
        asking.Stop();
        return *answer;
    }
};
