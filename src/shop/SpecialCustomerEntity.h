#pragma once
#include <memory>

#include "contract/IObject.h"
#include "contract/IObjectHolder.h"
#include "engine/Event.h"
#include "engine/Fields.h"
#include "engine/physics/TouchListener.h"
#include "shop/Landing.h"
#include "shop/SpecialCustomerIntent.h"
#include "shop/StackLayout.h"

class CustomerEmotionView;
class InGameOrder;
class IWorldSnapshotRestoreContext;
class SpecialCustomerOrderView;
class SpecialCustomerSpeechBubbleView;
class SpecialCustomerVipView;
class SpecialCustomerVisual;
class WalkAgent;
enum class SpecialCustomerCompletionType;
struct SpecialCustomerCompletion;

// A big buyer. He comes with a donkey, stands at his place before the shop, and waits there for the miner to bring him
// all that he wants. When his time is up, he pays for what he has and goes home with it.
class SpecialCustomerEntity final : public Component, public IObjectHolder, public StayListener {
public:
    enum class State { None, EnterShop, OrderWait, SpeechBubble, SatisfiedLeave, DissatisfiedLeave };

    void Authored(Fields& field) override;
    void OnCreate() override;

    // From the pool into the world. `newBody` is what one sees of him, from a pool of its own. What he does next is up
    // to the caller.
    void Initialize(InGameOrder& inGameOrder, SpecialCustomerVisual& newBody,
                    std::unique_ptr<const SpecialCustomerIntentBase> newIntent);
    void ComeFrom(const SceneObject& place);
    void Restore(SpecialCustomerIntentBase::Received goods, float waited, IWorldSnapshotRestoreContext& context);
    void Tick(float deltaTime);
    void CleanUp();  // before he goes back

    void ChangeState(State next);
    void Say(const std::string& messageKey, bool useTyping);  // and then he waits until he is told to go on
    State CurrentState() const { return state; }
    bool CanBeServed() const;  // told to speak on his way, he still has to arrive

    const SpecialCustomerIntentBase& Intent() const { return *visit.intent; }
    SpecialCustomerIntentBase::Received Received() const { return visit.received; }
    // As reports tell how his visit ended. Nothing if he came for ore.
    std::optional<SpecialCustomerCompletion> Completion(int gold, SpecialCustomerCompletionType type) const;
    bool IsFullyFulfilled() const { return visit.intent->IsFullyFulfilled(visit.received); }
    float ElapsedTime() const { return state == State::OrderWait ? visit.elapsedTime : 0; }  // s that he has waited

    // His time stands still while the player earns his reward. False: he is not waiting.
    bool TryPauseOrderWaitTimer();
    void ResumeOrderWaitTimer() { visit.isTimerPaused = false; }

    bool CanAccept(const IObject& object) const;
    bool TryTake(IObject& object, IObjectTransporter* giver) override;
    IObject* Give(const IObjectProperty&, IObjectTransporter*) override { return nullptr; }

    // Only the miner serves him.
    void OnTouchEnter(Collider& other) override;
    void OnTouchStay(Collider& other) override;

    Event<> OnRequestDespawn;  // he is home
    Event<> OnLeaveStarted;

private:
    void EnterState();
    void LeaveState();
    void WaitForOrder(float deltaTime);
    void Settle();
    void GoHome(bool isSatisfied);
    SceneObject* OrderPoint() const;
    void Load(IObject& object, bool animate);
    void ShowOrder() const;

    StackLayout stackLayout;
    Vector3 stackRotationForProduct;  // degrees, of a weapon on the donkey
    Landing landing;
    float rotationDuration = 0.3f;  // s

    InGameOrder* order = nullptr;
    WalkAgent* legs = nullptr;
    SpecialCustomerOrderView* orderView = nullptr;
    CustomerEmotionView* emotionView = nullptr;
    SpecialCustomerSpeechBubbleView* speechBubbleView = nullptr;
    SpecialCustomerVipView* vipView = nullptr;
    Subscription orderButton;
    SpecialCustomerVisual* body = nullptr;

    State state = State::None;

    // All that the next one who comes out of the pool must not remember.
    struct Visit {
        std::unique_ptr<const SpecialCustomerIntentBase> intent;
        std::vector<OreType> received;
        std::vector<Stacked<IObject>> load;
        float elapsedTime = 0;  // s
        bool isTimerPaused = false;
        bool isSuccessNoticeOpened = false;
    };
    Visit visit;
};
