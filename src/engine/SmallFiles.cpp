/*
 * Keeps the latest text of each file in memory and hands the writing to a WriterThread, so that
 * Read can answer before the disk has caught up. Without a folder there is no writer, and memory
 * is all there is. Problems that the writer has gathered reach the log only when a call on this
 * object fetches them.
 */
#include "engine/SmallFiles.h"

#include "engine/Files.h"
#include "engine/WriterThread.h"

namespace fs = std::filesystem;

SmallFiles::SmallFiles(const Log& log, fs::path newFolder) : log(log), folder(std::move(newFolder)) {
    if (folder.empty()) return;
    writer = std::make_unique<WriterThread>("What this device remembers", [this](const WriterThread::Texts& files) {
        std::vector<NamedBytes> all;
        for (const auto& [name, text] : files) all.push_back({name, text});
        WriteFiles(folder, all);
    });
}

SmallFiles::~SmallFiles() { Finish(); }

std::optional<std::string> SmallFiles::Read(const std::string& name) {
    if (const std::string* known = texts.Find(name)) return *known;
    std::optional<std::string> text;
    try {
        if (!folder.empty()) text = ReadFile(folder / name);
    } catch (const std::system_error&) {
        SetAside(name);
    }
    // Only a text that was found is remembered; a missing file is looked for again next time.
    if (text) texts[name] = *text;
    return text;
}

void SmallFiles::Write(const std::string& name, const std::string& text) {
    texts[name] = text;
    if (writer) writer->Write({{name, text}});
    TellProblems();
}

void SmallFiles::Delete(const std::string& name) {
    texts.Remove(name);
    if (!writer) return;
    WaitUntilWritten();  // or it would come back
    DeleteFile(folder / name);
}

void SmallFiles::SetAside(const std::string& name) {
    // Forgotten in memory too, or Read would go on returning the text that can't be used.
    texts.Remove(name);
    if (!writer) return;
    // A write still on its way could otherwise put the file back after the move.
    WaitUntilWritten();
    const std::string told = "The file " + (folder / name).string() + " can't be used; ";
    try {
        log(told + "it is kept as " + SetFileAside(folder / name, folder / (name + ".unreadable")).filename().string() +
            ".");
    } catch (const std::system_error& error) {
        // Only logged, so that the caller can go on without the file.
        log(told + "and it can't be moved either: " + error.what());
    }
}

bool SmallFiles::WaitUntilWritten() {
    // Without a writer there is nothing to wait for, which counts as written.
    const bool isWritten = !writer || writer->WaitUntilWritten();
    TellProblems();
    return isWritten;
}

bool SmallFiles::Finish() {
    const bool isWritten = !writer || writer->Finish();
    TellProblems();
    return isWritten;
}

void SmallFiles::TellProblems() {
    if (!writer) return;
    for (const std::string& problem : writer->TakeProblems()) log(problem);
}
