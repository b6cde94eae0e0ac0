/*
 * Builds a line of JSON for each report, hands it to a writer thread if there is a folder, and
 * raises it as an event in either case. The constructor first repairs the end of an existing file,
 * since new lines are appended to it. Forget stops the writer for good, after which Write only
 * raises the event.
 */
#include "outside/Diary.h"

#include <fstream>

#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/LooseJson.h"
#include "engine/WriterThread.h"

namespace fs = std::filesystem;

static constexpr const char* diaryFile = "diary.jsonl";
static constexpr const char* diaryBefore = "diary-before.jsonl";

// An older one is kept beside it, but not a third.
static constexpr std::uintmax_t largestDiary = 4 << 20;

// A game that was killed may have left half a line.
static void EndLastLine(const fs::path& file) {
    // Opening for both reading and writing doesn't create a missing file, so the first start
    // leaves here.
    std::fstream diary(file, std::ios::in | std::ios::out | std::ios::ate | std::ios::binary);
    if (!diary || diary.tellg() == 0) return;
    diary.seekg(-1, std::ios::end);
    if (diary.get() == '\n') return;
    // A stream needs a seek between reading and writing, and the read above has moved the
    // position.
    diary.seekp(0, std::ios::end);
    diary << '\n';
}

Diary::Diary(const Scene& scene, const fs::path& newFolder) : scene(scene), folder(newFolder) {
    if (folder.empty()) return;
    const fs::path file = folder / diaryFile;
    EndLastLine(file);
    writer = std::make_unique<WriterThread>("The diary", [this, file](const WriterThread::Texts& lines) {
        // The size is checked before a batch is added, so the file can pass 4 MiB by one batch.
        // The rename replaces the older diary.
        if (exists(file) && file_size(file) > largestDiary) rename(file, folder / diaryBefore);
        std::string all;
        for (const auto& [number, line] : lines) all += line + '\n';
        AppendToFile(file, all);
    });
}

// Defined here because the header only declares WriterThread, and unique_ptr needs the whole type
// to delete it.
Diary::~Diary() = default;

void Diary::Forget() {
    // The writer has to go before the files do, or it could create them again.
    writer.reset();
    if (folder.empty()) return;
    for (const char* file : {diaryFile, diaryBefore}) DeleteFile(folder / file);
}

bool Diary::WaitUntilWritten() { return !writer || writer->WaitUntilWritten(); }

static std::string Say(const ReportValue& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return ToJson(*text);
    if (const auto* whole = std::get_if<std::int64_t>(&value)) return std::to_string(*whole);
    return ToJson(std::get<double>(value));
}

void Diary::Write(const std::string& to, const std::string& what, const ReportParameters& parameters) {
    std::string line = "{\"at\": " + Format("{0:0.##}", {scene.Time().realNow}) + ", \"to\": " + ToJson(to) +
                       ", \"what\": " + ToJson(what);
    const auto add = [&](const std::string& name, const ReportValue& value) {
        // Only an empty text is dropped: a level of 0 stays. This also leaves out "says" when
        // Explain knows nothing.
        if (value != ReportValue("")) line += ", " + ToJson(name) + ": " + Say(value);
    };
    for (const auto& [name, value] : parameters) add(name, value);
    add("says", words.Explain(what));
    line += "}";
    if (writer) {
        writer->Write({{std::to_string(++lines), line}});
        for (const std::string& problem : writer->TakeProblems()) scene.log.Warn(problem);  // players don't miss it
    }
    written.Raise(line);
}
