#include "save/SaveFolder.h"

#include <functional>
#include <map>
#include <set>
#include <span>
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

// Beside it, so that it is there if the folder itself refuses.
static fs::path SpareOf(const fs::path& folder) { return folder.string() + ".spare"; }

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
      spare(SpareOf(setup.folder)),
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

namespace {

// Lies in each place, and says which files belong together.
struct SavedState {
    std::int64_t number = 0;                    // the highest is the newest
    OrderedMap<std::string, std::string> sums;  // of the files as they lie on the disk, by names; empty: any will do
    std::string locked{};                       // all of this, likewise

    std::string ToBytes() const {
        SaveFile file;
        file.Save("number", number);
        file.Save("sums", sums);
        return file.ToBytes();
    }
};

// Reads what lies in several places. One that can't be read is like one that has nothing, but isn't forgotten.
class PlaceReader {
public:
    explicit PlaceReader(SecretBox& box) : box(box) {}

    // Nothing if it is missing or can't be used. `why` is empty if it is just missing.
    std::optional<SaveFile> Read(const fs::path& file, std::string& locked, std::string& why) {
        std::optional<SaveFile> opened;
        why.clear();
        Try(
            [&] {
                const auto bytes = ReadLocked(file, why);
                if (bytes) opened = Unlock(*bytes, box, why);
                if (opened) locked = *bytes;
            },
            why);
        return opened;
    }

    SavedState ReadState(const fs::path& place) {
        SavedState state;
        std::string why;
        if (const auto file = Read(place / stateFile, state.locked, why)) {
            file->Load("number", state.number);
            file->Load("sums", state.sums);
        }
        return state;
    }

    // Each file comes from the first place that has it just so.
    SaveFolder::Contents Collect(const SavedState& state, std::span<const fs::path> places) {
        SaveFolder::Contents contents;
        contents.number = state.number;
        for (const auto& [name, sum] : state.sums)
            for (const fs::path& place : places) {
                std::string locked, why;
                auto file = Read(place / (name + ending), locked, why);
                if (file && (sum.empty() || Md5(locked) == sum)) {
                    contents.files[name] = std::move(*file);
                    contents.locked[name + ending] = locked;
                    break;
                }
                std::string& problem = contents.problems[name];
                if (!file && !why.empty()) problem = why;
            }
        return contents;
    }

    void Try(const std::function<void()>& read, std::string& why) {
        try {
            read();
        } catch (const std::system_error& error) {
            failure = std::current_exception();
            why = error.what();
        }
    }

    std::exception_ptr failure;  // of the disk

private:
    SecretBox& box;
};

}  // namespace

SaveFolder::Contents SaveFolder::Read(const fs::path& folder, SecretBox& box) {
    const fs::path copies = folder / copyFolder;
    std::vector<fs::path> places{folder, copies, SpareOf(folder)};
    PlaceReader reader(box);
    std::vector<std::int64_t> numbers;
    std::multimap<std::int64_t, SavedState, std::greater<>> newestFirst;
    for (const fs::path& place : places) {
        SavedState state = reader.ReadState(place);
        numbers.push_back(state.number);
        newestFirst.emplace(state.number, std::move(state));
    }
    for (const auto& [number, state] : newestFirst) {
        if (number == 0) break;
        Contents contents = reader.Collect(state, places);
        contents.locked[stateFile] = state.locked;
        if (contents.files.Size() == state.sums.Size()) return contents;
    }

    // None is whole, or an earlier version has saved the game. It wrote the copies, a mark that they count, and then
    // the files. What is of another state is left out.
    SavedState found = newestFirst.begin()->second;
    for (std::size_t i = places.size(); i-- > 0;)
        if (numbers[i] != found.number) places.erase(places.begin() + static_cast<int>(i));
    std::string why;
    std::set<std::string> names, first;
    reader.Try([&] { CollectNames(folder, first); }, why);
    for (const fs::path& place : places) reader.Try([&] { CollectNames(place, names); }, why);
    reader.Try(
        [&] {
            if (fs::exists(copies / "complete")) std::ranges::reverse(places);
        },
        why);
    for (const auto& [name, sum] : found.sums) names.insert(name);
    found.sums.Clear();
    for (const std::string& name : names) found.sums[name];
    Contents contents = reader.Collect(found, places);
    contents.areOnlyCopies = first.empty();
    const bool isWhole = contents.files.Size() == names.size() && names.contains(UserDataPersistence::headerFile) &&
                         names.contains(UserDataPersistence::progressionFile);
    if (reader.failure && !isWhole) std::rethrow_exception(reader.failure);
    return contents;
}

void SaveFolder::Mend(const Contents& contents) {
    whole = contents.locked;
    number = contents.number;
    if (!whole.IsEmpty() && !whole.Contains(stateFile)) Sign(whole);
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
    if (fs::exists(spare)) fs::rename(spare, SpareOf(aside));
    setup.log("The saved game can't be used: " + reason + ". A new one begins; the old one is kept in " +
              aside.string() + ".");
    if (setup.setAside) setup.setAside(aside, reason);
}

void SaveFolder::TellProblems() {
    if (!writer) return;
    for (const std::string& problem : writer->TakeProblems()) setup.log(problem);
}

void SaveFolder::Write(Bytes files) {
    if (!writer) return;
    if (setup.utcNow) now = setup.utcNow();
    writer->Write(std::move(files));
}

// While one place is written, another one is whole. A save that was killed or refused may have left only one; and
// somebody may have deleted files, or the disk may have lost them.
void SaveFolder::WriteNow(const Bytes& files) {
    MakeParent(setup.folder);
    phrase->Keep();
    Refusal refusal;
    for (const fs::path& place : {copies, setup.folder}) Store(place, whole, refusal);

    Locked next = whole;
    for (const auto& [name, bytes] : files) next[name + ending] = box.Lock(Compress(bytes));
    Sign(next);
    Store(copies, next, refusal);
    whole = std::move(next);
    Store(setup.folder, whole, refusal);

    const bool isRefused = !refusal.place.empty();
    std::error_code unimportant;
    if (!isRefused) fs::remove_all(spare, unimportant);
    if (isPlaceRefused.exchange(isRefused) != isRefused)
        writer->Tell(isRefused ? "The game is saved in " + spare.string() +
                                     ", too, because a folder refuses it: " + refusal.why
                               : "The game is saved in its own folders again.");
}

void SaveFolder::Store(const fs::path& place, const Locked& files, Refusal& refusal) const {
    try {
        return Fill(place, files);
    } catch (const std::system_error& error) {
        if (!refusal.place.empty() && refusal.place != place) throw;  // the spare one can't stand for both
        refusal = {place, error.what()};
    }
    Fill(spare, files);
}

void SaveFolder::Fill(const fs::path& place, const Locked& files) {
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
    for (const auto& [name, bytes] : files)
        if (!isThere(name, bytes)) lost.push_back({name, bytes});
    if (lost.empty()) return;
    fs::create_directories(place);
    WriteFiles(place, lost);
}

void SaveFolder::Sign(Locked& files) {
    SavedState state;
    state.number = number = std::max(number + 1, now.load());
    for (const auto& [name, bytes] : files)
        if (name != stateFile) state.sums[fs::path(name).stem()] = Md5(bytes);
    files[stateFile] = box.Lock(Compress(state.ToBytes()));
}
