#pragma once
#include <functional>
#include <mutex>
#include <vector>

#include "engine/Component.h"

// Hands work of other threads to the game, which does it in its next frame.
class MainThreadDispatcher final : public Component {
public:
    // From any thread.
    void Enqueue(std::function<void()> action);

    void OnFrame(float) override;

private:
    std::mutex mutex;
    std::vector<std::function<void()>> queue;
};
