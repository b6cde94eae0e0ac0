/*
 * Keeps ads of four formats supplied and shows them through one network. Each slot has a state
 * machine: Loading starts a delayed load, sometimes with a question for bids before it, and the
 * network's events move the slot on to Loaded or round to Loading again. Whoever wants an ad that
 * covers the screen leaves a Request in the slot and waits until a handler writes an answer into
 * it. OnCreate has to run before Init, because it sets the network, the printer and the states
 * that Init and the handlers use.
 */
#include "ads/MediationAdapter.h"

#include <cmath>

#include "ads/PrebidSetting.h"
#include "engine/Waits.h"
#include "engine/ui/Anchor.h"
#include "install/BuildSetting.h"
#include "install/DataBase.h"
#include "install/PerformanceTrace.h"
#include "install/User.h"
#include "kit/AnswerWithin.h"
#include "kit/TimeUtil.h"
#include "outside/OutsideSettings.h"
#include "reports/AnalyticsManager.h"

static constexpr float longestBid = 10;       // s
static constexpr float filmRetryDelay = 5;    // s
static constexpr int mostDoublings = 6;       // of the delay after which anything else is loaded again
static constexpr float timeForReward = 0.5f;  // s; some networks tell of it only after the film has closed

// A new one ends the wait or the question for bids of the last.
struct MediationAdapter::Loading final : SimpleState<AdSupply, float> {
    Loading(MediationAdapter& adapter, Slot& slot) : adapter(adapter), slot(slot) {}
    void _Start(AdSupply, const float& delay) override { StartCoroutine(adapter.Load(slot, delay)); }

    MediationAdapter& adapter;
    Slot& slot;
};

// Puts up a picture that was asked for before it had arrived. Only the banner and the rectangle
// ever set isWanted, so films and interstitials stay hidden until ShowFilm shows them.
struct MediationAdapter::Loaded final : SimpleState<AdSupply, float> {
    Loaded(IAdNetwork& network, const Slot& slot) : network(network), slot(slot) {}
    void _Start(AdSupply, const float&) override {
        if (slot.isWanted) network.Show(slot.format, slot.unit);
    }

    IAdNetwork& network;
    const Slot& slot;
};

void MediationAdapter::OnCreate() {
    printer.emplace(Object().scene.log, "MediationAdapter");
    network = &Service<IAdNetwork>();
    const auto& build = Service<BuildSetting>();
    interstitial.unit = build.INTERSTITIAL_AD_ID();
    rewarded.unit = build.REWARDED_AD_ID();
    banner.unit = build.BANNER_AD_ID();
    rectangle.unit = build.MREC_AD_ID();

    // The states keep references to their slot, which is a member of the adapter and so stays at
    // its address.
    for (Slot* slot : {&interstitial, &rewarded, &banner, &rectangle}) {
        SimpleStateMachine<AdSupply, float>::StateSet states;
        states[AdSupply::None] = std::make_unique<SimpleState<AdSupply, float>>();
        states[AdSupply::Loading] = std::make_unique<Loading>(*this, *slot);
        states[AdSupply::Loaded] = std::make_unique<Loaded>(*network, *slot);
        slot->supply.Init(std::move(states), *this);
    }

    PrebidSetting bids;
    Fields::Load(bids, "content/journey/assets/Korvath/PrebidSetting.json");
    // Without an id the bid slots stay empty, and Load then goes straight to the network. The
    // rectangle never gets a bid slot.
    if (const PrebidSetting::PlatformInfo& ids = bids.CurPlatform(); !ids.Id.empty()) {
        interstitial.bidSlot = ids.SlotIds.Interstitial;
        rewarded.bidSlot = ids.SlotIds.RewardedVideo;
        banner.bidSlot = ids.SlotIds.Banner;
    }
}

