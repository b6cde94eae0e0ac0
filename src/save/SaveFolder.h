#pragma once
#include <condition_variable>
#include <filesystem>
#include <functional>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/OrderedMap.h"
#include "save/SaveFile.h"

struct SaveSetup {
    std::filesystem::path folder;  // empty: nothing is kept
    std::string passPhrase;        // of all files in it, for good: with another one, they can't be read
    std::function<void(const std::string& message)> log;
};

// The folder of the saved files. Every file is there twice. Those that are written together land together: first all
// copies; then a mark that says so, from when on the copies count; then the files themselves; and the mark goes. So
// whenever the game is killed, the next start finds a whole state, and one damaged file costs nothing.
//
// A thread of its own writes. While the disk refuses, it keeps what is to be written, and tries again.
class SaveFolder {
public:
    explicit SaveFolder(const SaveSetup& setup);
    ~SaveFolder();  // writes what is left

    // Nothing if the file isn't there, or if neither it nor its copy can be understood. Throws if the disk fails.
    std::optional<SaveFile> Read(const std::string& name);
    std::vector<std::string> Names() const;

    // Into a folder of their own, for whoever may want to look; the log says why.
    void MoveAllAside(const std::string& reason);

    void Write(const OrderedMap<std::string, SaveFile>& files);
    bool WaitUntilWritten();
    void TellProblems();  // to the log; on the game's own thread
};
