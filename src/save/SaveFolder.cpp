#include "save/SaveFolder.h"

#include <functional>
#include <map>
#include <set>
#include <thread>
#include <utility>

#include "engine/Cryptography.h"
#include "engine/Gzip.h"
#include "save/UserDataPersistence.h"

namespace fs = std::filesystem;

static constexpr std::size_t largestFile = 16 << 20;  // far more than any game fills
static const std::string ending = ".save";
static constexpr const char* copyFolder = "copy";
static const std::string stateFile = "state" + ending;

static void MakeParent(const fs::path& folder) {
    if (folder.has_parent_path()) fs::create_directories(folder.parent_path());
}

static fs::path FreeName(const fs::path& folder, const std::string& what) {
    for (int number = 1;; ++number) {
        const fs::path name = folder.string() + "-" + what + "-" + std::to_string(number);
        if (!fs::exists(fs::symlink_status(name))) return name;
    }
}

// Who closes the game and starts it again at once comes while the last one still saves.
static std::unique_ptr<FileLock> Lock(const fs::path& folder) {
    constexpr int longestWait = 2000;  // ms
    constexpr int interval = 20;
    if (folder.empty()) return nullptr;
    MakeParent(folder);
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
static std::set<std::string> NamesIn(const fs::path& folder) {
    std::set<std::string> names;
    std::error_code unimportant;
    for (const fs::path& file : fs::directory_iterator(folder, unimportant))
        if (file.extension() == ending && UserDataPersistence::GetKind(file) != UserDataFileKind::EditorSnapshot)
            names.insert(file.stem());
    return names;
}

static bool HasGame(const SaveFolder::Contents& contents) {
    return contents.files.Contains(UserDataPersistence::headerFile) &&
           contents.files.Contains(UserDataPersistence::progressionFile);
}

namespace {

using Sums = OrderedMap<std::string, std::string>;  // of files as they lie on the disk, by names

// Lies with the files, and says which of them belong together.
struct SavedState {
    Sums sums;                // empty: any file of that name will do
    Sums before;              // of those that they replace; if none is named, nobody knows
    std::int64_t number = 0;  // only in an earlier version: the highest is the newest
    std::string locked;       // all of this, as it lies on the disk
};

// Reads each file once. One that the disk fails to read is like one that is damaged, but isn't forgotten.
class FileReader {
public:
    explicit FileReader(SecretBox& box) : box(box) {}

    struct Found {
        std::optional<SaveFile> file;  // nothing if it is missing or can't be used
        std::string locked, sum;       // of one that can be used
        std::string why;               // one can't be used; empty if it is just missing
    };
    const Found& Read(const fs::path& file) {
        const auto [entry, isNew] = all.try_emplace(file);
        Found& found = entry->second;
        if (!isNew) return found;
        try {
            const auto locked = ReadLocked(file, found.why);
            if (locked) found.file = Unlock(*locked, box, found.why);
            if (found.file) found.sum = Md5(found.locked = *locked);
        } catch (const std::system_error& error) {
            failure = std::current_exception();
            found.why = error.what();
        }
        return found;
    }

    void ReadState(const fs::path& place, std::vector<SavedState>& states) {
        const Found& found = Read(place / stateFile);
        if (!found.file) return;
        SavedState& state = states.emplace_back();
        found.file->Load("sums", state.sums);
        found.file->Load("before", state.before);
        found.file->Load("number", state.number);
        state.locked = found.locked;
    }

    // Whether a save of this state, finished or cut off, can have left the folder as it is.
    bool Explains(const SavedState& state, const fs::path& folder) {
        bool hasNew = false, hasOld = false;
        for (const auto& [name, sum] : state.sums) {
            const std::string& found = Read(folder / (name + ending)).sum;
            const std::string before = state.before.GetOr(name, found);
            if (found.empty()) continue;
            if (found != sum && found != before) return false;
            if (sum != before) (found == sum ? hasNew : hasOld) = true;
        }
        return hasNew || !hasOld || state.before.IsEmpty();
    }

    // Each file comes from the first place that has it just so.
    SaveFolder::Contents Collect(const SavedState& state, const std::vector<fs::path>& places) {
        SaveFolder::Contents contents;
        for (const auto& [name, sum] : state.sums)
            for (const fs::path& place : places) {
                const Found& found = Read(place / (name + ending));
                if (found.file && (sum.empty() || sum == found.sum)) {
                    contents.files[name] = *found.file;
                    contents.locked[name + ending] = found.locked;
                    break;
                }
                std::string& problem = contents.problems[name];
                if (!found.file && !found.why.empty()) problem = found.why;
            }
        if (!state.locked.empty()) contents.locked[stateFile] = state.locked;
        return contents;
    }

    std::exception_ptr failure;  // of the disk

private:
    SecretBox& box;
    std::map<fs::path, Found> all;
};

}  // namespace

SaveFolder::Contents SaveFolder::Read(const fs::path& folder, SecretBox& box) {
    const fs::path copies = folder / copyFolder, third = folder.string() + ".spare";
    FileReader reader(box);
    std::vector<fs::path> places{folder, copies};
    std::vector<SavedState> states;
    for (const fs::path& place : places) reader.ReadState(place, states);

    // While one of the two refused, an earlier version wrote into a third place, too.
    std::vector<SavedState> numbered = states;
    reader.ReadState(third, numbered);
    if (numbered.size() > states.size() && std::ranges::all_of(numbered, &SavedState::number)) {
        std::ranges::sort(numbered, std::greater(), &SavedState::number);
        states = std::move(numbered);
        places.push_back(third);
    }

    std::erase_if(states, [&](const SavedState& state) { return !reader.Explains(state, folder); });
    if (states.empty() && !reader.failure) {
        // Somebody has put files there. Or they are of a version that only left a mark while the copies counted.
        const auto& copied = reader.Read(copies / stateFile);
        if (copied.file)
            places = {folder};
        else if (fs::exists(copies / "complete") || !copied.why.empty())
            places = {copies, folder};
        SavedState& any = states.emplace_back();
        for (const fs::path& place : places)
            for (const std::string& name : NamesIn(place)) any.sums[name];
    }

    Contents best;
    for (const SavedState& state : states) {
        Contents contents = reader.Collect(state, places);
        if (contents.files.Size() == state.sums.Size() && HasGame(contents)) return contents;
        if (!HasGame(best)) best = std::move(contents);
    }
    if (reader.failure) std::rethrow_exception(reader.failure);
    // There is nothing, or a part of the first save.
    const auto isJustMissing = [](const auto& problem) { return problem.second.empty(); };
    if (NamesIn(folder).empty() && std::ranges::all_of(best.problems, isJustMissing)) return {};
    return best;
}

void SaveFolder::Mend(const Contents& contents) {
    whole = contents.locked;
    if (!whole.Contains(stateFile)) Sign(whole, {});
    for (const auto& [name, why] : contents.problems) {
        if (!why.empty())
            setup.log("The saved file " + (setup.folder / (name + ending)).string() + " can't be used: " + why + ".");
        if (const SaveFile* copy = contents.files.Find(name)) {
            Write({{name, copy->ToBytes()}});
            continue;
        }
        for (const fs::path& folder : {setup.folder, copies})
            if (fs::exists(folder / (name + ending)))
                SetFileAside(folder / (name + ending), folder / (name + ".unreadable"));
    }
}

void SaveFolder::SetAllAside(const std::string& reason) {
    WaitUntilWritten();
    const fs::path aside = FreeName(setup.folder, "unreadable");
    fs::rename(setup.folder, aside);
    setup.log("The saved game can't be used: " + reason + ". A new one begins; the old one is kept in " +
              aside.string() + ".");
    if (setup.setAside) setup.setAside(aside, reason);
}

void SaveFolder::TellProblems() {
    if (!writer) return;
    for (const std::string& problem : writer->TakeProblems()) setup.log(problem);
}

// While one place is written, another one is whole. A save that was killed or refused may have left only one; and
// somebody may have deleted files, or the disk may have lost them.
void SaveFolder::WriteNow(const Bytes& files) {
    MakeParent(setup.folder);
    phrase->Keep();
    Locked next = whole;
    next[stateFile];  // goes first: a part of the first save must not pass for all of it
    for (const auto& [name, bytes] : files) next[name + ending] = box.Lock(Compress(bytes));
    Sign(next, whole.IsEmpty() ? next : whole);
    try {
        for (const fs::path& place : {copies, setup.folder}) Fill(place, whole);
        Fill(copies, next);
        whole = next;
        Fill(setup.folder, next);
    } catch (const std::system_error& refusal) {
        const fs::path old = MakeRoom(next);
        if (old.empty()) throw;
        whole = std::move(next);
        writer->Tell("The folder " + setup.folder.string() + " refuses the game: " + refusal.what() +
                     ". A new one has taken its place; the old one is kept in " + old.string() + ".");
    }
}

void SaveFolder::Fill(const fs::path& place, const Locked& files) {
    const auto isThere = [&](const std::string& name, const std::string& bytes) {
        try {
            return ReadFile(place / name) == bytes;
        } catch (const std::system_error&) {
            return false;
        }
    };
    std::vector<NamedBytes> lost;
    for (const auto& [name, bytes] : files)
        if (!isThere(name, bytes)) lost.push_back({name, bytes});
    if (lost.empty()) return;
    fs::create_directories(place);
    WriteFiles(place, lost);
}

// A new folder with these files changes places with one that refuses. Returns where that is, or nothing if the disk
// refuses this, too.
fs::path SaveFolder::MakeRoom(const Locked& files) const {
    if (!fs::is_directory(setup.folder)) return {};  // it may lead to a disk that comes back
    const fs::path made = FreeName(setup.folder, "refused");
    try {
        for (const fs::path& place : {made / copyFolder, made}) Fill(place, files);
        Exchange(made, setup.folder);
        return made;
    } catch (const std::system_error&) {
        std::error_code unimportant;
        fs::remove_all(made, unimportant);
        return {};
    }
}

void SaveFolder::Sign(Locked& files, const Locked& before) {
    const auto sumsOf = [](const Locked& all) {
        Sums sums;
        for (const auto& [name, bytes] : all)
            if (name != stateFile) sums[fs::path(name).stem()] = Md5(bytes);
        return sums;
    };
    SaveFile state;
    state.Save("sums", sumsOf(files));
    state.Save("before", sumsOf(before));
    files[stateFile] = box.Lock(Compress(state.ToBytes()));
}
