#pragma once
#include <condition_variable>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/OrderedMap.h"

// Writes texts to the disk on a thread of its own, so that no frame waits. While the disk refuses, it keeps what is to
// be written, and tries again.
class WriterThread {
public:
    using Texts = OrderedMap<std::string, std::string>;  // by names; of two under one name, the newest counts

    // `write` runs on that thread, and throws if the disk refuses. The log then says that `what` can't be saved.
    WriterThread(std::string what, std::function<void(const Texts&)> write);
    ~WriterThread() { Finish(); }

    void Write(Texts texts);
    bool WaitUntilWritten();  // false: the disk refuses

    // Gives the disk a few last chances. Whatever comes later is ignored, so the answer stays true. False: it refuses.
    bool Finish();

    bool IsRefused();  // what was tried last

    void Tell(std::string problem);  // to whoever takes them

    // What the thread met since the last call, for the log of the thread that calls.
    std::vector<std::string> TakeProblems();

private:
    void WriteInTurn();

    const std::string what;
    const std::function<void(const Texts&)> write;

    std::mutex mutex;  // of all below
    std::condition_variable changed;
    Texts waiting;
    bool isWriting = false;
    bool isInHaste = false;  // somebody waits: no pause after a failure
    bool isEnding = false;
    bool isRefused = false;
    int failures = 0;
    std::vector<std::string> problems;
    std::thread thread;
};
