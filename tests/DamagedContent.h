#pragma once
#include <stdexcept>

#include "TempFolder.h"
#include "engine/Files.h"

// A copy of the content in which something is not as it should be. The game finds it for as long as this lives.
class DamagedContent {
public:
    DamagedContent() {
        std::filesystem::create_directories(folder.path / "content");
        for (const auto& entry : std::filesystem::directory_iterator("content"))
            std::filesystem::create_symlink(std::filesystem::absolute(entry.path()), folder.path / entry.path());
        std::filesystem::current_path(folder.path);
    }
    DamagedContent(const std::filesystem::path& file, const std::string& from, const std::string& to)
        : DamagedContent() {
        Damage(file, from, to);
    }
    ~DamagedContent() { std::filesystem::current_path(usual); }

    // `to` instead of `from`. Without `from`, the file is missing; without `to`, it ends there.
    void Damage(const std::filesystem::path& file, const std::string& from, const std::string& to) {
        const std::filesystem::path part = "content" / *std::next(file.begin());
        if (is_symlink(part)) {
            std::filesystem::remove(part);
            std::filesystem::copy(usual / part, part, std::filesystem::copy_options::recursive);
        }
        std::string text = ReadFile(file).value();
        const std::size_t place = text.find(from);
        if (place == text.npos) throw std::logic_error(file.string() + " has no " + from);
        if (from.empty())
            std::filesystem::remove(file);
        else
            WriteFile(file, text.replace(place, to.empty() ? text.npos : from.size(), to));
    }

private:
    const std::filesystem::path usual = std::filesystem::current_path();
    const TempFolder folder;
};
