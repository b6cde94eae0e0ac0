/*
 * Tells the attribution service of milestones, sessions and ad income. Milestones pass through
 * TrackEvent, which uses SentMarks to tell each name once and adds values about the player and the
 * session. Income goes straight to the service, each time.
 */
#include "reports/AttributionReports.h"

#include "reports/AltAttributionEventSettings.h"

void AttributionReports::TrackEvent(const std::string& eventName, bool allowDuplicate,
                                    const AnalyticsParams& extraParams) {
    // The mark knows the name only. A second event with the same name is dropped even if its
    // parameters differ.
    const std::string mark = "attribution_event_cache_" + eventName;
    if (eventName.empty() || (!allowDuplicate && sent.ContainsKey(mark))) return;
    // Add keeps what is there, so a value that the caller gave under one of these names wins.
    AnalyticsParams params = extraParams;
    params.Add("aaid", user.Data().fb_id);
    // Rounded to the nearest second: 59.6 is told as 60.
    params.Add("session_playtime", std::llround(session.GetElapsedTimeSeconds()));
    service.Send(eventName, params.InOrder());
    if (!allowDuplicate) sent.Set(mark, 1);
}

// The mark holds back a second app_first_open, but the session is told at each call.
void AttributionReports::AppFirstOpen() {
    TrackEvent("app_first_open", false);
    OnSessionStarted();  // the first one began before anybody could hear of it
    sessionStarted = session.OnSessionStarted.Subscribe([this] { OnSessionStarted(); });
}

void AttributionReports::OnSessionStarted() {
    TrackEvent("last_session_time", true, {{"time_second", std::llround(session.GetLastSessionPlayTimeSeconds())}});
}

// A lost stage sends nothing and sets no mark, so a later win is still told.
void AttributionReports::EndStage(int stage, bool isSuccess, int) {
    if (isSuccess) TrackLevel("Level_End_", stage);
}

// The prefix differs from that of stages, so level 5 and stage 5 have separate marks.
void AttributionReports::EndUserLevel(int level, bool isSuccess) {
    if (isSuccess) TrackLevel("User_Level_End_", level);
}

void AttributionReports::RevenuePaid(const AdRevenuePaidInfo& info) {
    AdImpression(info.format);
    const bool isOfAppOpenNetwork = info.format == AdFormat::AppOpen;
    service.Send("ad_revenue", {{"network", info.network},
                                {"mediation", isOfAppOpenNetwork ? "app_open" : "mediation"},
                                {"currency", "USD"},
                                {"aaid", user.Data().fb_id},
                                {"country", info.countryCode},
                                {"ad_unit", info.unit},
                                {"ad_type", ToText(info.format)},
                                {"placement", info.placement},
                                {"revenue", info.revenue}});
}

// Each tenth ad up to the hundredth, and some of the first. Banners count, but are not told: whichever ad comes next is
// told with its own number.
void AttributionReports::AdImpression(AdFormat type) {
    using enum ESpecificValueStyle;
    // With {1, 5} the counts told are 1, 5, 10, 20 and so on to 100. The lower bound keeps out 0,
    // which also divides by ten.
    const auto track = [this](ESpecificValueStyle style, int count, std::initializer_list<int> early) {
        const bool isTenth = count % 10 == 0 && count >= 10 && count <= 100;
        if (isTenth || std::ranges::count(early, count)) TrackEvent(ToText(style) + "_" + std::to_string(count), false);
    };
    // The counts must already include this ad, or each number would be told one ad late.
    const UserData& ads = user.Data();
    if (type == AdFormat::RewardedVideo)
        track(AdImpression_RewardedVideo, ads.rvimpressionCount, {1, 5});
    else if (type == AdFormat::Interstitial)
        track(AdImpression_Interstitial, ads.isimpressionCount, {5});
    else
        return;
    // Looks at the sum of all formats, but only when one of the two above has paid, and with no
    // early numbers.
    track(AdImpression_All, ads.adimpressionCount, {});
}
