#include "save/SaveFolder.h"

#include <set>
#include <thread>
#include <utility>

#include "engine/Gzip.h"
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
      phrase(lock ? std::optional<PassPhrase>(setup.folder.string() + ".key") : std::nullopt),
      box(phrase ? phrase->Text() : "") {
    if (lock) writer = std::make_unique<WriterThread>("The game", [this](const Bytes& files) { WriteNow(files); });
}

bool SaveFolder::Finish() {
    const bool isWritten = !writer || writer->Finish();
    TellProblems();
    return isWritten;
}

// Nothing if there is no such file. A folder of that name is none, nor is anything else that isn't made of bytes.
static std::optional<std::string> ReadLocked(const fs::path& file, std::string& problem) {
    if (!fs::is_regular_file(file)) return {};
    if (fs::file_size(file) <= largestFile) return ReadFile(file);
    problem = "it is too large";
    return {};
}

static std::optional<SaveFile> Unlock(const std::string& locked, SecretBox& box, std::string& problem) {
    problem = "it was changed from outside, or belongs to another game";
    const auto opened = box.Open(locked);
    if (!opened) return {};
    try {
        if (const auto bytes = Decompress(*opened, largestFile)) return SaveFile::FromBytes(*bytes);
    } catch (const std::runtime_error& error) {
        problem = error.what();
    }
    return {};
}

std::optional<SaveFile> SaveFolder::Open(const fs::path& file, SecretBox& box, std::string& problem) {
    const auto locked = ReadLocked(file, problem);
    return locked ? Unlock(*locked, box, problem) : std::nullopt;
}

// Others may keep files here, too, and each has its own way to read them.
static void CollectNames(const fs::path& folder, std::set<std::string>& names) {
    std::error_code unknown;
    if (!fs::is_directory(folder)) return;
    for (const fs::path& file : fs::directory_iterator(folder))
        if (file.extension() == ending && !fs::is_directory(file, unknown) &&
            UserDataPersistence::GetKind(file) != UserDataFileKind::EditorSnapshot)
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
    const fs::path places[] = {doCopiesCount ? copies : folder, doCopiesCount ? folder : copies};
    for (const std::string& name : names) {
        std::string why;
        std::exception_ptr failure;  // of the disk
        for (const fs::path& place : places) {
            try {
                const auto locked = ReadLocked(place / (name + ending), why);
                auto file = locked ? Unlock(*locked, box, why) : std::nullopt;
                if (file) {
                    contents.files[name] = std::move(*file);
                    contents.locked[name + ending] = *locked;
                    break;
                }
            } catch (const std::system_error& error) {
                failure = std::current_exception();
                why = error.what();
            }
            contents.problems[name] = why;
        }
        if (failure && !contents.files.Contains(name)) std::rethrow_exception(failure);
    }
    return contents;
}

void SaveFolder::Mend(const Contents& contents) {
    whole = contents.locked;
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
    phrase->Keep();
    for (const fs::path& place : {setup.folder, copies}) PutBack(place);
    if (fs::exists(mark)) DeleteFile(mark);
    std::vector<NamedBytes> locked;
    for (const auto& [name, bytes] : files) locked.push_back({name + ending, box.Lock(Compress(bytes))});
    WriteFiles(copies, locked);
    WriteFile(mark, "");
    for (const auto& [name, bytes] : locked) whole[name] = bytes;
    WriteFiles(setup.folder, locked);
    DeleteFile(mark);
}

// Before anything new is written, the last state must be whole in both places. A save that was killed or refused may
// have left parts of a moment that never was; and somebody may have deleted files, or the disk may have lost them.
void SaveFolder::PutBack(const fs::path& place) const {
    const auto isThere = [&](const std::string& name, const std::string& bytes) {
        try {
            return ReadFile(place / name) == bytes;
        } catch (const std::system_error&) {
            std::error_code unknown;
            if (fs::is_directory(place / name, unknown)) SetFileAside(place / name, place / (name + ".unreadable"));
            return false;
        }
    };
    std::vector<NamedBytes> lost;
    for (const auto& [name, bytes] : whole)
        if (!isThere(name, bytes)) lost.push_back({name, bytes});
    if (!lost.empty()) WriteFiles(place, lost);
}
