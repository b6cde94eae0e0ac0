#include "save/SaveFolder.h"

#include <set>
#include <utility>

#include "engine/Gzip.h"
#include "save/PassPhrase.h"

namespace fs = std::filesystem;

static constexpr std::size_t largestFile = 16 << 20;  // far more than any game fills
static const std::string ending = ".save";

static std::unique_ptr<FileLock> Lock(const fs::path& folder) {
    if (folder.empty()) return nullptr;
    if (folder.has_parent_path()) fs::create_directories(folder.parent_path());
    try {
        return std::make_unique<FileLock>(folder.string() + ".lock");
    } catch (const std::system_error& error) {
        if (error.code() != std::errc::operation_would_block) throw;
        throw std::runtime_error("the saved game in " + folder.string() + " is being played already");
    }
}

SaveFolder::SaveFolder(const SaveSetup& setup)
    : setup(setup),
      copies(setup.folder / "copy"),
      mark(copies / "complete"),
      lock(Lock(setup.folder)),
      box(lock ? PassPhraseIn(setup.folder.string() + ".key") : "") {
    if (lock) writer = std::make_unique<WriterThread>("The game", [this](const Bytes& files) { WriteNow(files); });
}

SaveFolder::~SaveFolder() {
    if (writer) writer->WaitUntilWritten();
    TellProblems();
}

// Nothing if there is no such file, or if it isn't one of ours as we wrote it.
std::optional<SaveFile> SaveFolder::Understand(const fs::path& file) {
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
    setup.log("The saved file " + file.string() + " can't be used: " + why + ".");
    return {};
}

// Others may keep files here, too, and each has its own way to read them.
static void CollectNames(const fs::path& folder, std::set<std::string>& names) {
    if (!fs::exists(folder)) return;
    for (const auto& file : fs::directory_iterator(folder))
        if (const std::string name = file.path().stem(); file.path().extension() == ending && name.starts_with("user"))
            names.insert(name);
}

SaveFolder::Contents SaveFolder::ReadAll() {
    Contents contents;
    if (setup.folder.empty()) return contents;
    std::set<std::string> names;
    CollectNames(setup.folder, names);
    const bool doCopiesCount = fs::exists(mark);
    contents.areOnlyCopies = names.empty();
    CollectNames(copies, names);
    Bytes mended;
    for (const std::string& name : names) {
        const fs::path file = setup.folder / (name + ending);
        const fs::path copy = copies / (name + ending);
        if (const auto first = Understand(doCopiesCount ? copy : file)) {
            contents.files[name] = *first;
        } else if (const auto second = Understand(doCopiesCount ? file : copy)) {
            contents.files[name] = *second;
            mended[name] = second->ToBytes();
        } else {
            contents.damaged.push_back(name);
        }
    }
    if (!mended.IsEmpty()) Write(mended);
    return contents;
}

void SaveFolder::SetAside(const std::string& file) {
    for (const fs::path& folder : {setup.folder, copies})
        if (fs::exists(folder / (file + ending)))
            SetFileAside(folder / (file + ending), folder / (file + ".unreadable"));
}

void SaveFolder::SetAllAside(const std::string& reason) {
    WaitUntilWritten();
    fs::path aside;
    for (int number = 1; aside.empty() || fs::exists(aside); ++number)
        aside = setup.folder.string() + "-unreadable-" + std::to_string(number);
    fs::rename(setup.folder, aside);
    setup.log("The saved game can't be used: " + reason + ". A new one begins; the old one is kept in " +
              aside.string() + ".");
}

void SaveFolder::TellProblems() {
    if (!writer) return;
    for (const std::string& problem : writer->TakeProblems()) setup.log(problem);
}

void SaveFolder::WriteNow(const Bytes& files) {
    fs::create_directories(copies);
    FinishLastWrite();
    std::vector<NamedBytes> locked;
    for (const auto& [name, bytes] : files) locked.push_back({name + ending, box.Lock(Compress(bytes))});
    WriteFiles(copies, locked);
    WriteFile(mark, "");
    WriteFiles(setup.folder, locked);
    DeleteFile(mark);
}

// As long as the mark stands, the copies are the only whole state, and nothing may touch them.
void SaveFolder::FinishLastWrite() {
    if (!fs::exists(mark)) return;
    std::vector<NamedBytes> whole;
    for (const auto& copy : fs::directory_iterator(copies))
        if (copy.path().extension() == ending && box.Open(*ReadFile(copy.path())))
            whole.push_back({copy.path().filename(), *ReadFile(copy.path())});
    WriteFiles(setup.folder, whole);
    DeleteFile(mark);
}
