#pragma once
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"
#include "services/UIPresenterBase.h"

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

    void OpenContentsUnlockPopup(ContentsUnlockPopupType type, float delay = 0);  // s
    void OpenDialog(int id);
    void Control(const UICommand& command);  // nothing happens if it is about something else
    void CleanUp();                          // whatever is still to be read is gone

private:
    void ShowNews(std::shared_ptr<UIModelBase> popup, float delay = 0);
    Task<> ShowNext(std::shared_ptr<UIModelBase> popup, float delay);
    void PrepareHud(UICommandType type);
    Widget* FindButton(UICommandType type) const;
    void PointAt(const TutorialGuideUIModelInitValue& what);
    Task<> FindActiveDynamiteBoxAsync();

    InGameParts parts;
    std::vector<Running> news;
    Running boxSearch;
};
