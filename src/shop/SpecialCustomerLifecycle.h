#pragma once
#include <memory>

#include "contract/SpecialCustomerLifecycleStateForProduct.h"
#include "engine/Event.h"
#include "engine/Ref.h"
#include "shop/SpecialCustomerIntent.h"

class InGameOrder;
class IWorldSnapshotRestoreContext;
class Scene;
class SpecialCustomerEntity;

// The visits of one kind of big buyer, of weapons or of ore. There is at most one of him: some time after he has left,
// he comes again, if there is something for him.
class SpecialCustomerLifecycle {
public:
    using State = SpecialCustomerLifecycleStateForProduct;
    using Intent = std::unique_ptr<const SpecialCustomerIntentBase>;

    // `makeIntent` says what he would want now; nullptr: nothing.
    SpecialCustomerLifecycle(Scene& scene, InGameOrder& order, float spawnCooltime, std::function<Intent()> makeIntent)
        : scene(scene), order(order), spawnCooltime(spawnCooltime), makeIntent(std::move(makeIntent)) {}
    ~SpecialCustomerLifecycle() { Despawn(); }

    void Tick(float deltaTime);
    bool TrySpawn(Intent intent);  // he sets out; false: he is here already, or wants nothing
    void Despawn();
    void SendAway();  // at once; whoever shows him hears of it

    State CurrentState() const { return state; }
    SpecialCustomerEntity* Customer() const { return customer.Get(); }
    float RemainingTime() const;  // s until he should be here, or else until he leaves; -1: neither
    float SpawnTimer() const { return state == State::Idle ? elapsedTime : 0; }  // s since he has left

    // From a saved game. Who was on his way sets out again; who was leaving is gone.
    struct Saved {
        State state;
        Intent intent;  // nullptr: there was nobody
        std::vector<OreType> received;
        float waited;      // s
        float spawnTimer;  // s
    };
    void Restore(Saved saved, IWorldSnapshotRestoreContext& context);

    Event<State> OnStateChanged;  // he comes, is here, or leaves; not that he is gone

private:
    void ChangeState(State next);
    void WaitForNext(float deltaTime);
    SpecialCustomerEntity& Create(Intent intent);
    void Send(Intent intent);

    Scene& scene;
    InGameOrder& order;
    const float spawnCooltime;  // s
    const std::function<Intent()> makeIntent;

    State state = State::Idle;
    float elapsedTime = 0;  // s in this state
    Ref<SpecialCustomerEntity> customer;
    Subscription leaving;
    Subscription leaveHome;
};
