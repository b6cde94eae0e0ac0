#include "engine/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <system_error>

namespace fs = std::filesystem;

namespace {

[[noreturn]] void Fail(const fs::path& file) { throw std::system_error(errno, std::generic_category(), file.string()); }

class OpenFile {
public:
    OpenFile(const fs::path& file, int flags) : file(file), number(open(file.c_str(), flags | O_CLOEXEC, 0600)) {
        if (number < 0) Fail(file);
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(number); }

    void Write(std::string_view bytes) const {
        while (!bytes.empty()) {
            const ssize_t written = write(number, bytes.data(), bytes.size());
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

private:
    const fs::path file;
    const int number;
};

// New names and renames last only when their folder is flushed, too.
void FlushFolder(const fs::path& folder) { OpenFile(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY).Flush(); }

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

void WriteFile(const fs::path& file, std::string_view bytes) {
    const NamedBytes one{file.filename(), std::string(bytes)};
    WriteFiles(file.parent_path(), {&one, 1});
}

void WriteFiles(const fs::path& folder, std::span<const NamedBytes> files) {
    for (const auto& [name, bytes] : files) {
        const OpenFile file(Unfinished(folder / name), O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(bytes);
        file.Flush();
    }
    for (const auto& [name, bytes] : files)
        if (rename(Unfinished(folder / name).c_str(), (folder / name).c_str()) != 0) Fail(folder / name);
    FlushFolder(folder);
}

void DeleteFile(const fs::path& file) {
    if (unlink(file.c_str()) != 0 && errno != ENOENT) Fail(file);
    FlushFolder(file.parent_path());
}

fs::path SetFileAside(const fs::path& file, const fs::path& name) {
    fs::path free = name;
    for (int number = 2; exists(free); ++number) free = name.string() + "-" + std::to_string(number);
    rename(file, free);
    return free;
}

FileLock::FileLock(const fs::path& file) : number(open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (number >= 0 && flock(number, LOCK_EX | LOCK_NB) == 0) return;
    const int error = errno;
    if (number >= 0) close(number);
    errno = error;
    Fail(file);
}

FileLock::~FileLock() { close(number); }
