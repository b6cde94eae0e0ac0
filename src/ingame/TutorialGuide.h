#pragma once
#include "ingame/InGameParts.h"

class Widget;
enum class ContentsUnlockPopupType;
enum class UICommandType;
struct TutorialGuideUIModelInitValue;
struct UICommand;

// Shows a new player the button that he should press next, and announces what is new. Sometimes
// somebody talks to him.
class TutorialGuide {
public:
    explicit TutorialGuide(const InGameParts& parts) : parts(parts) {}

    void OpenContentsUnlockPopup(ContentsUnlockPopupType type);
    void OpenDialog(int id);
    void Control(const UICommand& command);  // nothing happens if it is about something else

private:
    void PrepareHud(UICommandType type);
    Widget* FindButton(UICommandType type) const;
    void PointAt(const TutorialGuideUIModelInitValue& what);

    InGameParts parts;
};
