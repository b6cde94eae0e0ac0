#pragma once
#include <sys/fsuid.h>

#include <filesystem>

// The administrator may do all on a disk, so that no folder refuses him anything. With this, he is somebody else.
class Nobody {
public:
    Nobody() : user(setfsuid(65534)) {}
    Nobody(const Nobody&) = delete;
    ~Nobody() { setfsuid(user); }

private:
    const int user;
};

// Nobody can delete what lies in a folder that refuses him something.
inline void AllowAll(const std::filesystem::path& folder) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_directory()) permissions(entry, std::filesystem::perms::owner_all);
}
