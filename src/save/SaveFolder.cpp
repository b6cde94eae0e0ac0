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
    : setup(setup), lock(Lock(setup.folder)), phrase(setup.folder.string() + ".key"), folder(setup.folder) {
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

static std::optional<SaveFile> Unlock(const std::string& locked, PassPhrase& phrase, std::string& problem) {
    problem = "it was changed from outside, or belongs to another game";
    const auto opened = phrase.Open(locked);
    if (!opened) return {};
    try {
        if (const auto bytes = Decompress(*opened, largestFile)) return SaveFile::FromBytes(*bytes);
    } catch (const std::runtime_error& error) {
        problem = error.what();
    }
    return {};
}

std::optional<SaveFile> SaveFolder::Open(const fs::path& file, PassPhrase& phrase, std::string& problem) {
    const auto locked = ReadLocked(file, problem);
    return locked ? Unlock(*locked, phrase, problem) : std::nullopt;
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
    Sums sums;
    Sums before;              // of those that they replace; if none is named, nobody knows
    std::int64_t number = 0;  // only in an earlier version: the highest is the newest
    std::string locked;       // all of this, as it lies on the disk
};

// Reads each file once. One that the disk fails to read is like one that is damaged, but isn't forgotten.
class FileReader {
public:
    explicit FileReader(PassPhrase& phrase) : phrase(phrase) {}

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
            if (locked) found.file = Unlock(*locked, phrase, found.why);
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

    // From the first place that has it just so. Without a sum, any will do.
    void Find(const std::string& name, const std::string& sum, const std::vector<fs::path>& places,
              SaveFolder::Contents& contents) {
        for (const fs::path& place : places) {
            const Found& found = Read(place / (name + ending));
            if (found.file && (sum.empty() || sum == found.sum)) {
                contents.files[name] = *found.file;
                contents.locked[name + ending] = found.locked;
                return;
            }
            std::string& problem = contents.problems[name];
            if (!found.file && !found.why.empty()) problem = found.why;
        }
    }

    std::exception_ptr failure;  // of the disk

private:
    PassPhrase& phrase;
    std::map<fs::path, Found> all;
};

}  // namespace

SaveFolder::Contents SaveFolder::Read(const fs::path& folder, PassPhrase& phrase) {
    const fs::path copies = folder / copyFolder, third = folder.string() + ".spare";
    FileReader reader(phrase);
    std::vector<fs::path> places{folder, copies};
    std::vector<SavedState> states;
    for (const fs::path& place : places) reader.ReadState(place, states);
    const bool hasStates = !states.empty();

    // While one of the two refused, an earlier version wrote into a third place, too.
    std::vector<SavedState> numbered = states;
    reader.ReadState(third, numbered);
    if (numbered.size() > states.size() && std::ranges::all_of(numbered, &SavedState::number)) {
        std::ranges::sort(numbered, std::greater(), &SavedState::number);
        states = std::move(numbered);
        places.push_back(third);
    }

    std::erase_if(states, [&](const SavedState& state) { return !reader.Explains(state, folder); });
    Contents best;
    for (const SavedState& state : states) {
        Contents contents;
        for (const auto& [name, sum] : state.sums) reader.Find(name, sum, places, contents);
        contents.locked[stateFile] = state.locked;
        if (contents.files.Size() == state.sums.Size() && HasGame(contents)) return contents;
        if (!HasGame(best)) best = std::move(contents);
    }
    if (reader.failure) std::rethrow_exception(reader.failure);

    // Somebody has put files there, maybe of several saves: of each that is missing, any will do. Or they are of a
    // version that only left a mark while the copies counted.
    const auto& copied = reader.Read(copies / stateFile);
    if (!copied.file && (fs::exists(copies / "complete") || !copied.why.empty())) places = {copies, folder};
    const std::size_t together = best.files.Size();
    for (const fs::path& place : places)
        for (const std::string& name : NamesIn(place))
            if (!best.files.Contains(name)) reader.Find(name, "", places, best);
    if (best.files.Size() > together) {
        best.locked.Remove(stateFile);
        best.isMixed = hasStates && !best.problems.IsEmpty();
    }
    const auto isMended = [&](const auto& problem) { return best.files.Contains(problem.first); };
    if (reader.failure && !(HasGame(best) && std::ranges::all_of(best.problems, isMended)))
        std::rethrow_exception(reader.failure);
    // There is nothing, or a part of the first save.
    const auto isJustMissing = [](const auto& problem) { return problem.second.empty(); };
    if (!HasGame(best) && NamesIn(folder).empty() && std::ranges::all_of(best.problems, isJustMissing)) return {};
    return best;
}

