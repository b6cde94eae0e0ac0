/*
 * Plays the camera shots that point something out to the player. The public methods choose a
 * target and its timing, and hand the shot to BlockTouchesDuring, which takes one block on touches
 * and starts WaitFor to give it back. From the town a shot flies there and back; from a mine it
 * fades, snaps to the place and returns, with the town's light on meanwhile.
 */
#include "ingame/PlaceShots.h"

#include "contract/CameraCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/DesignData.h"
#include "engine/Scene.h"
#include "engine/Waits.h"
#include "guide/GuideFocusManager.h"
#include "guide/GuideQuestManager.h"
#include "guide/OnboardingManager.h"
#include "ingame/BrannicManager.h"
#include "ingame/Playgrounds.h"
#include "player/CameraFollow.h"
#include "save/UserCacheService.h"
#include "services/UIService.h"

void PlaceShots::ShowTrainingCenter() {
    Show(parts.world.Town->GetTrainingFocusPos(parts.user.GetPlace(PlaceType::Facility_TrainingCenter)),
         parts.design.GetFocusDirectionSettings()->TrainingCenter);
}

void PlaceShots::ShowOreStand() {
    Show(parts.world.Town->GetPoint("OreStandFocusPoint"), parts.design.GetFocusDirectionSettings()->OreStand);
}

void PlaceShots::ShowShop() {
    Show(parts.world.Town->GetShopFocusPos(parts.user.GetPlace(PlaceType::ExpansionArea)),
         parts.design.GetFocusDirectionSettings()->Shop);
}

// The guide's active target goes first; the focus target of the onboarding's unlock is asked for
// only if there is none. Null means that neither has anything to show.
SceneObject* PlaceShots::ToDo() const {
    SceneObject* target = guideFocus.GetActiveTarget();
    return target ? target : parts.order.GetGuideFocusTarget(onboarding.GetFocusUnlock());
}

bool PlaceShots::HasToDo() const { return ToDo() || quests.HasShortcut(); }

void PlaceShots::ShowToDo() {
    SceneObject* target = ToDo();
    // With no object to look at, the quest is asked for its shortcut instead, and no shot or
    // FocusIn event follows from here.
    if (!target) return quests.RequestShortcut();
    BlockTouchesDuring(parts.camera.PlayPingPong({.focusPoint = target, .useHoldZoom = true}));
    parts.order.SendInGameEvent(CameraFocusEvent(CameraFocusEventType::FocusIn));
}

bool PlaceShots::TryShowDirectly(const CameraFocusCommand& command) {
    if (!command.shortcutDirect || playgrounds.Current() == PlaygroundType::OnGround) return false;
    const TownLayout& town = *parts.world.Town;
    // A beacon in the command decides which entrance is meant; only without one does the place
    // type decide.
    const PlaceType entrance = command.unlockBeacon == UnlockBeacon::None
                                   ? BrannicManager::GetMineEntrancePlaceType(command.placeType)
                                   : BrannicManager::GetMineEntrancePlaceType(command.unlockBeacon);
    // From the Bronze mine, a command that leads to the Gold mine shows Gold's entrance. If it
    // leads to the mine he is in, or to none, the commanded place itself is shown. A beacon's pad,
    // where found, replaces either.
    SceneObject* place = town.GetPlaceObject(playgrounds.IsInOtherMine(entrance) ? entrance : command.placeType);
    if (const auto* pad = town.UnlockBeacons().Find(command.unlockBeacon)) place = &(*pad)->Object();
    Show(place, parts.design.GetFocusDirectionSettings()->GuideQuest);
    // False also when no object was found: Show has then done nothing, and the caller may still
    // try another way.
    return place != nullptr;
}

void PlaceShots::ShowCustomer(SceneObject& customer, std::function<void()> onThere) {
    const auto thereAndBack = 0.5f;  // s, each way
    BlockTouchesDuring(parts.camera.PlayPingPong({.focusPoint = customer,
                                                  .pingDuration = thereAndBack,
                                                  .holdDuration = 0.3f,
                                                  .pongDuration = thereAndBack,
                                                  .useHoldZoom = true,
                                                  .waitForExternalResume = true,
                                                  .onHoldComplete = [this, onThere] {
                                                      // Closes the blocker directly instead of calling
                                                      // Wake, so touches work during the stay while the
                                                      // shot keeps its count. WaitFor gives that back when
                                                      // the shot ends.
                                                      parts.ui.Close(UIType::TouchBlockerUI);
                                                      onThere();
                                                  }}));
}

void PlaceShots::Show(SceneObject* place, const FocusDirectionSettings::FocusParams& look) {
    if (!place) return;
    if (playgrounds.Current() == PlaygroundType::OnGround) {
        BlockTouchesDuring(parts.camera.PlayPingPong({.focusPoint = place,
                                                      .pingZoomOutMul = look.OnGround.PingZoomOutMul,
                                                      .pingZoomRestoreDuration = look.OnGround.PingZoomRestoreDuration,
                                                      .restoreZoomOnPong = true}));
        return;
    }
    BlockTouchesDuring(
        parts.camera.FadeSnapAndReturn({.focusTarget = place,
                                        .holdDuration = look.Underground.HoldDuration,
                                        .fadeDuration = look.Underground.FadeDuration,
                                        .zoomOutMul = look.Underground.ZoomOutMul,
                                        .onSnap = [this] { playgrounds.ShowLight(PlaygroundType::OnGround); },
                                        .onReturn = [this] { playgrounds.ShowLight(playgrounds.Current()); }}));
}

void PlaceShots::BlockTouchesDuring(Running shot) {
    // Each call adds one count, and its own WaitFor takes one off. If a second shot begins during
    // the first, the count goes 1, 2, 1, 0, and touches come back only at 0.
    playgrounds.BlockTouchesUntilWake();
    parts.scene.Run(WaitFor(std::move(shot)));
}

// Another shot may end this one while it still sees the town.
Task<> PlaceShots::WaitFor(Running shot) {
    co_await EndOf(shot);
    playgrounds.ShowLight(playgrounds.Current());
    playgrounds.Wake();
}
