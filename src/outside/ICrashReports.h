#pragma once
#include <string>

// Keeps the last lines of the log, for a report if the game should end.
class ICrashReports {
public:
    virtual void Log(const std::string& line) = 0;

protected:
    ~ICrashReports() = default;
};
