/*
 * Reads, replaces, appends to and deletes files through raw descriptors, and turns a refusal of
 * the system into an exception with the file's name. To replace a file, the new bytes go to a
 * neighbour ending in .new, which is flushed and renamed over the old name; then the folder is
 * flushed. The order matters, since a rename that reaches the disk before the bytes could leave an
 * empty or torn file. FileLock stands apart from this and holds one descriptor for as long as it
 * lives.
 */
#include "engine/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <system_error>

#include "engine/AtExit.h"

namespace fs = std::filesystem;

namespace {

// Reads errno, so nothing that may change it can stand between the failed call and this.
[[noreturn]] void Fail(const fs::path& file) { throw std::system_error(errno, std::generic_category(), file.string()); }

class OpenFile {
public:
    OpenFile(const fs::path& file, int flags, mode_t permissions = 0600)
        : file(file), number(open(file.c_str(), flags | O_CLOEXEC, permissions)) {
        if (number < 0) Fail(file);
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(number); }

    void Write(std::string_view bytes) const {
        while (!bytes.empty()) {
            const ssize_t written = write(number, bytes.data(), bytes.size());
            // A signal may interrupt the call before any byte is written; then the loop tries the
            // same bytes again.
            if (written < 0 && errno != EINTR) Fail(file);
            if (written > 0) bytes.remove_prefix(written);
        }
    }
    std::string ReadAll() const {
        std::string all;
        for (char part[65536];;) {
            const ssize_t size = read(number, part, sizeof part);
            if (size < 0 && errno != EINTR) Fail(file);
            if (size == 0) return all;
            if (size > 0) all.append(part, size);
        }
    }
    void Flush() const {
        if (fsync(number) != 0) Fail(file);
    }
    void Append(std::string_view bytes) const {
        struct stat before {};
        if (fstat(number, &before) != 0) Fail(file);
        try {
            Write(bytes);
        } catch (const std::system_error&) {
            // Part of the bytes may be there already, as on a full disk; cutting back to the old
            // length takes them away.
            if (ftruncate(number, before.st_size) != 0) Fail(file);
            throw;
        }
    }
    void TakePermissionsOf(const fs::path& old) const {
        struct stat its {};
        // Whatever the old file allows, the owner can still read and write: 0440 becomes 0640.
        if (stat(old.c_str(), &its) == 0) fchmod(number, (its.st_mode & 0777) | 0600);
    }

private:
    const fs::path file;
    const int number;
};

// New names and renames last only when their folder is flushed, too.
OpenFile OpenFolder(const fs::path& folder) { return {folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY}; }

fs::path Unfinished(const fs::path& file) { return file.string() + ".new"; }

}  // namespace

std::optional<std::string> ReadFile(const fs::path& file) {
    try {
        return OpenFile(file, O_RDONLY).ReadAll();
    } catch (const std::system_error& error) {
        if (error.code() == std::errc::no_such_file_or_directory) return {};
        throw;
    }
}

static void Replace(const fs::path& folder, std::span<const NamedBytes> files, mode_t permissions) {
    const OpenFile names = OpenFolder(folder);  // before anything changes in one that can't be flushed
    // Runs on a throw, too. After a rename the unfinished name is gone, and unlink merely fails.
    const AtExit leaveNoHalves([&] {
        for (const auto& [name, bytes] : files) unlink(Unfinished(folder / name).c_str());
    });
    for (const auto& [name, bytes] : files) {
        const OpenFile file(Unfinished(folder / name), O_WRONLY | O_CREAT | O_TRUNC, permissions);
        file.TakePermissionsOf(folder / name);
        file.Write(bytes);
        file.Flush();
    }
    // The first old file gives way only when all new ones are written and flushed, so a full disk
    // found while writing changes none.
    for (const auto& [name, bytes] : files)
        if (rename(Unfinished(folder / name).c_str(), (folder / name).c_str()) != 0) Fail(folder / name);
    names.Flush();
}

void WriteFile(const fs::path& file, std::string_view bytes, bool isForOthers) {
    const NamedBytes one{file.filename(), std::string(bytes)};
    Replace(file.parent_path(), {&one, 1}, isForOthers ? 0666 : 0600);
}

void WriteFiles(const fs::path& folder, std::span<const NamedBytes> files) { Replace(folder, files, 0600); }

void AppendToFile(const fs::path& file, std::string_view bytes) {
    OpenFile(file, O_WRONLY | O_CREAT | O_APPEND).Append(bytes);
}

void DeleteFile(const fs::path& file) {
    if (unlink(file.c_str()) != 0 && errno != ENOENT) Fail(file);
    // Also done when the file was already gone, as an earlier removal may not have reached the
    // disk.
    OpenFolder(file.parent_path()).Flush();
}

fs::path SetFileAside(const fs::path& file, const fs::path& name) {
    fs::path free = name;
    for (int number = 2; exists(free); ++number) free = name.string() + "-" + std::to_string(number);
    rename(file, free);
    return free;
}

void Exchange(const fs::path& one, const fs::path& other) {
    const OpenFile names = OpenFolder(other.parent_path());
    if (renameat2(AT_FDCWD, one.c_str(), AT_FDCWD, other.c_str(), RENAME_EXCHANGE) != 0) Fail(other);
    try {
        names.Flush();
    } catch (const std::system_error&) {  // they have changed places all the same
    }
}

FileLock::FileLock(const fs::path& file) : number(open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (number >= 0 && flock(number, LOCK_EX | LOCK_NB) == 0) return;
    // close may set errno anew, and Fail has to tell why the lock was refused.
    const int error = errno;
    if (number >= 0) close(number);
    errno = error;
    Fail(file);
}

// Closing the descriptor gives the lock up; the file itself stays.
FileLock::~FileLock() { close(number); }
