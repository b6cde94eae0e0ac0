/*
 * Names the columns of each static table, so that its rows can be filled by key. Each row type
 * lists the shared id and key through StaticData first, then its own columns.
 */
#include "install/StaticTables.h"

void RemoteConfig::Members(RecordMembers& member) {
    // Members isn't virtual, and this one hides that of StaticData; without the call, id and key
    // would be left out.
    StaticData::Members(member);
    member("value", value);
}

void Locale::Members(RecordMembers& member) {
    StaticData::Members(member);
    member("en", en);
    member("zh_simp", zh_simp);
    member("zh_trad", zh_trad);
    member("ja", ja);
    member("ko", ko);
    member("de", de);
    member("fr", fr);
    member("es", es);
    member("po", po);
    member("ar", ar);
    member("it", it);
    member("tu", tu);
    member("th", th);
    // The line at the end keeps this text apart from the row's number, which StaticData lists as
    // "id".
    member("id_", id_);
    member("ru", ru);
}

void AnalyticsV3Config::Members(RecordMembers& member) {
    StaticData::Members(member);
    member("enable", enable);
    member("event_type", event_type);
    member("target_country_type", target_country_type);
}

void AnalyticsV3RVConfig::Members(RecordMembers& member) {
    StaticData::Members(member);
    member("enable", enable);
}

void DISWPData::Members(RecordMembers& member) {
    StaticData::Members(member);
    member("count", count);
    member("day", day);
    member("group", group);
    member("interval", interval);
    member("number_of_popup_shown", number_of_popup_shown);
    member("order", order);
    member("reward_amount", reward_amount);
}
