#pragma once
#include <set>
#include <string>

#include "engine/Event.h"

enum class LogLevel { Debug, Success, Warning, Error };

// For a terminal, which obeys some characters: they become question marks, wherever they come from.
std::string ForTerminal(std::string line);

// For whoever is not on this machine: the player's home folder tells his name, and becomes ~.
std::string WithoutHome(std::string line);

// What the game says about itself, line by line. Errors also reach whoever the log was given, as a rule the terminal.
class Log {
public:
    using ErrorHandler = std::function<void(const std::string& error)>;

    void Write(LogLevel level, const std::string& line) const {
        written.Raise(level, line);
        if (level == LogLevel::Error) onError(line);
    }
    void Info(const std::string& line) const { Write(LogLevel::Debug, line); }
    void Warn(const std::string& line) const { Write(LogLevel::Warning, line); }
    void operator()(const std::string& error) const { Write(LogLevel::Error, error); }

    Log& operator=(ErrorHandler handler) {
        onError = std::move(handler);
        return *this;
    }

    Event<LogLevel, const std::string&> written;
    std::set<std::string> mutedTags;  // of a BrannicLog

private:
    ErrorHandler onError;
};
