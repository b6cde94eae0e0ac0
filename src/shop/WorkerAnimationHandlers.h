#pragma once
#include "engine/Event.h"
#include "engine/Fields.h"

// Lets one hear and see each blow of a worker's hammer. It stands beside his Animator.
class HammerBlowHandler : public Component {
protected:
    void Listen(const std::string& event, const std::string& sound, std::function<void()> playEffect);

private:
    Subscription events;
};

class CraftWorkerAnimationEventHandler final : public HammerBlowHandler {
public:
    void OnCreate() override;
};

class RepairerWorkerAnimationHandler final : public HammerBlowHandler {
public:
    void OnCreate() override;
};
