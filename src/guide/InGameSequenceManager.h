#pragma once
#include <vector>

#include "contract/CameraCommands.h"
#include "engine/Event.h"
#include "engine/Ref.h"
#include "engine/Tasks.h"

class InGameOrder;
class Scene;
enum class MineToolType;
enum class PlaygroundType;
struct DelayCommand;
struct ShowMineToolTemporarilyCommand;

// Short pieces of play that take the camera away from the miner, put something into his hands, or only let time pass.
// Several can run at once. While any does, the onboarding waits.
class InGameSequenceManager {
public:
    InGameSequenceManager(Scene& scene, InGameOrder& order) : scene(scene), order(order) {}
    ~InGameSequenceManager() { CleanUp(); }

    void Tick();
    void CleanUp();

    // The camera flies there and back; the miner waits.
    void Play(const CameraFocusCommand& command, SceneObject& target);
    void Play(const CameraMultiFocusCommand& command, std::vector<Ref<SceneObject>> targets);

    // The camera goes with somebody or with the ore cart; the miner waits.
    void Play(const FollowCustomerCommand& command);
    void Play(const FollowContainerCommand& command);

    void Play(const ShowMineToolTemporarilyCommand& command);
    void Play(const DelayCommand& command);

    bool IsRunning() const { return !sequences.empty(); }
    Event<> OnIdle;  // the last one has ended

private:
    struct Sequence {
        Running run;
        bool holdsMiner;
    };
    void Begin(Task<> sequence);
    void BeginWithoutMiner(Task<> sequence);  // he waits until it is over

    Task<> Focus(CameraFocusCommand command, Ref<SceneObject> target);
    Task<> FocusSeveral(CameraMultiFocusCommand command, std::vector<Ref<SceneObject>> targets);
    Task<> FollowCustomer(FollowCustomerCommand command);
    Task<> FollowContainer(FollowContainerCommand command);
    Task<> Follow(Ref<SceneObject> target, float seconds);
    Task<> ShowMineTool(MineToolType tool, float seconds);
    Task<> Delay(float seconds);
    SceneObject* FindCustomer(FollowTargetType type) const;

    Scene& scene;
    InGameOrder& order;
    std::vector<Sequence> sequences;
    int minerHolders = 0;          // of these
    int followers = 0;             // sequences that go with a customer...
    float fieldOfViewBefore = 0;   // ...and what the camera saw before the first of them, in degrees...
    PlaygroundType placeBefore{};  // ...here
};
