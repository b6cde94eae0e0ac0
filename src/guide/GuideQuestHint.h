#pragma once
#include <cstdint>

#include "data/names/UnlockBeacon.h"
#include "engine/Ref.h"

class GuideFocusRuntimeController;
class InGameConditionBeaconTracker;
class InGameOrder;
class UIService;
class UnlockBeaconBase;
enum class PlaygroundType;

// Helps with the first quests somebody who doesn't press their card. An arrow leads him to the pad that he needs: for a
// while when it is new, and again when he can pay it. Where there is no pad, a finger shows the card to whoever gets no
// further.
class GuideQuestHint {
public:
    // What the quest on the card asks for now.
    struct Aim {
        int step = 0;                           // 0: nothing that needs a hint
        UnlockBeacon pad = UnlockBeacon::None;  // the first one on the way
        bool canPay = false;
        std::int64_t progress = 0;
    };

    GuideQuestHint(InGameOrder& order, const UIService& ui, const InGameConditionBeaconTracker& pads,
                   GuideFocusRuntimeController& guideFocus);

    void SetAim(const Aim& next);
    void Tick(float seconds);

private:
    void LeadTo(const UnlockBeaconBase& pad, float seconds);
    PlaygroundType WhereToLead() const;
    void ShowArrow(bool isShown);

    InGameOrder& order;
    const UIService& ui;
    const InGameConditionBeaconTracker& pads;
    Ref<GuideFocusRuntimeController> guideFocus;
    Aim aim;
    float waited = 0;  // s, since the aim is as it is
    bool hasArrow = false;
};
