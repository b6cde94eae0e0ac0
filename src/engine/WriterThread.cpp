#include "engine/WriterThread.h"

#include <chrono>
#include <utility>

static constexpr std::chrono::seconds pauseAfterFailure{5};

WriterThread::WriterThread(std::string what, std::function<void(const Texts&)> write)
    : what(std::move(what)), write(std::move(write)), thread([this] { WriteInTurn(); }) {}

WriterThread::~WriterThread() {
    {
        const std::lock_guard guard(mutex);
        isEnding = true;
    }
    changed.notify_all();
    thread.join();
}

void WriterThread::Write(Texts texts) {
    {
        const std::lock_guard guard(mutex);
        for (auto& [name, text] : texts) waiting[name] = std::move(text);
    }
    changed.notify_all();
}

bool WriterThread::WaitUntilWritten() {
    std::unique_lock guard(mutex);
    const int failuresBefore = failures;
    isInHaste = true;
    changed.notify_all();
    changed.wait(guard, [&] { return (waiting.IsEmpty() && !isWriting) || failures > failuresBefore; });
    isInHaste = false;
    return failures == failuresBefore;
}

std::vector<std::string> WriterThread::TakeProblems() {
    const std::lock_guard guard(mutex);
    return std::exchange(problems, {});
}

void WriterThread::WriteInTurn() {
    std::unique_lock guard(mutex);
    bool doesWork = true;
    while (true) {
        changed.wait(guard, [&] { return isEnding || !waiting.IsEmpty(); });
        if (waiting.IsEmpty()) return;
        const bool isLastTry = isEnding;
        Texts texts = std::exchange(waiting, {});
        isWriting = true;
        guard.unlock();
        std::string problem;
        try {
            write(texts);
        } catch (const std::exception& error) {
            problem = error.what();
        }
        guard.lock();
        isWriting = false;
        if (problem.empty()) {
            if (!doesWork) problems.push_back(what + " can be saved again.");
            doesWork = true;
            changed.notify_all();
            continue;
        }
        if (doesWork) problems.push_back(what + " can't be saved, and tries again: " + problem);
        doesWork = false;
        for (auto& [name, text] : std::exchange(waiting, std::move(texts))) waiting[name] = text;  // the newer ones
        ++failures;
        changed.notify_all();
        if (isLastTry) return;
        changed.wait_for(guard, pauseAfterFailure, [&] { return isEnding || isInHaste; });
    }
}
