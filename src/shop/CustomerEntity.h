#pragma once
#include "contract/IObjectHolder.h"
#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "engine/Event.h"
#include "engine/Fields.h"
#include "goods/MergeProduct.h"
#include "goods/Product.h"

class AnimationEventPlayer;
class Animator;
class CustomerEmotionView;
class CustomerOrderView;
class CustomerThinkingView;
class DisplayStand;
class InGameOrder;
class NotiOnHead;
class TrainingDummy;
class WalkAgent;
enum class ActiveCustomerState;
struct ActiveCustomerSnapshotEntry;

// What a customer came for.
struct CustomerIntent {
    ProductType productType = ProductType::None;
    OreType oreType = OreType::None;  // a metal; rare ore is as good
    int level = 0;                    // of the weapon on his bubble
    int quantity = 0;
    bool isValid = false;
};

// Somebody who wants weapons. He comes, takes them from the shelf, pays at the counter, tries what he has bought on a
// dummy, pays for that, too, and goes home. He waits for none of that for ever.
class CustomerEntity final : public Component, public IObjectTransporter {
public:
    enum class State {
        None,
        EnterShop,
        Browse,
        AngryLeave,
        CheckoutWait,
        Checkout,
        MoveToTrainingCenter,
        MoveToTrainingDummy,
        Training,
        TrainingExit,
        QueueWait,  // others move him on
        Leave,
    };

    void Authored(Fields& field) override;
    void OnCreate() override;

    // From the pool into the world. `body` is what one sees of him, from a pool of its own.
    void Initialize(InGameOrder& inGameOrder, SceneObject& newBody, const CustomerIntent* given = nullptr);
    void Tick(float deltaTime);
    void SetPaused(bool isPaused);  // he stands as he is, even in the middle of a step
    void CleanUp();                 // before he goes back

    void MoveTo(Vector3 place);
    void PlaceImmediately(Vector3 place, Vector3 rotation);
    void LookAt(Vector3 place);  // once he stands
    bool IsArrived() const;      // and he is not paused, so he can be sent on

    // Shelves that he stands at offer what they have.
    void InteractionEnter(IObjectHolder&) override {}
    void Interaction(IObjectHolder& holder) override;

    // The counter takes what he has, and gives it back when it is done; then he pays.
    MergeProduct* Checkout();
    void CheckoutComplete(MergeProduct& product);

    void Train(TrainingDummy& dummy);  // this one is free for him
    bool TryAttackTrainingDummy();     // his blow lands

    bool HasIntentFulfilled() const { return visit.holding && visit.receivedQuantity == visit.intent.quantity; }
    const CustomerIntent& Intent() const { return visit.intent; }
    State CurrentState() const { return state; }

    void LockOrderView(bool isLocked);
    bool ShowsWish() const { return visit.isOrderViewWanted && !visit.isOrderViewLocked; }
    void LiftWish(float height, float deltaTime);  // m above its usual place
    void ReactHappy();
    void ShowAngryEmotionView();
    void HideEmotionView();
    void HideThinkingView();
    void SetDummyBusyNoti(bool active);  // he can't be served, because nobody else can train

    // What a saved game has to know of him: nothing before he has something, and nothing once he is on his way home.
    // The first is the number of what he has bought.
    std::optional<std::pair<std::int64_t, ActiveCustomerSnapshotEntry>> TryCaptureActiveCustomer() const;
    void RestoreQueuedCustomer(const ActiveCustomerSnapshotEntry& saved, MergeProduct* product);
    void WaitForPlaceInLine() { ChangeState(State::CheckoutWait); }  // of the counter, which is too long now
    void RestoreTrainingCustomer(const ActiveCustomerSnapshotEntry& saved, MergeProduct* product, TrainingDummy& dummy);

    Event<CustomerEntity&> OnRequestDespawn;   // he is home
    Event<CustomerEntity&> OnRequestLeftPool;  // there is room for another one in the shop

private:
    void ChangeState(State next);
    void EnterState();
    void Browse(float deltaTime);
    void WaitForCheckout();
    void ThinkAboutTraining();
    void GoToAnyStand();
    void Pay();

    void TakeFrom(DisplayStand& stand);
    void Hold(MergeProduct& product);
    void Arrive(Ref<Product> product);
    void RestoreIntent(const ActiveCustomerSnapshotEntry& saved, MergeProduct* product);

    void Attack();
    void GoOnTraining(float deltaTime);

    const char* Movement() const;
    void ShowOrder();
    void ReportSale(bool isTraining);

    float attachDuration = 0.35f;  // s, a weapon's flight into his hand
    float attachJumpPower = 0.6f;  // m

    InGameOrder* order = nullptr;
    WalkAgent* legs = nullptr;
    CustomerOrderView* orderView = nullptr;
    CustomerEmotionView* emotionView = nullptr;
    CustomerThinkingView* thinkingView = nullptr;
    NotiOnHead* notiDummyBusy = nullptr;
    SceneObject* wish = nullptr;  // carries the order view
    Vector3 wishPlace;
    Ref<SceneObject> body;
    Animator* animator = nullptr;
    AnimationEventPlayer* movementEvents = nullptr;
    SceneObject* hand = nullptr;

    State state = State::None;

    // All that the next one who comes out of the pool must not remember.
    struct Visit {
        CustomerIntent intent;
        Ref<MergeProduct> holding;
        Running flight;                      // of what he holds, into his hand
        std::vector<Ref<Product>> incoming;  // that will become one with it
        int receivedQuantity = 0;
        ActiveCustomerState activeCustomerState{};
        std::int64_t checkoutProductUid = 0;  // while it lies on the counter
        OreType checkoutProductMaterial{};
        int checkoutProductMergeLevel = 0;

        float patienceTimer = 0;  // s
        float loiterTimer = 0;    // s
        bool isAccepted = false;  // stands in the line of the counter
        bool isThinking = false;
        bool isOrderViewWanted = false;
        bool isOrderViewLocked = false;

        Ref<TrainingDummy> focusDummy;
        int combo = 0;       // blows so far
        float blowTime = 0;  // s since the last one began
        bool isWaitingForRepair = false;
    };
    Visit visit;
};
