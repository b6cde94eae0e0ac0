/*
 * Decides step by step whether an interstitial may come: the switch, the stage, the pause since
 * the last ad, and last the number within a time window. The window lives in memory, while the
 * mark of the first interstitial is kept in the preferences. User::LastAdTime is only read here.
 */
#include "ads/InterstitialPacing.h"

#include "engine/Format.h"
#include "kit/CollectionExtensions.h"
#include "kit/TimeUtil.h"

static constexpr int shortestInterval = 5;  // s

bool InterstitialPacing::Refuse(const std::string& why) {
    printer.GetFuncPrinter("CheckInterstitial").Info(why);
    return false;
}

bool InterstitialPacing::CheckInterstitial(int stage, bool checkInterstitial) {
    if (values.RemoteConfigAsInt("IS_ON") == 0) return Refuse("Is turned off.");
    if (!checkInterstitial) return true;
    if (values.RemoteConfigAsInt("IS_START_LV") > stage)
        return Refuse(Format("Failed to reach the exposure start stage. stage: {0}", {stage}));
    if (IsFirstInterstitial())
        preferences.SetInt("kv_am_is_ifi", 1);
    else if (!IsIntervalOver())
        return false;

    // Both parts must exist before they are indexed, even if the value is empty or has no
    // semicolon.
    std::vector<std::string> parts = ToStringList(values.RemoteConfigAsString("IS_N_SECSHOW"), ';');
    parts.resize(2);
    const int seconds = IntValue(parts[0], 0), most = IntValue(parts[1], 0);
    const std::int64_t now = user.UtcNow();
    if (!prvTime || now - *prvTime > seconds * ticksPerSecond) {
        prvTime = now;
        adCounter = 0;
        return true;
    }
    // With "60;2", the call that opens the window passes, the next two find 0 and 1 and pass, and
    // the fourth finds 2 and is refused. Refused calls are counted too.
    return adCounter++ < most ||
           Refuse(Format("More than {0} impressions were called per {1} seconds.", {most, seconds}));
}

bool InterstitialPacing::IsIntervalOver() {
    const int interval = values.RemoteConfigAsInt("IS_INTERVAL");
    const double passed = static_cast<double>(user.UtcNow() - user.LastAdTime) / ticksPerSecond;
    // A remote interval of 3 still means 5 seconds.
    const bool isOver = passed >= std::max(shortestInterval, interval);
    printer.GetFuncPrinter("IsIntervalOver")
        .Info(Format(
            isOver ? "interval is over. timesec: {0},  interval: {1}" : "During cooldown. timeSec: {0},  interval: {1}",
            {passed, interval}));
    return isOver;
}
