#pragma once
#include "engine/Fields.h"
#include "engine/SceneObject.h"

enum class PlaceType;
class Animator;
class InGameOrder;
class WalkAgent;

// Somebody whom the player has hired: he does one of the miner's chores in the town, again and again. He belongs to a
// place, whose saved state says whether he is hired, and he can learn to be better at what he does.
//
// BrannicManager calls him: Initialize once, ApplyState with what was saved and whenever that changes, which leads to
// ApplyUpgradeState and OnHired, then Tick in each frame while he is hired, CleanUp at the end. Upgrades calls
// ApplyUpgradeState when he has learnt something.
//
// A new kind of worker is a class like LoadWorker, and a line or two in some ten places more, from his template to the
// pad that hires him. docs/architecture.md lists them under "What is added most", and `check-content` names what is
// still missing.
class WorkerBase : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    virtual void Initialize(InGameOrder& inGameOrder, PlaceType place);
    virtual void Tick(float /*deltaTime*/) {}
    virtual void CleanUp();                // the phase ends
    void ApplyState(int state);            // above 0, he is hired
    virtual void ApplyUpgradeState() = 0;  // he has learnt something

    PlaceType Place() const { return placeType; }
    void PlayUpgradeFx();

protected:
    virtual void OnHired() = 0;                    // or he was, when the game was saved
    void PlayAnimation(const std::string& state);  // goes on if it is the one that he plays

    // What he can do now, and what he could do at first. What it counts is up to his job.
    float UpgradeValue() const;
    float UpgradeBaseValue() const;
    float SpeedUp() const;  // of a worker whose value is the time that he needs

    // Where the town has put him he waits when there is nothing to do, and looks where he looked at first.
    void GoToWait();

    // Between Initialize and CleanUp.
    InGameOrder& Order() const { return *order; }
    bool IsInitialized() const { return order; }

    Animator* animator = nullptr;
    WalkAgent* mover = nullptr;

private:
    void PlayHireSmoke();

    Ref<SceneObject> upgradeFx;
    InGameOrder* order = nullptr;
    PlaceType placeType{};
    Vector3 holdPoint;
    Vector3 holdView;  // before his eyes there
    Vector3 holdTurn;  // degrees, of his object
};
