#pragma once
#include "ads/FakeRVOptions.h"
#include "engine/OrderedMap.h"
#include "engine/Random.h"
#include "engine/Ref.h"
#include "engine/Scene.h"

class FakeRVUI;

// Films that exist only here: each is loaded for a place in the game, takes its time, and is watched to its reward or
// skipped. While one is seen, the game stands still behind it, as on a phone.
class FakeRVImplement {
public:
    explicit FakeRVImplement(Scene& scene, FakeRVOptions options = {});
    ~FakeRVImplement() { Dispose(); }

    FakeRVOptions Options;

    bool IsInitialized() const { return isInitialized; }
    bool IsShowing() const { return isShowing; }
    void SetNextScenario(EFakeRVScenario scenario);

    Task<bool> InitializeAsync();
    bool IsReady(const std::string& placementId) const;
    Task<EFakeRVLoadResult> LoadAsync(std::string placementId);
    Task<EFakeRVShowResult> ShowAsync(std::string placementId);
    void Dispose();  // closes a film that is seen; from now on there are no others

    // With the placement.
    Event<const std::string&> AdLoaded, AdOpened, UserEarnedReward, AdClosed;
    Event<const std::string&, EFakeRVLoadResult> AdLoadFailed;
    Event<const std::string&, EFakeRVShowResult> AdShowFailed;

private:
    EFakeRVLoadResult PickLoadResult();
    EFakeRVScenario TakeScenario(std::initializer_list<EFakeRVScenario> wanted);
    Task<EFakeRVShowResult> Play(std::string placementId, EFakeRVScenario forced);
    bool Roll(float rate) { return rate > 0 && random.Between(0, 1) < rate; }
    void Say(const std::string& line) const;
    void Warn(const std::string& line) const { scene.log.Warn("[FakeRV] " + line); }
    template <class... Values>
    void Raise(const char* name, const Event<Values...>& event, std::type_identity_t<Values>... values) const;

    Scene& scene;
    Random random;  // its own, or a film would change the world
    EFakeRVScenario nextScenario = EFakeRVScenario::Auto;
    OrderedMap<std::string, EFakeRVPlacementState> placements;
    Ref<FakeRVUI> overlay;
    bool isInitialized = false, isShowing = false, isDisposed = false;
};
