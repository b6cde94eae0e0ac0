#include "kit/MainThreadDispatcher.h"

#include "engine/Scene.h"

void MainThreadDispatcher::Enqueue(std::function<void()> action) {
    if (!action) return;
    const std::lock_guard lock(mutex);
    queue.push_back(std::move(action));
}

// Not under the lock, because an action may add another one, which then runs in this frame, too.
void MainThreadDispatcher::OnFrame(float) {
    const auto takeAll = [this] {
        const std::lock_guard lock(mutex);
        return std::exchange(queue, {});
    };
    for (auto actions = takeAll(); !actions.empty(); actions = takeAll())
        for (const auto& action : actions) Object().scene.Guard(action);
}
