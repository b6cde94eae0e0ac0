#pragma once
#include "engine/Event.h"
#include "engine/Fields.h"

class CraftWorker;

// Lets one hear and see each blow of the worker's hammer. It stands beside his Animator.
class CraftWorkerAnimationEventHandler final : public Component {
public:
    void OnCreate() override;
    void PlayEvent(const std::string& event);

private:
    CraftWorker* craftWorker = nullptr;
    Subscription events;
};
