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

SmallFiles::~SmallFiles() { WaitUntilWritten(); }

std::optional<std::string> SmallFiles::Read(const std::string& name) {
    if (const std::string* known = texts.Find(name)) return *known;
    std::optional<std::string> text;
    if (!folder.empty()) text = ReadFile(folder / name);
    if (text) texts[name] = *text;
    return text;
}

void SmallFiles::Write(const std::string& name, std::string text) {
    texts[name] = std::move(text);
    if (writer) writer->Write({{name, texts[name]}});
    TellProblems();
}

void SmallFiles::Delete(const std::string& name) {
    texts.Remove(name);
    if (!writer) return;
    WaitUntilWritten();  // or it would come back
    DeleteFile(folder / name);
}

void SmallFiles::SetAside(const std::string& name) {
    texts.Remove(name);
    if (!writer) return;
    WaitUntilWritten();
    const std::string aside = SetFileAside(folder / name, folder / (name + ".unreadable")).filename();
    log("The file " + (folder / name).string() + " can't be used; it is kept as " + aside + ".");
}

bool SmallFiles::WaitUntilWritten() {
    const bool isWritten = !writer || writer->WaitUntilWritten();
    TellProblems();
    return isWritten;
}

void SmallFiles::TellProblems() {
    if (!writer) return;
    for (const std::string& problem : writer->TakeProblems()) log(problem);
}