Task<bool> MediationAdapter::Init(std::function<void(const AdInfo&)> callback) {
    revenuePaid = std::move(callback);
    const std::string error = co_await network->Start(Service<OutsideSettings>().keys.mediation);
    // After a failed start nothing is subscribed and nothing is loaded.
    if (!error.empty()) co_return false;
    events.push_back(network->loaded.Subscribe([this](const AdInfo& ad) { OnLoaded(ad); }));
    events.push_back(network->loadFailed.Subscribe([this](auto& ad, auto& problem) { OnLoadFailed(ad, problem); }));
    events.push_back(network->displayed.Subscribe([this](const AdInfo& ad) { OnDisplayed(ad); }));
    events.push_back(
        network->displayFailed.Subscribe([this](auto& ad, auto& problem) { OnDisplayFailed(ad, problem); }));
    events.push_back(network->hidden.Subscribe([this](const AdInfo& ad) { OnHidden(ad); }));
    events.push_back(network->paid.Subscribe([this](const AdInfo& ad) { OnPaid(ad); }));
    events.push_back(network->rewarded.Subscribe([this](const AdInfo&) {
        // Only noted here, since the answer comes when the film closes. ShowFilm reads the note
        // after that; once ShowFilm has ended, the lock finds nothing and the note is not taken.
        if (const auto request = rewarded.request.lock()) request->isRewarded = true;
    }));
    // Starts after the subscriptions, so that no answer to these loads is missed. The banner is
    // left in None until LoadBanner or ShowBanner.
    for (Slot* slot : {&interstitial, &rewarded, &rectangle}) slot->supply.ChangeState(AdSupply::Loading);
    co_return true;
}

// Null for a format without a slot; the handlers then ignore the event.
MediationAdapter::Slot* MediationAdapter::Find(AdFormat format) {
    for (Slot* slot : {&interstitial, &rewarded, &banner, &rectangle})
        if (slot->format == format) return slot;
    return nullptr;
}

// ---- Loading

Task<> MediationAdapter::Load(Slot& slot, float delay) {
    co_await Seconds(delay, Clock::Real);
    // A kind without a unit stays in Loading and never reaches the network, and IsReady denies it
    // as well.
    if (slot.unit.empty()) co_return;
    // A banner asks for bids before each load, the others only before their first. The mark is set
    // before the wait, so a load that is started anew during that wait doesn't ask again.
    const bool asksForBids = !slot.bidSlot.empty() && (slot.format == AdFormat::Banner || !slot.hasAskedForBids);
    if (asksForBids) {
        slot.hasAskedForBids = true;
        const std::string trace = slot.trace + "_LOAD_PREBID";
        StartTrace(trace, {{"AdUnitId", slot.bidSlot}});
        // Bids are no condition for the load: an error or an answer later than 10 s only ends up
        // in the trace, and the load goes ahead.
        const auto error =
            co_await AnswerWithin(Object().scene, longestBid, network->AskForBid(slot.format, slot.bidSlot));
        StopTrace(trace, {{"Error", error.value_or("late")}});
    }
    StartTrace(slot.trace + "_LOAD", {{"AdUnitId", slot.unit}});
    printer->GetFuncPrinter("Load").Call(ToText(slot.format));
    // The coroutine ends here. The outcome arrives through OnLoaded or OnLoadFailed, which also
    // stop the trace begun above.
    network->Load(slot.format, slot.unit);
}

void MediationAdapter::OnLoaded(const AdInfo& ad) {
    Slot* slot = Find(ad.format);
    if (!slot) return;
    StopTrace(slot->trace + "_LOAD",
              {{"AdUnitId_", ad.unit}, {"Network_", ad.network}, {"Placement_", ad.networkPlacement}});
    printer->GetFuncPrinter("Load").Callback(ToText(ad.format));
    // The next failure starts again at the shortest delay.
    slot->failures = 0;
    slot->supply.ChangeState(AdSupply::Loaded);
}