static std::optional<std::string> TryToRead(const fs::path& file) {
    try {
        return ReadFile(file);
    } catch (const std::system_error&) {
        return {};
    }
}

void SaveFolder::Mend(const Contents& contents) {
    whole = contents.locked;
    if (!whole.Contains(stateFile)) Sign(whole, {});
    for (const std::string& name : NamesIn(folder))
        seen[name + ending] = TryToRead(folder / (name + ending)).value_or("");
    if (contents.isMixed)
        setup.log("The files in " + folder.string() + " are not all of the same save. The game goes on with them.");
    Bytes mended;
    for (const auto& [name, file] : contents.files)
        if (contents.problems.Contains(name) || !phrase.HasLocked(*whole.Find(name + ending)))
            mended[name] = file.ToBytes();
    for (const auto& [name, why] : contents.problems) {
        if (!why.empty())
            setup.log("The saved file " + (folder / (name + ending)).string() + " can't be used: " + why + ".");
        if (mended.Contains(name)) continue;
        for (const fs::path& place : {folder, folder / copyFolder})
            if (fs::exists(place / (name + ending)))
                SetFileAside(place / (name + ending), place / (name + ".unreadable"));
    }
    Write(std::move(mended));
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
    fs::create_directories(folder);  // else its disk could come between the look for another game and the writing
    Locked next = whole;
    next[stateFile];  // goes first: a part of the first save must not pass for all of it
    for (const auto& [name, bytes] : files) next[name + ending] = phrase.Lock(Compress(bytes));
    Sign(next, whole.IsEmpty() ? next : whole);
    if (IsTaken(next)) {
        const fs::path taken = std::exchange(folder, FreeName(setup.folder, "kept"));
        hasMadeWay = true;
        writer->Tell("Another game has come to lie in " + taken.string() +
                     ". It stays there for the next start; the one that is played is kept in " + folder.string() + ".");
    }
    const fs::path copies = folder / copyFolder;
    const auto fillFolder = [&](const Locked& files) {
        Fill(folder, files);
        for (const auto& [name, bytes] : files) seen[name] = bytes;
    };
    try {
        Fill(copies, whole);
        fillFolder(whole);
        Fill(copies, next);
        whole = next;
        fillFolder(next);
    } catch (const std::system_error& refusal) {
        const fs::path old = MakeRoom(next);
        if (old.empty()) throw;
        whole = std::move(next);
        writer->Tell("The folder " + folder.string() + " refuses the game: " + refusal.what() +
                     ". A new one has taken its place; the old one is kept in " + old.string() + ".");
    }
}

// Something lies there that this game has neither seen nor written: somebody has put it there, or its disk has come
// back. A single file that can't be read is just damaged.
bool SaveFolder::IsTaken(const Locked& files) {
    bool hasOurs = false, hasOther = false;
    for (const auto& [name, bytes] : files) {
        const auto there = name == stateFile ? std::nullopt : TryToRead(folder / name);
        if (!there) continue;
        const bool isOurs = there == whole.GetOr(name, "") || there == seen.GetOr(name, "");
        if (!isOurs && FileReader(phrase).Read(folder / name).file) return true;
        (isOurs ? hasOurs : hasOther) = true;
    }
    return hasOther && !hasOurs;
}

void SaveFolder::Fill(const fs::path& place, const Locked& files) {
    std::vector<NamedBytes> lost;
    for (const auto& [name, bytes] : files)
        if (TryToRead(place / name) != bytes) lost.push_back({name, bytes});
    if (lost.empty()) return;
    fs::create_directories(place);
    WriteFiles(place, lost);
}

// A new folder with these files changes places with one that refuses. Returns where that is, or nothing if the disk
// refuses this, too.
fs::path SaveFolder::MakeRoom(const Locked& files) const {
    if (!fs::is_directory(folder)) return {};  // it may lead to a disk that comes back
    const fs::path made = FreeName(folder, "refused");
    try {
        for (const fs::path& place : {made / copyFolder, made}) Fill(place, files);
        Exchange(made, folder);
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
    files[stateFile] = phrase.Lock(Compress(state.ToBytes()));
}
