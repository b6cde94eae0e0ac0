/*
 * Makes Options of the words on the command line, or throws Refused with a sentence for the user.
 * Read takes the words from left to right and checks each value as it comes. What depends on
 * several options waits until after the loop: --measure needs --seconds, and the folder for saves
 * is chosen and tried. --help returns at once, before any of that.
 */
#include "app/Options.h"

#include <unistd.h>

#include <charconv>
#include <cmath>
#include <cstdlib>

namespace fs = std::filesystem;

// True only if the number takes up the whole text: "12x", an empty text and a number too large for
// T all fail.
template <class T> static bool ReadAll(std::string_view text, T& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

static double SecondsIn(const std::string& text) {
    double seconds = 0;
    // from_chars also reads "inf" and "nan", hence isfinite.
    if (!ReadAll(text, seconds) || !std::isfinite(seconds) || seconds < 0)
        throw Options::Refused("--seconds needs a number from 0 up, not '" + text + "'");
    return seconds;
}

static void ReadSize(const std::string& text, Options& options) {
    // Without an "x" this is the length of the text, which the test below refuses before substr
    // could start beyond the end. "540x" leaves an empty height, which ReadAll refuses.
    const std::size_t cross = std::min(text.find('x'), text.size());
    const std::string_view all = text;
    const auto isGood = [](int length) { return length >= 64 && length <= 8192; };
    if (cross == text.size() || !ReadAll(all.substr(0, cross), options.width) ||
        !ReadAll(all.substr(cross + 1), options.height) || !isGood(options.width) || !isGood(options.height))
        throw Options::Refused("--size needs two numbers from 64 to 8192, like 540x960, not '" + text + "'");
    options.isSizeAsked = true;
}

// The nearest folder above a path that is there already, and not hidden from this user.
static fs::path ExistingPart(fs::path path) {
    // With an error code, a path that may not be looked at counts as not there instead of
    // throwing, and the search goes on above it.
    std::error_code hidden;
    while (!fs::exists(path, hidden) && path.has_relative_path()) path = path.parent_path();
    return path;
}

static fs::path FileToWrite(const std::string& option, const std::string& ending, const std::string& text) {
    // Made absolute first because a bare "out.png" has no parent folder to test.
    const fs::path file = fs::absolute(text);
    if (file.extension() != ending)
        throw Options::Refused(option + " needs a file that ends in " + ending + ", not '" + text + "'");
    std::error_code hidden;
    if (fs::is_directory(file, hidden) || !fs::is_directory(file.parent_path(), hidden) ||
        access((fs::exists(file) ? file : file.parent_path()).c_str(), W_OK) != 0)
        throw Options::Refused(option + " can't write " + file.string());
    return file;
}

static void CheckData(const fs::path& folder) {
    // The folder need not exist yet, and nothing is created here. What counts is the part that
    // exists, in which the rest would have to be made.
    const fs::path existing = ExistingPart(folder);
    if (!fs::is_directory(existing) || access(existing.c_str(), W_OK | X_OK) != 0)
        throw Options::Refused("saves can't be kept in " + folder.string() + "; choose another folder with --data");
}

// Where programs keep a user's data, by the XDG rules.
static fs::path UsualData() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    const bool isGiven = data && fs::path(data).is_absolute();  // a relative one does not count, say the rules
    if (!isGiven && !home) throw Options::Refused("there is no home folder here: name one for saves with --data");
    return (isGiven ? fs::path(data) : fs::path(home) / ".local/share") / "mine-and-forge";
}

Options Options::Read(std::span<const char* const> words) {
    Options options;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string option = words[i];
        // Moves `i` on to the value, so the loop doesn't take it for an option; call it only once
        // for each option. An empty word counts as no value.
        const auto value = [&]() -> std::string {
            if (i + 1 == words.size() || !*words[i + 1]) throw Refused(option + " needs a value; see --help");
            return words[++i];
        };
        if (option == "--help") {
            options.isHelpWanted = true;
            return options;
        }
        if (option == "--headless") {
            options.isHeadless = true;
        } else if (option == "--developer") {
            options.isDeveloper = true;
        } else if (option == "--seconds") {
            options.seconds = SecondsIn(value());
        } else if (option == "--picture") {
            options.picture = FileToWrite(option, ".png", value());
        } else if (option == "--measure") {
            options.measure = FileToWrite(option, ".json", value());
        } else if (option == "--size") {
            ReadSize(value(), options);
        } else if (option == "--data") {
            options.data = fs::absolute(value());
        } else if (option == "--seed") {
            const std::string text = value();
            if (!ReadAll(text, options.seed.emplace()))
                throw Refused("--seed needs a whole number from 0 to 4294967295, not '" + text + "'");
        } else {
            throw Refused("there is no option '" + option + "'; see --help");
        }
    }
    if (!options.measure.empty() && !options.seconds)
        throw Refused("--measure needs --seconds, to know how long; see --help");
    // Only asked for without --data, so a missing HOME does no harm when a folder is named.
    if (options.data.empty()) options.data = UsualData();
    CheckData(options.data);
    return options;
}