void MediationAdapter::OnLoadFailed(const AdInfo& ad, const AdError& error) {
    Slot* slot = Find(ad.format);
    if (!slot) return;
    StopTrace(slot->trace + "_LOAD", {{"AdUnitId_", ad.unit}, {"Error", error.message}});
    printer->GetFuncPrinter("Load").Callback(ToText(ad.format), error.message);
    if (slot->format == AdFormat::Banner) return slot->supply.ChangeState(AdSupply::None);  // who wants it asks again
    ++slot->failures;
    // Films are tried again after the same delay each time, and a request that waits for one is
    // not answered. It goes on waiting, so a later try can still serve it before its patience
    // ends.
    if (slot->format == AdFormat::RewardedVideo) return slot->supply.ChangeState(AdSupply::Loading, filmRetryDelay);
    // Here the one who waits learns of the failure at once. A request that is on the screen keeps
    // waiting for its own end, as this failure concerns another ad.
    if (const auto request = slot->request.lock(); request && !request->isOnScreen) request->answer = AdCode::LOAD_FAIL;
    // The delay doubles with each failure in a row: 2 s after the first, 4 s after the second, and
    // 64 s from the sixth on.
    slot->supply.ChangeState(AdSupply::Loading, std::exp2(static_cast<float>(std::min(mostDoublings, slot->failures))));
}

// ---- What covers the screen

Task<AdCode> MediationAdapter::ShowFilm(Slot& slot, std::string placement, float patience) {
    // This coroutine owns the request and the slot only holds it weakly. When the coroutine ends,
    // the request expires, and by that the callers below see that the slot is free.
    const auto request = std::make_shared<Request>();
    request->placement = std::move(placement);
    slot.request = request;
    co_await SecondsOrUntil(
        patience, [&] { return request->answer || IsReady(slot); }, Clock::Real);
    // Comes before the look at readiness, so that a request that was cancelled isn't shown just
    // because its ad arrived at the same moment.
    if (request->answer) co_return *request->answer;
    // Without patience nobody has waited, so a missing ad is FAIL and not TIME_OUT.
    if (!IsReady(slot)) co_return patience > 0 ? AdCode::TIME_OUT : AdCode::FAIL;

    // Set before the network is told, so that from here on neither a cancellation nor the next
    // request can take the answer away.
    request->isOnScreen = true;
    printer->GetFuncPrinter("Show").Call(ToText(slot.format), request->placement);
    StartTrace(slot.trace + "_SHOW", {{"Placement", request->placement}, {"AdUnitId", slot.unit}});
    network->Show(slot.format, slot.unit, request->placement);
    // No time limit: the wait ends when OnHidden writes SUCCESS or OnDisplayFailed writes
    // LOAD_FAIL.
    co_await Until([request] { return request->answer.has_value(); });
    if (request->answer == AdCode::SUCCESS && slot.format == AdFormat::RewardedVideo)
        co_await Seconds(timeForReward, Clock::Real);
    // The reward outweighs the answer: a film that closes with SUCCESS and is rewarded 0.3 s later
    // still falls within the half second and gives REWARED.
    co_return request->isRewarded ? AdCode::REWARED : *request->answer;
}

Task<bool> MediationAdapter::ShowInterstitial(std::string placement, bool waitUntilLoaded, float timeOut) {
    // Any request for an interstitial or a film blocks this one, even if it is still waiting for
    // its ad.
    if (interstitial.unit.empty() || !interstitial.request.expired() || !rewarded.request.expired()) co_return false;
    // Loads at once instead of sitting out the delay after a failure, which can be 64 s and longer
    // than the caller's patience.
    if (waitUntilLoaded && !IsReady(interstitial)) LoadInterstitial();
    co_return co_await ShowFilm(interstitial, std::move(placement), waitUntilLoaded ? timeOut : 0) == AdCode::SUCCESS;
}

