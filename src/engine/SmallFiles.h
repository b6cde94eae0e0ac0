#pragma once
#include <filesystem>
#include <memory>
#include <optional>

#include "engine/Log.h"
#include "engine/OrderedMap.h"

class WriterThread;

// The small files beside the saved game: settings, and what an installation knows of itself. They are written whole,
// and no frame waits for the disk.
class SmallFiles {
public:
    // Without a folder, all is forgotten in the end.
    explicit SmallFiles(const Log& log, std::filesystem::path folder = {});
    ~SmallFiles();

    // What was written last, also if it is still on its way. Nothing if there is no file that can be read.
    std::optional<std::string> Read(const std::string& name);
    void Write(const std::string& name, const std::string& text);
    void Delete(const std::string& name);

    // What can't be used is kept, beside the file that takes its place.
    void SetAside(const std::string& name);

    bool WaitUntilWritten();  // false: the disk refuses
    bool Finish();            // the same, for the last time: nothing is written after it

private:
    void TellProblems();

    const Log& log;
    const std::filesystem::path folder;
    OrderedMap<std::string, std::string> texts;
    std::unique_ptr<WriterThread> writer;  // none, if nothing is kept
};
