#pragma once
#include "engine/Scene.h"

template <class T> Task<> KeepAnswer(Task<T> question, std::shared_ptr<std::optional<T>> answer) {
    *answer = co_await question;
}

// What a service answers, or nothing after so many real seconds. Then the question is given up.
template <class T> Task<std::optional<T>> AnswerWithin(Scene& scene, float seconds, Task<T> question) {
    const auto answer = std::make_shared<std::optional<T>>();
    Running asking = scene.Run(KeepAnswer(std::move(question), answer));
    for (double left = seconds; asking.IsRunning() && left > 0;) left -= (co_await NextFrame()).realSeconds;
    asking.Stop();
    co_return std::move(*answer);
}