void MediationAdapter::CancelInterstitial() {
    // The waiting ShowFilm finds CANCEL and ends, so ShowInterstitial returns false. One on the
    // screen stays.
    if (const auto request = interstitial.request.lock(); request && !request->isOnScreen)
        request->answer = AdCode::CANCEL;
}

// Whoever still waits for a film gives way to the next one; whoever watches one doesn't.
Task<AdCode> MediationAdapter::ShowRewardedVideo(std::string placement, bool waitUntilLoaded, float timeOut) {
    if (rewarded.unit.empty()) co_return AdCode::FAIL;
    if (const auto other = rewarded.request.lock()) {
        if (other->isOnScreen) co_return AdCode::FAIL;
        // The other ShowFilm holds its request itself, so the answer reaches it even though the
        // slot is about to point to the new one.
        other->answer = AdCode::CANCEL;
    }
    co_return co_await ShowFilm(rewarded, std::move(placement), waitUntilLoaded ? timeOut : 0);
}

void MediationAdapter::OnDisplayed(const AdInfo& ad) {
    const Slot* slot = Find(ad.format);
    // Pictures have no trace name and are not followed any further. For the rest, _SHOW runs from
    // the call to the display, and _COMPLETE from the display to the closing.
    if (!slot || slot->trace.empty()) return;
    StopTrace(slot->trace + "_SHOW",
              {{"AdUnitId_", ad.unit}, {"Network_", ad.network}, {"Placement_", ad.networkPlacement}});
    StartTrace(slot->trace + "_COMPLETE",
               {{"AdUnitId", ad.unit}, {"Network", ad.network}, {"Placement", ad.networkPlacement}});
    // MoveLastAdTime needs the beginning once the film has closed.
    if (ad.format == AdFormat::RewardedVideo) filmBegan = Time().utc;
}

void MediationAdapter::OnDisplayFailed(const AdInfo& ad, const AdError& error) {
    Slot* slot = Find(ad.format);
    if (!slot) return;
    StopTrace(slot->trace + "_SHOW", {{"AdUnitId_", ad.unit}, {"Error", error.message}});
    if (const auto request = slot->request.lock()) request->answer = AdCode::LOAD_FAIL;
    if (ad.format == AdFormat::RewardedVideo) slot->supply.ChangeState(AdSupply::Loading);
}

void MediationAdapter::OnHidden(const AdInfo& ad) {
    Slot* slot = Find(ad.format);
    if (!slot || slot->trace.empty()) return;
    StopTrace(slot->trace + "_COMPLETE",
              {{"AdUnitId_", ad.unit}, {"Network_", ad.network}, {"Placement_", ad.networkPlacement}});
    // SUCCESS only says that it was shown and closed. Whether a reward goes with it is settled in
    // ShowFilm.
    if (const auto request = slot->request.lock()) request->answer = AdCode::SUCCESS;
    if (ad.format == AdFormat::RewardedVideo)
        MoveLastAdTime();
    else
        Service<User>().LastAdTime = Time().utc;
    slot->supply.ChangeState(AdSupply::Loading);
}

// When the next interstitial may come after a film. As a rule, as if the film had been one. In style A, a film in the
// second half of the pause only asks for a short pause of its own; and one in the first half stops the clock.
void MediationAdapter::MoveLastAdTime() {
    const auto& values = Service<DataBase>();
    std::int64_t& last = Service<User>().LastAdTime;
    const std::int64_t now = Time().utc;
    // Style A needs both: a value for its own pause, and its switch at 1.
    const bool isStyleA = values.ContainsKey<RemoteConfig>("IS_ITV_A") && values.RemoteConfigAsInt("IS_ITV_A_ON") == 1;
    const std::int64_t pause = values.RemoteConfigAsInt("IS_INTERVAL") * ticksPerSecond;
    // With IS_INTERVAL 60 and IS_ITV_A 20, a film that began 40 s after the last ad gives 80 > 60;
    // last becomes now - 40, and 20 s remain. One that began after 20 s gives 40, so last moves on
    // by the length of the film and 40 s remain, as before it. Exactly 30 s counts as the first
    // half.
    if (!isStyleA)
        last = now;
    else if (2 * (filmBegan - last) > pause)
        last = now + values.RemoteConfigAsInt("IS_ITV_A") * ticksPerSecond - pause;
    else
        last += now - filmBegan;
}

