#pragma once
#include "engine/Waits.h"

template <class T> Task<> KeepAnswer(Task<T> question, std::shared_ptr<std::optional<T>> answer) {
    *answer = co_await question;
}

// What a service answers, or nothing after so many real seconds. Then the question is given up.
template <class T> Task<std::optional<T>> AnswerWithin(Scene& scene, float seconds, Task<T> question) {
    const auto answer = std::make_shared<std::optional<T>>();
    Running asking = scene.Run(KeepAnswer(std::move(question), answer));
    co_await SecondsOrUntil(
        seconds, [asking] { return !asking.IsRunning(); }, Clock::Real);
    asking.Stop();
    co_return std::move(*answer);
}
