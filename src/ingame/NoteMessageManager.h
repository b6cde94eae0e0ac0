#pragma once
#include <map>

#include "contract/ScreenCommands.h"

class GuideMessageUIModel;
class InGameOrder;
class UIService;

// Several parties tell the player what to do, each under the key of its text. He sees the newest of those that are
// meant for where he is. A message may count something that happens.
class NoteMessageManager {
public:
    NoteMessageManager(UIService& ui, InGameOrder& order) : ui(ui), order(order) {}

    void Show(const ShowNoteMessageCommand& command);  // anew, if it is there already
    void Hide(const std::string& messageKey);
    void HideActive();
    void Refresh();  // the player has come to another place
    void OnInGameEvent(const InGameEvent& event);
    void Clear();

private:
    struct Entry {
        ShowNoteMessageCommand message;
        std::int64_t number;  // higher is newer
    };
    const Entry* FindNewest() const;

    UIService& ui;
    InGameOrder& order;
    std::map<std::string, Entry> entries;
    std::shared_ptr<GuideMessageUIModel> model;  // of the message that is shown
    std::int64_t lastNumber = 0;
};
