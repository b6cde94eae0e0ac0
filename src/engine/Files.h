#pragma once
#include <filesystem>
#include <optional>
#include <span>
#include <string>

// Files that matter. They are replaced whole: whenever the game or the machine stops, the old file is there or the new.
// Whatever the disk refuses is thrown as std::system_error, which names the file.

// Nothing if there is no such file.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

// One that was there keeps its permissions. A new one is its owner's alone, unless others may have it, too.
void WriteFile(const std::filesystem::path& file, std::string_view bytes, bool isForOthers = false);

struct NamedBytes {
    std::string name;
    std::string bytes;
};

// The same for several files of one folder, in less time. A stop in between may leave some old and some new.
void WriteFiles(const std::filesystem::path& folder, std::span<const NamedBytes> files);

// All of it, or nothing. If there is no such file, it is made, for its owner alone.
void AppendToFile(const std::filesystem::path& file, std::string_view bytes);

// Returns once it is certain that the file won't come back.
void DeleteFile(const std::filesystem::path& file);

// What can't be used stays for whoever can help: under this name, or with a number after it if that is taken. Returns
// where it is.
std::filesystem::path SetFileAside(const std::filesystem::path& file, const std::filesystem::path& name);

// Two folders beside each other change places at one stroke. If this throws, they haven't.
void Exchange(const std::filesystem::path& one, const std::filesystem::path& other);

// Held by one program at a time, up to its end, even if it is killed.
class FileLock {
public:
    explicit FileLock(const std::filesystem::path& file);  // throws if somebody holds it
    FileLock(const FileLock&) = delete;
    ~FileLock();

private:
    int number;
};
