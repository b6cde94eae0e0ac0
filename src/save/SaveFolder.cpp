#include "save/SaveFolder.h"

#include <set>
#include <thread>
#include <utility>

#include "engine/Gzip.h"
#include "save/PassPhrase.h"
#include "save/UserDataPersistence.h"

namespace fs = std::filesystem;

static constexpr std::size_t largestFile = 16 << 20;  // far more than any game fills
static const std::string ending = ".save";
static constexpr const char* copyFolder = "copy";
static constexpr const char* completeMark = "complete";

// Who closes the game and starts it again at once comes while the last one still saves.
static std::unique_ptr<FileLock> Lock(const fs::path& folder) {
    constexpr int longestWait = 2000;  // ms
    constexpr int interval = 20;
    if (folder.empty()) return nullptr;
    if (folder.has_parent_path()) fs::create_directories(folder.parent_path());
    for (int waited = 0;; waited += interval) {
        try {
            return std::make_unique<FileLock>(folder.string() + ".lock");
        } catch (const std::system_error& error) {
            if (error.code() != std::errc::operation_would_block) throw;
            if (waited >= longestWait)
                throw std::runtime_error("the saved game in " + folder.string() + " is being played already");
            std::this_thread::sleep_for(std::chrono::milliseconds(interval));
        }
    }
}

SaveFolder::SaveFolder(const SaveSetup& setup)
    : setup(setup),
      copies(setup.folder / copyFolder),
      mark(copies / completeMark),
      lock(Lock(setup.folder)),
      box(lock ? PassPhraseIn(setup.folder.string() + ".key") : "") {
    if (lock) writer = std::make_unique<WriterThread>("The game", [this](const Bytes& files) { WriteNow(files); });
}

SaveFolder::~SaveFolder() {
    if (writer) writer->WaitUntilWritten();
    TellProblems();
}

std::optional<SaveFile> SaveFolder::Open(const fs::path& file, SecretBox& box, std::string& problem) {
    if (!fs::exists(file)) return {};
    std::string why = "it was changed from outside, or belongs to another game";
    if (fs::file_size(file) > largestFile) {
        why = "it is too large";
    } else if (const auto opened = box.Open(*ReadFile(file))) {
        try {
            if (const auto bytes = Decompress(*opened, largestFile)) return SaveFile::FromBytes(*bytes);
        } catch (const std::runtime_error& error) {
            why = error.what();
        }
    }
    problem = why;
    return {};
}

// Others may keep files here, too, and each has its own way to read them.
static void CollectNames(const fs::path& folder, std::set<std::string>& names) {
    if (!fs::exists(folder)) return;
    for (const fs::path& file : fs::directory_iterator(folder))
        if (file.extension() == ending && UserDataPersistence::GetKind(file) != UserDataFileKind::EditorSnapshot)
            names.insert(file.stem());
}

SaveFolder::Contents SaveFolder::Read(const fs::path& folder, SecretBox& box) {
    const fs::path copies = folder / copyFolder;
    Contents contents;
    std::set<std::string> names;
    CollectNames(folder, names);
    contents.areOnlyCopies = names.empty();
    CollectNames(copies, names);
    const bool doCopiesCount = fs::exists(copies / completeMark);
    for (const std::string& name : names) {
        std::string why;
        std::optional<SaveFile> found = Open((doCopiesCount ? copies : folder) / (name + ending), box, why);
        if (!found) {
            found = Open((doCopiesCount ? folder : copies) / (name + ending), box, why);
            contents.problems[name] = why;
        }
        if (found) contents.files[name] = std::move(*found);
    }
    return contents;
}

void SaveFolder::Mend(const Contents& contents) {
    Bytes mended;
    for (const auto& [name, why] : contents.problems) {
        if (!why.empty())
            setup.log("The saved file " + (setup.folder / (name + ending)).string() + " can't be used: " + why + ".");
        if (const SaveFile* copy = contents.files.Find(name)) {
            mended[name] = copy->ToBytes();
            continue;
        }
        for (const fs::path& folder : {setup.folder, copies})
            if (fs::exists(folder / (name + ending)))
                SetFileAside(folder / (name + ending), folder / (name + ".unreadable"));
    }
    if (!mended.IsEmpty()) Write(mended);
}

void SaveFolder::SetAllAside(const std::string& reason) {
    WaitUntilWritten();
    fs::path aside;
    for (int number = 1; aside.empty() || fs::exists(aside); ++number)
        aside = setup.folder.string() + "-unreadable-" + std::to_string(number);
    fs::rename(setup.folder, aside);
    setup.log("The saved game can't be used: " + reason + ". A new one begins; the old one is kept in " +
              aside.string() + ".");
    if (setup.setAside) setup.setAside(aside, reason);
}

void SaveFolder::TellProblems() {
    if (!writer) return;
    for (const std::string& problem : writer->TakeProblems()) setup.log(problem);
}

void SaveFolder::WriteNow(const Bytes& files) {
    fs::create_directories(copies);
    MakeBothEqual();
    std::vector<NamedBytes> locked;
    for (const auto& [name, bytes] : files) locked.push_back({name + ending, box.Lock(Compress(bytes))});
    WriteFiles(copies, locked);
    WriteFile(mark, "");
    WriteFiles(setup.folder, locked);
    DeleteFile(mark);
}

// As long as the mark stands, the copies are the only whole state, and nothing may touch them. Without it, the files
// are; but a save that was killed may have left copies of a moment that never was, and the next mark would make them
// count.
void SaveFolder::MakeBothEqual() {
    const bool doCopiesCount = fs::exists(mark);
    if (areBothEqual && !doCopiesCount) return;
    const fs::path& from = doCopiesCount ? copies : setup.folder;
    const fs::path& to = doCopiesCount ? setup.folder : copies;
    std::vector<NamedBytes> changed;
    for (const fs::path& file : fs::directory_iterator(from)) {
        if (file.extension() != ending) continue;
        std::string bytes = *ReadFile(file);
        if (ReadFile(to / file.filename()) != bytes && box.Open(bytes))
            changed.push_back({file.filename(), std::move(bytes)});
    }
    WriteFiles(to, changed);
    DeleteFile(mark);
    areBothEqual = true;
}
