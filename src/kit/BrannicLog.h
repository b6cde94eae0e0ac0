#pragma once
#include "engine/Log.h"

// Lines with a tag in front. One that somebody mutes is muted for all who write into this log.
class BrannicLog {
public:
    explicit BrannicLog(Log& log) : log(log) {}

    void Write(LogLevel level, const std::string& tag, const std::string& text) const {
        if (!IsMuted(tag)) log.Write(level, "[" + tag + "] " + text);
    }
    void Debug(const std::string& tag, const std::string& text) const { Write(LogLevel::Debug, tag, text); }
    void Success(const std::string& tag, const std::string& text) const { Write(LogLevel::Success, tag, text); }
    void Warning(const std::string& tag, const std::string& text) const { Write(LogLevel::Warning, tag, text); }
    void Error(const std::string& tag, const std::string& text) const { Write(LogLevel::Error, tag, text); }

    void MuteTag(const std::string& tag) { log.mutedTags.insert(tag); }
    void UnmuteTag(const std::string& tag) { log.mutedTags.erase(tag); }
    bool IsMuted(const std::string& tag) const { return log.mutedTags.contains(tag); }

private:
    Log& log;
};