// ---- Pictures

static Vector2 PlaceOf(BannerPosiiton position) {
    switch (position) {
        case BannerPosiiton::TOP: return Anchor::top;
        case BannerPosiiton::TOP_LEFT: return Anchor::topLeft;
        case BannerPosiiton::TOP_RIGHT: return Anchor::topRight;
        case BannerPosiiton::BOTTOM_LEFT: return Anchor::bottomLeft;
        case BannerPosiiton::BOTTOM_RIGHT: return Anchor::bottomRight;
        // The bottom is also the place for a value without a case.
        case BannerPosiiton::BOTTOM: break;
    }
    return Anchor::bottom;
}

void MediationAdapter::LoadBanner(BannerPosiiton position, std::optional<float> width) {
    // While a banner loads or is loaded, a new position or width is ignored. HideBanner or a
    // failed load leads back to None, from where it can be placed anew.
    if (banner.supply.CurrentStateKey() != AdSupply::None) return;
    network->Place(AdFormat::Banner, PlaceOf(position), width);
    banner.supply.ChangeState(AdSupply::Loading);
}

void MediationAdapter::ShowBanner() {
    // Set first, so that a banner that is still on its way is shown by the Loaded state when it
    // arrives.
    banner.isWanted = true;
    if (banner.IsLoaded())
        network->Show(AdFormat::Banner, banner.unit);
    else if (banner.supply.CurrentStateKey() == AdSupply::None)
        banner.supply.ChangeState(AdSupply::Loading);
}

void MediationAdapter::HideBanner() {
    // A load that was already under way may still end in Loaded, but is then not shown.
    banner.isWanted = false;
    banner.supply.ChangeState(AdSupply::None);  // the next one is another
    network->Hide(AdFormat::Banner, banner.unit);
}

void MediationAdapter::ShowMREC() {
    // The order matters: before the rectangle is loaded, the call leaves isWanted alone, so
    // nothing pops up later. A second call while it is wanted does nothing.
    if (!rectangle.IsLoaded() || std::exchange(rectangle.isWanted, true)) return;
    network->Show(AdFormat::Rectangle, rectangle.unit);
}

void MediationAdapter::HideMREC() {
    // The network is only told if ShowMREC had marked the rectangle as wanted.
    if (std::exchange(rectangle.isWanted, false)) network->Hide(AdFormat::Rectangle, rectangle.unit);
}

// ---- What others are told

void MediationAdapter::OnPaid(const AdInfo& ad) {
    // What a rectangle earns goes neither to the analytics nor to the callback given to Init.
    if (ad.format == AdFormat::Rectangle) return;
    Service<AnalyticsManager>().RevenuePaid({ad, network->CountryCode()});
    revenuePaid(ad);
}

void MediationAdapter::StartTrace(const std::string& name, Attributes attributes) {
    // A slot without a trace name yields "_LOAD", while the film's yields "KV_RV_LOAD"; the
    // leading underscore tells them apart.
    if (name.starts_with('_')) return;  // pictures are not measured
    auto& traces = Service<PerformanceTrace>();
    traces.StartTrace(name);
    for (const auto& [key, value] : attributes) traces.PutAttribute(name, key, value);
}

void MediationAdapter::StopTrace(const std::string& name, Attributes attributes) {
    if (name.starts_with('_')) return;
    auto& traces = Service<PerformanceTrace>();
    // Attributes go in before the trace is stopped, and empty ones are left out.
    for (const auto& [key, value] : attributes)
        if (!value.empty()) traces.PutAttribute(name, key, value);
    traces.StopTrace(name);
}
