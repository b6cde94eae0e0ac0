#pragma once
#include <optional>
#include <span>

#include "contract/SpecialCustomerLifecycleStateForProduct.h"
#include "engine/Event.h"
#include "engine/OrderedMap.h"
#include "engine/Ref.h"
#include "engine/Tasks.h"
#include "offers/FieldRewardOfferObject.h"

class DesignData;
class InGameOrder;
class Scene;
class UIService;
class UserCacheService;
class Widget;
enum class FieldRewardOfferRecordType;
enum class FieldRewardOfferTriggerType;
enum class PlaygroundType;
enum class TokenType;

// Gifts that appear beside the way at a moment in which they help: the hands are full, a pad lacks a little gold. Each
// lies there for a while; the miner who walks into it is asked whether he wants it, and pays with a token, free or for
// watching a video. `FieldRewardOfferData` says when, what and how long.
//
// What has happened since the last gift of a kind, and how long it pauses, is forgotten at the end of the game; how
// often each was offered and taken is saved.
class FieldRewardOfferController {
public:
    // Near the miner, or near somebody else, and away from the offers that are there.
    using FindPlace = std::function<std::optional<Vector3>(PlaygroundType, std::optional<Vector3> anchor,
                                                           std::span<const Vector3> offers)>;

    FieldRewardOfferController(Scene& scene, InGameOrder& order, FindPlace findPlace);
    ~FieldRewardOfferController() { CleanUp(); }

    void Initialize();  // once the world is loaded
    void HandleTrigger(FieldRewardOfferTriggerType trigger, int eventCount);
    void Tick(float deltaTime);
    void CleanUp();

    // The miner stands in it. False: it can't be offered now.
    bool Interact(const FieldRewardOfferObject& object);

    // For developers: whatever else it may wait for, and without a record of it.
    bool CanSpawnForCheat(int offerID) const;
    bool TrySpawnForCheat(int offerID);

private:
    struct ActiveOffer {
        Ref<FieldRewardOfferObject> object;
        const FieldRewardOfferData* data = nullptr;
        PlaygroundType playground{};
        bool isRecorded = true;
        float remainTime = 0;             // s
        bool isRewardRequesting = false;  // somebody is claiming it
        bool isReleasing = false;         // it is vanishing
        bool isVideoWatched = false;      // and still unrewarded
    };
    struct ClaimOption {
        int consumeID;
        TokenType type;
    };

    bool IsDue(const FieldRewardOfferData& offer, int eventCount);
    bool CanSpawn(const FieldRewardOfferData& offer) const;
    bool CanBeClaimed(const FieldRewardOfferData& offer) const;
    std::optional<TokenType> TokenOf(int consumeID) const;  // if there is one left to pay with
    std::optional<ClaimOption> ResolveClaim(const FieldRewardOfferData& offer) const;

    bool TrySpawn(const FieldRewardOfferData& offer, std::optional<Vector3> anchor, bool isRecorded);
    int AmountOf(const FieldRewardOfferData& offer) const;
    std::vector<Vector3> PlacesOfOffers(PlaygroundType playground, const ActiveOffer* except = nullptr) const;
    void Release(ActiveOffer& offer, float coolTime);
    void Remove(int offerID);
    void RelocateFarOffers(float deltaTime);
    void Record(const ActiveOffer& offer, FieldRewardOfferRecordType type);

    Task<> ConfirmRewardAsync(int offerID, ClaimOption claim, Ref<Widget> rewardAnchor);
    Task<bool> WatchVideo(int offerID);
    void GiveReward(ActiveOffer& offer, ClaimOption claim, Widget& rewardAnchor);

    void OnSpecialCustomerChanged(SpecialCustomerLifecycleStateForProduct state);
    void MeetFirstSpecialCustomer();
    void CompleteFirstSpecialCustomerArrival();

    Scene& scene;
    InGameOrder& order;
    UIService& ui;
    UserCacheService& user;
    const DesignData& design;
    const FieldRewardOfferTexts texts;
    const FindPlace findPlace;

    OrderedMap<int, ActiveOffer> activeOffers;  // by their number
    std::unordered_map<int, int> triggerCounts;
    std::unordered_map<int, double> nextSpawnTimes;  // s of the game's time
    float relocateElapsed = 0;                       // s
    int popupOfferID = 0;                            // the one that the popup shows, if it is open
    Running claim;
    bool isFirstSpecialCustomerPending = false;  // he waits, and the miner hasn't come to him yet
    Subscription specialCustomer;
};
