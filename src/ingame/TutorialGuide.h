#pragma once
#include "ingame/InGameParts.h"

class Widget;
enum class ContentsUnlockPopupType;
enum class UIType;
struct UICommand;

// Shows a new player the button that he should press next, and announces what is new.
class TutorialGuide {
public:
    explicit TutorialGuide(const InGameParts& parts) : parts(parts) {}

    // A hand taps it, and nothing else can be pressed. It may stand in the world.
    void PointAt(Widget& button);
    void OpenContentsUnlockPopup(ContentsUnlockPopupType type);

    bool TryControl(const UICommand& command);  // false: it is about something else

private:
    void FocusSlot(UIType popup, int id);

    InGameParts parts;
};
