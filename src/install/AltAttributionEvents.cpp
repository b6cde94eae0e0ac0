/*
 * Builds the list of event names in code and binds a token to each, so that data and code agree on
 * one fixed set.
 */
#include "install/AltAttributionEvents.h"

static const Registered<AltAttributionEvents> registeredAltAttributionEvents;

static std::vector<std::string> Names() {
    std::vector<std::string> names = {"first_open"};
    const auto add = [&](const std::string& before, int number, const std::string& after = "") {
        names.push_back(before + std::to_string(number) + after);
    };
    for (int level = 1; level <= 10; ++level) {
        // Levels 1 to 3 give a start and an end, 4 to 10 only an end: level_3_start, level_3_end,
        // level_4_end.
        if (level <= 3) add("level_", level, "_start");
        add("level_", level, "_end");
    }
    for (int level = 20; level <= 150; level += 10) add("level_", level, "_end");
    for (const int count : {1, 3, 5}) add("ad_impression_", count);
    for (int count = 10; count <= 100; count += 10) add("ad_impression_", count);
    names.insert(names.end(), {"first_visit_shop", "first_shop_ad_reward"});
    return names;
}

void AltAttributionEvents::Authored(Fields& field) {
    // Built on the first call and kept, so the c_str() pointers below stay valid.
    static const std::vector<std::string> names = Names();
    for (const std::string& name : names) field(name.c_str(), tokens[name], Required);
}
