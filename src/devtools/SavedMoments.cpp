#include "devtools/SavedMoments.h"

#include <set>

#include "engine/Gzip.h"
#include "save/PassPhrase.h"
#include "save/SaveFolder.h"
#include "save/UserDataMigration.h"
#include "save/UserDataPersistence.h"

namespace fs = std::filesystem;

static constexpr std::size_t largestFile = 64 << 20;
static const std::string start = "moment-", ending = ".save";

SavedMoments::SavedMoments(SmallFiles& files, fs::path folder, const DesignData& design)
    : files(files), folder(std::move(folder)), design(design) {}

SecretBox& SavedMoments::Box() {
    if (!box) box.emplace(PassPhraseIn(folder.string() + ".key"));
    return *box;
}

static std::string FileOf(const std::string& name) {
    if (name.empty() || name.size() > 60 || name.find('/') != name.npos)
        throw std::runtime_error("A name has 1 to 60 letters, and no /.");
    return start + name + ending;
}

std::vector<std::string> SavedMoments::Names() const {
    std::set<std::string> names;
    for (const auto& entry : fs::directory_iterator(folder.parent_path())) {
        const std::string name = entry.path().filename();
        if (entry.is_directory() && name.starts_with(folder.filename().string() + "-"))
            names.insert(name);
        else if (name.starts_with(start) && name.ends_with(ending))
            names.insert(name.substr(start.size(), name.size() - start.size() - ending.size()));
    }
    return {names.begin(), names.end()};
}

void SavedMoments::Keep(const std::string& name, const UserDataRuntime& data, int version) {
    const std::string file = FileOf(name);
    SaveFile all;
    UserDataMigration::WriteRuntime(all, data, version, design);
    files.Write(file, Box().Lock(Compress(all.ToBytes())));
}

UserDataRuntime SavedMoments::Read(const std::string& name) {
    const std::string file = FileOf(name);
    if (const auto locked = files.Read(file)) {
        const auto opened = Box().Open(*locked);
        const auto bytes = opened ? Decompress(*opened, largestFile) : std::nullopt;
        if (!bytes) throw std::runtime_error(file + " is damaged, or belongs to another game.");
        SaveFile all = SaveFile::FromBytes(*bytes);
        UserDataMigration::MigrateToCurrent(all, all, design);
        return UserDataPersistence::ReadRuntime(all);
    }
    if (!std::ranges::count(Names(), name)) throw std::runtime_error("There is no " + name + ".");
    auto saved = SaveFolder::Read(folder.parent_path() / name, Box()).files;
    UserDataMigration::MigrateToCurrent(saved[UserDataPersistence::headerFile],
                                        saved[UserDataPersistence::progressionFile], design);
    return UserDataPersistence::ReadRuntime(saved);
}
