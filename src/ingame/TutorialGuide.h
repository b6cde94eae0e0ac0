#pragma once
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"
#include "services/UIPresenterBase.h"

enum class ContentsUnlockPopupType;
struct TutorialGuideUIModelInitValue;

// Shows a new player the button that he should press next, and announces what is new. Sometimes
// somebody talks to him.
class TutorialGuide {
public:
    explicit TutorialGuide(const InGameParts& parts) : parts(parts) {}

    void OpenContentsUnlockPopup(ContentsUnlockPopupType type);
    void OpenDialog(int id);
    void PointAt(const TutorialGuideUIModelInitValue& what);
    void PointAtDynamiteBox();  // of the mine in which the miner is
    void CleanUp();             // whatever is still to be read is gone

private:
    void ShowNews(std::shared_ptr<UIModelBase> popup);
    Task<> ShowNext(std::shared_ptr<UIModelBase> popup);
    Task<> FindActiveDynamiteBoxAsync();

    InGameParts parts;
    std::vector<Running> news;
    Running boxSearch;
};
