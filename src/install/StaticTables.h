#pragma once
#include "kit/RecordMembers.h"

// The rows of the small tables that come from a server's sheets, or with the game. They are read leniently.

struct StaticData {
    int id = 0;
    std::string key;
    void Members(RecordMembers& member) {
        member("id", id);
        member("key", key);
    }
};

// What the makers may change from a distance, each with the value that the game came with.
struct RemoteConfig : StaticData {
    static constexpr const char* tableName = "RemoteConfig";
    std::string value;
    void Members(RecordMembers& member);
};

// A word of the developers' menus, in many languages.
struct Locale : StaticData {
    static constexpr const char* tableName = "Locale";
    std::string en, zh_simp, zh_trad, ja, ko, de, fr, es, po, ar, it, tu, th, id_, ru;
    void Members(RecordMembers& member);
};

struct AnalyticsV3Config : StaticData {
    static constexpr const char* tableName = "AnalyticsV3Config";
    int enable = 0, event_type = 0, target_country_type = 0;
    void Members(RecordMembers& member);
};

struct AnalyticsV3RVConfig : StaticData {
    static constexpr const char* tableName = "AnalyticsV3RVConfig";
    int enable = 0;
    void Members(RecordMembers& member);
};

// When a popup comes, and what it pays. The game only keeps it.
struct DISWPData : StaticData {
    static constexpr const char* tableName = "DISWPData";
    int count = 0, day = 0, group = 0, interval = 0, number_of_popup_shown = 0, order = 0, reward_amount = 0;
    void Members(RecordMembers& member);
};
