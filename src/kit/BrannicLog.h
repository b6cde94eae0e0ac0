#pragma once
#include <set>

#include "engine/Log.h"

// Lines with a tag in front, which can be muted.
class BrannicLog {
public:
    explicit BrannicLog(const Log& log) : log(log) {}

    void Debug(const std::string& tag, const std::string& text) const {
        if (!mutedTags.contains(tag)) log.Info(Line(tag, text));
    }
    void Success(const std::string& tag, const std::string& text) const { Debug(tag, text); }
    void Warning(const std::string& tag, const std::string& text) const {
        if (!mutedTags.contains(tag)) log.Warn(Line(tag, text));
    }
    void Error(const std::string& tag, const std::string& text) const {
        if (!mutedTags.contains(tag)) log(Line(tag, text));
    }

    void MuteTag(const std::string& tag) { mutedTags.insert(tag); }
    void UnmuteTag(const std::string& tag) { mutedTags.erase(tag); }

private:
    static std::string Line(const std::string& tag, const std::string& text) { return "[" + tag + "] " + text; }

    const Log& log;
    std::set<std::string> mutedTags;
};
