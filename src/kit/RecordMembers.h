#pragma once
#include <cstdint>

#include "engine/LooseJson.h"

// The members of a record that the game keeps as JSON, listed once for both directions:
//
//     struct UserData {
//         int score = 0;
//         void Members(RecordMembers& member) { member("score", score); }
//     };
//
// Unlike authored content, a record may be older than the game, or come from elsewhere: what it lacks keeps its value,
// the text "3" is a 3, and what is no number is 0.
class RecordMembers {
public:
    template <class T> static std::string Write(T& record) {
        RecordMembers members;
        record.Members(members);
        return "{" + members.written + "}";
    }

    // False if the text is no record at all.
    template <class T> static bool Read(std::string_view json, T& record) {
        RecordMembers members;
        members.source = MembersIn(json);
        if (!members.source) return false;
        record.Members(members);
        return true;
    }

    template <class T> void operator()(const char* name, T& value) {
        if (!source)
            written += (written.empty() ? "" : ", ") + ToJson(name) + ": " + Say(value);
        else if (const std::string* text = source->Find(name))
            Take(*text, value);
    }

private:
    static std::string Say(bool value) { return value ? "true" : "false"; }
    static std::string Say(std::int64_t value) { return std::to_string(value); }
    static std::string Say(int value) { return std::to_string(value); }
    static std::string Say(float value);
    static std::string Say(double value) { return ToJson(value); }
    static std::string Say(const std::string& value) { return ToJson(value); }
    template <class T> static std::string Say(const std::vector<T>& values) {
        std::string all;
        for (const T value : values) all += (all.empty() ? "" : ", ") + Say(value);
        return "[" + all + "]";
    }

    static void Take(const std::string& text, bool& value);
    static void Take(const std::string& text, std::int64_t& value);
    static void Take(const std::string& text, int& value);
    static void Take(const std::string& text, float& value);
    static void Take(const std::string& text, double& value);
    static void Take(const std::string& text, std::string& value) { value = text; }
    template <class T> static void Take(const std::string& text, std::vector<T>& values) {
        values.clear();
        for (const std::string& element : ElementsIn(text).value_or(std::vector<std::string>())) {
            T value{};
            Take(element, value);
            values.push_back(value);
        }
    }

    std::optional<OrderedMap<std::string, std::string>> source;  // nothing, while it writes
    std::string written;
};
