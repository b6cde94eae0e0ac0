#pragma once
#include "engine/Event.h"
#include "guide/GuideQuestStepData.h"
#include "guide/IGuideQuestUIModelUpStream.h"
#include "save/AnalyticsUserState.h"

class GuideFocusRuntimeController;
class InGameEvent;
class InGameOrder;
class ResourceService;
class Scene;
class SoundService;
class UserCacheService;
enum class GuideQuestStepState;

// Gives the player a next goal as soon as he has learnt how all works: one small quest after the other, on a card that
// fills, pays and moves on.
//
// A quest is in progress, reachable (done, but not paid) or claimed (paid, but still on the card). A restart goes on
// from each of them, and pays nothing twice.
class GuideQuestManager {
public:
    GuideQuestManager(Scene& scene, InGameOrder& order, UserCacheService& user, ResourceService& resources,
                      SoundService& sound, const InGameConditionContext& player,
                      GuideFocusRuntimeController& guideFocus);

    void AttachUI(std::shared_ptr<IGuideQuestUIModelUpStream> newCard) { card = std::move(newCard); }
    void Start();
    void CleanUp();
    void ReceiveEvent(const InGameEvent& event);

    // The player wants to know where to go.
    bool HasShortcut() const;
    void RequestShortcut();

    // The card asks for the payment, and says when it has been looked at.
    void ClaimReward();
    void CompleteClaim();

    AnalyticsUserState::GuideQuestState GetAnalyticsState() const;

private:
    const GuideQuestStepData* Focus() const;  // nullptr: he has done all
    bool IsIn(GuideQuestStepState state) const;
    std::int64_t CountOf(const InGameEvent& event) const;
    void Count(std::int64_t amount);
    void Reevaluate();
    GuideQuestUIState CardState() const;

    Scene& scene;
    InGameOrder& order;
    UserCacheService& user;
    SoundService& sound;
    const InGameConditionContext& player;
    const GuideQuestDataGroupSO* quests;  // may be missing
    const bool claimsByItself;

    std::shared_ptr<IGuideQuestUIModelUpStream> card;
    std::vector<Subscription> changes;  // once started
    Ref<GuideFocusRuntimeController> guideFocus;
};
