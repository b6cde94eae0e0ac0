#include "engine/WriterThread.h"

#include <chrono>
#include <utility>

using namespace std::chrono_literals;

static constexpr auto pauseAfterFailure = 5s;
static constexpr int lastTries = 3;
static constexpr auto pauseBetweenLastTries = 100ms;

WriterThread::WriterThread(std::string what, std::function<void(const Texts&)> write)
    : what(std::move(what)), write(std::move(write)), thread([this] { WriteInTurn(); }) {}

bool WriterThread::Finish() {
    {
        const std::lock_guard guard(mutex);
        isEnding = true;
    }
    changed.notify_all();
    if (thread.joinable()) thread.join();
    return waiting.IsEmpty();
}

void WriterThread::Write(Texts texts) {
    {
        const std::lock_guard guard(mutex);
        if (isEnding) return;
        for (auto& [name, text] : texts) waiting[name] = std::move(text);
    }
    changed.notify_all();
}

bool WriterThread::WaitUntilWritten() {
    std::unique_lock guard(mutex);
    if (isEnding) return waiting.IsEmpty();
    const int failuresBefore = failures + isWriting;  // a try that is under way says nothing of the disk as it is now
    const auto isWritten = [&] { return waiting.IsEmpty() && !isWriting; };
    isInHaste = true;
    changed.notify_all();
    changed.wait(guard, [&] { return isWritten() || failures > failuresBefore; });
    isInHaste = false;
    return isWritten();
}

bool WriterThread::IsRefused() {
    const std::lock_guard guard(mutex);
    return isRefused;
}

void WriterThread::Tell(std::string problem) {
    const std::lock_guard guard(mutex);
    problems.push_back(std::move(problem));
}

std::vector<std::string> WriterThread::TakeProblems() {
    const std::lock_guard guard(mutex);
    return std::exchange(problems, {});
}

void WriterThread::WriteInTurn() {
    std::unique_lock guard(mutex);
    int triesLeft = lastTries;
    while (true) {
        changed.wait(guard, [&] { return isEnding || !waiting.IsEmpty(); });
        if (waiting.IsEmpty()) return;
        const bool isLastTry = isEnding && --triesLeft == 0;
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
        const bool wasRefused = std::exchange(isRefused, !problem.empty());
        if (!isRefused) {
            if (wasRefused) problems.push_back(what + " can be saved again.");
            changed.notify_all();
            continue;
        }
        if (!wasRefused) problems.push_back(what + " can't be saved, and tries again: " + problem);
        for (auto& [name, text] : std::exchange(waiting, std::move(texts))) waiting[name] = text;  // the newer ones
        ++failures;
        changed.notify_all();
        if (isLastTry) return;
        if (isEnding)
            changed.wait_for(guard, pauseBetweenLastTries, [] { return false; });
        else
            changed.wait_for(guard, pauseAfterFailure, [&] { return isEnding || isInHaste; });
    }
}
