#pragma once
#include <map>

#include "contract/ScreenCommands.h"

class GuideMessageUIModel;
class InGameOrder;
class UIService;
class UserCacheService;

// Several parties tell the player what to do, each under the key of its text. He sees the newest of those that are
// meant for where he is. A message may count something that happens.
class NoteMessageManager {
public:
    NoteMessageManager(UIService& ui, InGameOrder& order, const UserCacheService& user)
        : ui(ui), order(order), user(user) {}

    void Show(const ShowNoteMessageCommand& command);  // anew, if it is there already
    void Hide(const std::string& messageKey);
    void HideActive();
    void SetLed(bool isNowLed);  // an arrow leads him to something else than rocks
    void Refresh();              // the player has come to another place, or the HUD has grown
    void OnInGameEvent(const InGameEvent& event);
    void Clear();

private:
    struct Entry {
        ShowNoteMessageCommand message;
        std::int64_t number;  // higher is newer
    };
    const Entry* FindNewest() const;
    bool IsTopFree() const;

    UIService& ui;
    InGameOrder& order;
    const UserCacheService& user;
    std::map<std::string, Entry> entries;
    std::shared_ptr<GuideMessageUIModel> model;  // of the message that is shown
    std::int64_t lastNumber = 0;
    bool isLed = false;
};
