#pragma once
#include "data/tuning/FocusDirectionSettings.h"
#include "engine/Ref.h"
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"

class GuideFocusManager;
class GuideQuestManager;
class OnboardingManager;
class Playgrounds;
class SceneObject;
struct CameraFocusCommand;

// Shows the player where something is that he asks for with a button of the HUD. In the town the camera flies there and
// back; from a mine it jumps, behind the curtain.
class PlaceShots {
public:
    PlaceShots(const InGameParts& parts, Playgrounds& playgrounds, const OnboardingManager& onboarding,
               const GuideFocusManager& guideFocus, GuideQuestManager& quests)
        : parts(parts), playgrounds(playgrounds), onboarding(onboarding), guideFocus(guideFocus), quests(quests) {}

    void ShowTrainingCenter();
    void ShowOreStand();
    void ShowShop();

    // What the guide's arrow points at, or the pad that has to be paid now, or the way to what the quest asks for.
    void ShowToDo();
    bool HasToDo() const;

    // For a quest's shortcut, and only from a mine to the town or to the entrance of another mine; otherwise false.
    bool TryShowDirectly(const CameraFocusCommand& command);

    // The camera stays there until it is told to come back.
    void ShowCustomer(SceneObject& customer, std::function<void()> onThere);

private:
    SceneObject* ToDo() const;
    void Show(SceneObject* place, const FocusDirectionSettings::FocusParams& look);
    void BlockTouchesDuring(Running shot);
    Task<> WaitFor(Running shot);

    InGameParts parts;
    Playgrounds& playgrounds;
    const OnboardingManager& onboarding;
    const GuideFocusManager& guideFocus;
    GuideQuestManager& quests;
};
