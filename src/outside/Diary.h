#pragma once
#include <filesystem>

#include "engine/Event.h"
#include "engine/Scene.h"
#include "outside/IReports.h"
#include "outside/ReportWords.h"

class WriterThread;

// What the game told the world outside, for whoever wants to know: one line of JSON for each call, in `diary.jsonl`.
//
//     {"at": 12.25, "to": "product", "what": "ad_rv", "action": "call", "placement": "bomb"}
class Diary {
public:
    // Without a folder, only `written` tells of it. `Time()` of the scene dates the lines.
    Diary(const Scene& scene, const std::filesystem::path& folder);
    ~Diary();

    // Parameters that are an empty text are left out. What `ReportWords` knows gets a member `says`.
    void Write(const std::string& to, const std::string& what, const ReportParameters& parameters = {});

    void Forget();  // the player doesn't want it: what was kept goes, and nothing more is kept
    bool WaitUntilWritten();

    Event<const std::string&> written;  // each line

private:
    const Scene& scene;
    const std::filesystem::path folder;
    const ReportWords words;
    std::int64_t lines = 0;
    std::unique_ptr<WriterThread> writer;
};
