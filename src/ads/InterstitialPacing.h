#pragma once
#include "engine/Preferences.h"
#include "install/DataBase.h"
#include "install/User.h"
#include "kit/LogClassPrinter.h"

// Whether an interstitial that nobody asked for may come now. Remote values decide: IS_ON is the switch, IS_START_LV
// the stage at which it begins, IS_INTERVAL the seconds between two ads, and IS_N_SECSHOW says "60;2": within 60 s
// after one that was allowed, only two more.
class InterstitialPacing {
public:
    InterstitialPacing(const DataBase& values, Preferences& preferences, const User& user, const Log& log)
        : values(values), preferences(preferences), user(user), printer(log, "AdManager") {}

    // Without the check, only the switch counts.
    bool CheckInterstitial(int stage, bool checkInterstitial);

    int CurrentAdCounter() const { return adCounter; }                // of this window, without the first
    std::optional<std::int64_t> PrevTime() const { return prvTime; }  // UTC at which the window began; none before

private:
    bool IsFirstInterstitial() const { return !preferences.Has("kv_am_is_ifi"); }
    bool IsIntervalOver();
    bool Refuse(const std::string& why);

    const DataBase& values;
    Preferences& preferences;
    const User& user;
    LogClassPrinter printer;
    std::optional<std::int64_t> prvTime;
    int adCounter = 0;
};
