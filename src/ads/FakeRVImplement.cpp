/*
 * Simulates rewarded films, one state per placement: Idle, Loading, Ready, Showing and back to
 * Idle. InitializeAsync has to finish first; LoadAsync then waits a random while and draws a
 * result, and ShowAsync checks that the film may start and hands it to Play, which stops the
 * game's time until the film ends. A scenario from SetNextScenario replaces the draw once, in the
 * first load or show that gets to use it. Callers get the result from the task, listeners from the
 * events.
 */
#include "ads/FakeRVImplement.h"

#include "ads/FakeRVUI.h"
#include "engine/AtExit.h"
#include "engine/Format.h"

using enum EFakeRVScenario;
using State = EFakeRVPlacementState;

// The order matters, as each limit rests on the one before: with a duration of 10, a reward at 15
// and a skip at 12, both end up at 10. The least duration of 0.01 also keeps FakeRVUI from
// dividing by zero.
void FakeRVOptions::Normalize() {
    adDurationSeconds = std::max(0.01f, adDurationSeconds);
    rewardAtSeconds = std::clamp(rewardAtSeconds, 0.0f, adDurationSeconds);
    skipAvailableAtSeconds = std::clamp(skipAvailableAtSeconds, 0.0f, rewardAtSeconds);
    loadDelayRange.x = std::max(0.0f, loadDelayRange.x);
    loadDelayRange.y = std::max(loadDelayRange.x, loadDelayRange.y);
    for (float* rate : {&noFillRate, &loadErrorRate, &showFailureRate}) *rate = std::clamp(*rate, 0.0f, 1.0f);
}

static std::string NormalizedId(const std::string& placementId) {
    return placementId.empty() ? "default" : placementId;
}

// The same seed other than 0 gives the same run of delays and results; 0 takes the clock instead.
FakeRVImplement::FakeRVImplement(Scene& scene, FakeRVOptions options)
    : Options(options),
      scene(scene),
      random(static_cast<std::uint32_t>(options.randomSeed ? options.randomSeed : scene.Time().utc)) {
    Options.Normalize();
}

void FakeRVImplement::Say(const std::string& line) const {
    if (Options.verboseLog) scene.log.Info("[FakeRV] " + line);
}

// Whoever listens can't stop a film.
template <class... Values> void FakeRVImplement::Raise(const char* name, const Event<Values...>& event,
                                                       std::type_identity_t<Values>... values) const {
    try {
        event.Raise(values...);
    } catch (const std::exception& error) {
        scene.log("[FakeRV] " + std::string(name) + " 구독자에서 예외가 발생했다. 광고 흐름은 계속 진행한다. " +
                  error.what());
    }
}

void FakeRVImplement::SetNextScenario(EFakeRVScenario scenario) {
    nextScenario = scenario;
    Say("next scenario = " + ToText(scenario));
}

// Takes the scenario only if the caller can use it, and then sets it back to Auto. ForceSkipped
// set before a load therefore survives the load and meets the next show.
EFakeRVScenario FakeRVImplement::TakeScenario(std::initializer_list<EFakeRVScenario> wanted) {
    return std::ranges::count(wanted, nextScenario) ? std::exchange(nextScenario, Auto) : Auto;
}

Task<bool> FakeRVImplement::InitializeAsync() {
    co_await NextFrame();
    // Dispose may have come during the frame. Nothing sets isDisposed back, so a disposed object
    // can't be initialized again.
    if (isDisposed) co_return false;
    if (!std::exchange(isInitialized, true)) Say("initialized");
    co_return true;
}

bool FakeRVImplement::IsReady(const std::string& placementId) const {
    const State* state = placements.Find(NormalizedId(placementId));
    return isInitialized && state && *state == State::Ready;
}

EFakeRVLoadResult FakeRVImplement::PickLoadResult() {
    const EFakeRVScenario forced = TakeScenario({ForceNoFill, ForceLoadError});
    if (forced == ForceNoFill) return EFakeRVLoadResult::NoFill;
    if (forced == ForceLoadError) return EFakeRVLoadResult::NetworkError;
    // The second draw happens only if the first found a film: a noFillRate of 0.2 and a
    // loadErrorRate of 0.5 give errors in 0.8 * 0.5 = 40% of loads.
    if (Roll(Options.noFillRate)) return EFakeRVLoadResult::NoFill;
    return Roll(Options.loadErrorRate) ? EFakeRVLoadResult::NetworkError : EFakeRVLoadResult::Success;
}

