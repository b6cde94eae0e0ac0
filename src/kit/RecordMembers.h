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
        std::string text;
        Write(record, text);
        return text;
    }
    // The same, in place of what the text held. Who keeps it needs no new memory the next time.
    template <class T> static void Write(T& record, std::string& text) {
        RecordMembers members;
        members.written = &text;
        text = "{";
        record.Members(members);
        text += "}";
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
        if (written) {
            if (*written != "{") *written += ", ";
            AddJson(name, *written);
            *written += ": ";
            Add(value);
        } else if (const std::string* text = source->Find(name)) {
            Take(*text, value);
        }
    }

private:
    void Add(bool value) { *written += value ? "true" : "false"; }
    void Add(std::int64_t value) { *written += std::to_string(value); }
    void Add(int value) { *written += std::to_string(value); }
    void Add(float value);
    void Add(double value) { *written += ToJson(value); }
    void Add(const std::string& value) { AddJson(value, *written); }
    template <class T> void Add(const std::vector<T>& values) {
        *written += "[";
        for (const T value : values) {
            if (written->back() != '[') *written += ", ";
            Add(value);
        }
        *written += "]";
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

    std::optional<OrderedMap<std::string, std::string>> source;  // while it reads
    std::string* written = nullptr;                              // while it writes
};
