/*
 * Measures how long the current aim has stood, and turns that into an arrow or a finger. SetAim
 * starts the time anew when there is news; Tick leads to the pad if the tracker finds it, and
 * otherwise waits to show the card.
 */
#include "guide/GuideQuestHint.h"

#include "beacons/UnlockBeaconBase.h"
#include "contract/GuidanceCommands.h"
#include "contract/InGameOrder.h"
#include "data/names/MineUnlockBeaconResolver.h"
#include "guide/GuideFocusRuntimeController.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "services/UIService.h"

static constexpr float patience = 5;  // s, in which he may set out by himself
static constexpr float enough = 60;   // s, after which he wants something else
static constexpr float stuck = 120;   // s without any progress
static constexpr float near = 1.5f;   // m from the pad: he has found it

GuideQuestHint::GuideQuestHint(InGameOrder& order, const UIService& ui, const InGameConditionBeaconTracker& pads,
                               GuideFocusRuntimeController& guideFocus)
    : order(order), ui(ui), pads(pads), guideFocus(guideFocus) {}

void GuideQuestHint::SetAim(const Aim& next) {
    // That he can no longer pay is no news, but it is kept, so being able to pay again is.
    const bool isNews =
        next.step != aim.step || next.pad != aim.pad || next.progress != aim.progress || (next.canPay && !aim.canPay);
    if (isNews) {
        // Must come before the aim is replaced, as the release names the old pad.
        ShowArrow(false);
        waited = 0;
    }
    aim = next;
}

// Whatever the guide speaks of comes first.
void GuideQuestHint::Tick(float seconds) {
    // Under a popup the time stands still and the arrow stays as it is.
    if (aim.step == 0 || ui.IsAnyPopupOpen()) return;
    if (ui.IsOpen(UIType::GuideMessageUI)) return ShowArrow(false);
    if (const UnlockBeaconBase* pad = pads.Find(aim.pad)) return LeadTo(*pad, seconds);
    const bool wasStuck = waited >= stuck;
    waited += seconds;
    // Only in the frame that crosses the limit, so the finger comes once for each aim.
    if (waited >= stuck && !wasStuck) guideFocus->Focus({.targetKey = "GuideQuest"});
}

void GuideQuestHint::LeadTo(const UnlockBeaconBase& pad, float seconds) {
    const bool isSeenFromHere = WhereToLead() == PlaygroundType::None || WhereToLead() == order.CurrentPlaygroundType();
    const bool isOtherArrowThere = guideFocus->Target() && !hasArrow;
    if (!isSeenFromHere || isOtherArrowThere || order.IsSequenceRunning()) return;
    waited += seconds;
    // Puts the time at the end of the arrow's span of 5 to 60 s, so it stays away until there is
    // news, even if he walks off again.
    if ((pad.Object().WorldPosition() - order.GetPlayerPosition()).Length() < near) waited = enough;
    ShowArrow(waited >= patience && waited < enough);
}

// Nobody is called out of a mine.
PlaygroundType GuideQuestHint::WhereToLead() const {
    return MineUnlockBeaconResolver::IsMineUnlockTarget(aim.pad) ? PlaygroundType::None : PlaygroundType::OnGround;
}

void GuideQuestHint::ShowArrow(bool isShown) {
    // Only a change sends a command, so each request is matched by one release.
    if (std::exchange(hasArrow, isShown) == isShown) return;
    constexpr float abovePad = -1;  // m, as everywhere
    if (isShown)
        order.RequestInGameCommand(
            std::make_shared<SetUnlockBeaconGuideFocusCommand>(aim.pad, WhereToLead(), abovePad));
    else
        order.RequestInGameCommand(std::make_shared<ReleaseUnlockBeaconGuideFocusCommand>(aim.pad));
}
