/*
 * Stores and finds whole games in the folder that contains the current saves. Keep packs a game
 * into one locked file; Read accepts such a file, a whole folder or a single file out of one,
 * brings the data to the current version and returns it without touching the running game. Names
 * and About serve to list what is there.
 */
#include "devtools/SavedMoments.h"

#include <set>

#include "engine/Format.h"
#include "engine/Gzip.h"
#include "install/RecordFile.h"
#include "install/SaveDataSnapshotData.h"
#include "kit/TimeUtil.h"
#include "save/SaveFolder.h"
#include "save/UserDataMigration.h"
#include "save/UserDataPersistence.h"

namespace fs = std::filesystem;

static const std::string start = "moment-", ending = ".save";

SavedMoments::SavedMoments(SmallFiles& files, fs::path folder, const DesignData& design)
    : files(files), folder(std::move(folder)), design(design) {}

PassPhrase SavedMoments::PhraseFor(const fs::path& game) const {
    // The key lies beside the game but is named after our own folder: for saves in /data/main, a
    // game /data/old is opened with /data/main.key. Keep gets the same path, since it passes the
    // folder itself.
    return PassPhrase(game.parent_path() / (folder.filename().string() + ".key"));
}

std::vector<std::string> SavedMoments::Names() const {
    std::set<std::string> names;
    for (const auto& entry : fs::directory_iterator(folder.parent_path())) {
        const std::string name = entry.path().filename();
        // Folders are listed by their full name, kept moments without start and ending:
        // "moment-boss.save" becomes "boss". The set sorts them and drops duplicates.
        if (entry.is_directory() && name.starts_with(folder.filename().string() + "-"))
            names.insert(name);
        else if (name.starts_with(start) && name.ends_with(ending))
            names.insert(name.substr(start.size(), name.size() - start.size() - ending.size()));
    }
    return {names.begin(), names.end()};
}

std::string SavedMoments::About(const std::string& name) const {
    SaveDataSnapshotData record;
    RecordFile<SaveDataSnapshotData>(files, name + ".json").Load(record);
    const auto date = ReadIsoText(record.CreatedDate);
    // Without a readable date there is no usable record, and the name has to do.
    if (!date) return name;
    return Format("{0} ({1}, by version {2}: {3})",
                  {name, DateTimeToString(ToLocalTime(*date)), record.ProjectVersion, record.Name});
}

void SavedMoments::Keep(const std::string& name, const UserDataRuntime& data, int version) {
    // A slash would lead into another folder.
    if (name.empty() || name.size() > 60 || name.find('/') != name.npos)
        throw std::runtime_error("A name has 1 to 60 letters, and no /.");
    SaveFile all;
    UserDataMigration::WriteRuntime(all, data, version, design);
    // Compressed before it is locked, because locked bytes would hardly shrink.
    files.Write(start + name + ending, PhraseFor(folder).Lock(Compress(all.ToBytes())));
}

UserDataRuntime SavedMoments::Read(const std::string& nameOrPath) {
    // A moment that was just kept may still be on its way to the disk.
    files.WaitUntilWritten();
    fs::path game = folder.parent_path() / (start + nameOrPath + ending);
    // An absolute path replaces the folder before it, so this covers games from elsewhere, too.
    if (!fs::exists(game)) game = folder.parent_path() / nameOrPath;
    if (!fs::exists(game)) throw std::runtime_error("There is no " + nameOrPath + ".");
    // Resolved first, so that the parent taken below is the real folder.
    game = fs::canonical(game);
    if (!fs::is_directory(game) && UserDataPersistence::GetKind(game) != UserDataFileKind::EditorSnapshot)
        game = game.parent_path();  // of which this is only a part

    PassPhrase phrase = PhraseFor(game);
    if (fs::is_directory(game)) {
        auto saved = SaveFolder::Read(game, phrase).files;
        if (saved.IsEmpty()) throw std::runtime_error("There is no game in " + game.string() + ".");
        UserDataMigration::MigrateToCurrent(saved[UserDataPersistence::headerFile],
                                            saved[UserDataPersistence::progressionFile], design);
        return UserDataPersistence::ReadRuntime(saved);
    }
    std::string why;
    std::optional<SaveFile> all = SaveFolder::Open(game, phrase, why);
    if (!all) throw std::runtime_error(game.string() + " can't be used: " + why + ".");
    // Header and progression lie in the same file here, so it is passed for both.
    UserDataMigration::MigrateToCurrent(*all, *all, design);
    return UserDataPersistence::ReadRuntime(*all);
}