Task<EFakeRVLoadResult> FakeRVImplement::LoadAsync(std::string placementId) {
    co_await NextFrame();
    if (!isInitialized) {
        Warn("LoadAsync 를 초기화 전에 호출했다. placement = " + placementId);
        co_return EFakeRVLoadResult::NotInitialized;
    }
    // Options is public and may have changed since the constructor, so it is put in order again
    // before use.
    Options.Normalize();
    const std::string id = NormalizedId(placementId);
    if (const State state = placements[id]; state != State::Idle) {
        const EFakeRVLoadResult result =
            state == State::Ready ? EFakeRVLoadResult::AlreadyLoaded : EFakeRVLoadResult::LoadInProgress;
        Say(Format("로드를 건너뛴다. placement = {0}, state = {1}, result = {2}", {id, ToText(state), ToText(result)}));
        co_return result;
    }
    placements[id] = State::Loading;
    // However the load ends, a placement still Loading goes back to Idle; otherwise a failed load
    // would block each later one as LoadInProgress. After a success it is Ready already and stays
    // so.
    const AtExit giveUp([&] {
        if (placements[id] == State::Loading) placements[id] = State::Idle;
    });
    const float delay = random.Between(Options.loadDelayRange.x, Options.loadDelayRange.y);
    // Real time, because another film may have stopped the game's clock meanwhile.
    co_await Seconds(delay, Clock::Real);
    if (isDisposed) co_return EFakeRVLoadResult::NotInitialized;
    const EFakeRVLoadResult result = PickLoadResult();
    if (result == EFakeRVLoadResult::Success) {
        placements[id] = State::Ready;
        Say(Format("loaded. placement = {0} ({1:0.00}s)", {id, delay}));
        Raise("AdLoaded", AdLoaded, id);
    } else {
        Warn(Format("load failed. placement = {0}, result = {1}", {id, ToText(result)}));
        Raise("AdLoadFailed", AdLoadFailed, id, result);
    }
    co_return result;
}

Task<EFakeRVShowResult> FakeRVImplement::ShowAsync(std::string placementId) {
    co_await NextFrame();
    if (!isInitialized) {
        Warn("ShowAsync 를 초기화 전에 호출했다. placement = " + placementId);
        co_return EFakeRVShowResult::ShowFailed;
    }
    Options.Normalize();
    const std::string id = NormalizedId(placementId);
    const auto refuse = [&](EFakeRVShowResult result, const std::string& why) {
        Warn(why);
        Raise("AdShowFailed", AdShowFailed, id, result);
        return result;
    };
    if (const State state = placements[id]; state != State::Ready)
        co_return refuse(
            EFakeRVShowResult::NotReady,
            Format("로드되지 않은 지면을 표시하려 했다. placement = {0}, state = {1}", {id, ToText(state)}));
    // Another placement can be Ready while a film plays, so its state alone isn't enough. A
    // refusal here keeps the loaded film and the scenario for later.
    if (isShowing) co_return refuse(EFakeRVShowResult::ShowFailed, "이미 다른 광고를 표시하고 있다. placement = " + id);
    const EFakeRVScenario forced = TakeScenario({ForceShowFailed, ForceCompleted, ForceSkipped});
    // A forced end skips the draw for failure. A failure uses up the loaded film, so the placement
    // has to be loaded again.
    if (forced == ForceShowFailed || (forced == Auto && Roll(Options.showFailureRate))) {
        placements[id] = State::Idle;
        co_return refuse(EFakeRVShowResult::ShowFailed, "show failed. placement = " + id);
    }

    isShowing = true;
    placements[id] = State::Showing;
    Say("opened. placement = " + id);
    Raise("AdOpened", AdOpened, id);
    // When Play is over, its guard has already restored the time and made the placement Idle, so
    // listeners to AdClosed find everything free for the next film. AdShowFailed is only for films
    // that never opened; ShowFailed chosen on the overlay also comes through here.
    const EFakeRVShowResult result = co_await Play(id, forced);
    Say(Format("closed. placement = {0}, result = {1}", {id, ToText(result)}));
    Raise("AdClosed", AdClosed, id);
    co_return result;
}

Task<EFakeRVShowResult> FakeRVImplement::Play(std::string placementId, EFakeRVScenario forced) {
    // Building the guard stores the current speed and stops the game in one step. It undoes
    // everything however Play ends, so no way out leaves the game standing still.
    const AtExit goOn([this, placementId, speed = std::exchange(scene.timeScale, 0.0f)] {
        scene.timeScale = speed;
        if (overlay) overlay->CloseImmediate();
        placements[placementId] = State::Idle;
        isShowing = false;
    });
    const EFakeRVShowResult wanted = forced == ForceSkipped ? EFakeRVShowResult::Skipped : EFakeRVShowResult::Completed;
    EFakeRVShowResult result = wanted;
    if (Options.suppressUI) {
        // Without an overlay an Auto film runs its full length and counts as Completed; a forced
        // one ends almost at once.
        co_await Seconds(forced == Auto ? Options.adDurationSeconds : 0.001f, Clock::Real);
    } else {
        overlay = FakeRVUI::Create(scene, Options, placementId);
        if (forced != Auto) overlay->ForceResult(wanted);
        // The overlay can go away before it has a result, for instance through Dispose. That ends
        // the wait too, and counts as Skipped, without a reward.
        co_await Until([this] { return !overlay || overlay->Result(); });
        result = overlay ? *overlay->Result() : EFakeRVShowResult::Skipped;
    }
    // Raised while the game still stands still, and before AdClosed.
    if (result == EFakeRVShowResult::Completed) Raise("UserEarnedReward", UserEarnedReward, placementId);
    co_return result;
}

void FakeRVImplement::Dispose() {
    isDisposed = true;
    isInitialized = false;
    // Play is waiting for this overlay and ends once it is gone. A load under way notices
    // isDisposed after its delay.
    if (overlay) overlay->CloseImmediate();
}
