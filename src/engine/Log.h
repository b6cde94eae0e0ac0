#pragma once
#include "engine/Event.h"

enum class LogLevel { Info, Warning, Error };

// What the game says about itself, line by line. Errors also reach whoever the log was given, as a rule the terminal.
class Log {
public:
    using ErrorHandler = std::function<void(const std::string& error)>;

    void Info(const std::string& line) const { written.Raise(LogLevel::Info, line); }
    void Warn(const std::string& line) const { written.Raise(LogLevel::Warning, line); }
    void operator()(const std::string& error) const {
        written.Raise(LogLevel::Error, error);
        onError(error);
    }

    Log& operator=(ErrorHandler handler) {
        onError = std::move(handler);
        return *this;
    }

    Event<LogLevel, const std::string&> written;

private:
    ErrorHandler onError;
};
