#pragma once
#include <map>

#include "contract/ScreenCommands.h"
#include "guide/WhatComesFirst.h"

class GuideMessageUIModel;
class InGameOrder;
class UIService;
class UserCacheService;

// Several parties tell the player what to do, each under the key of its text. He sees the newest of those that are
// meant for where he is, but first has time to read the one before. A message may count something that happens.
class NoteMessageManager {
public:
    NoteMessageManager(UIService& ui, InGameOrder& order, const UserCacheService& user)
        : ui(ui), order(order), user(user) {}

    void Show(const ShowNoteMessageCommand& command);  // anew, if it is there already
    void Hide(const std::string& messageKey);
    void HideActive();
    void SetErrand(Errand newErrand);  // what the arrow leads him to: some lines say it in other words
    void Tick(float seconds);
    void Refresh();                    // the player has come to another place, or the HUD has grown
    void OnInGameEvent(const InGameEvent& event);
    void Clear();

private:
    struct Entry {
        ShowNoteMessageCommand message;
        std::int64_t number;  // higher is newer
    };
    bool IsMeantForHere(const Entry& entry) const;
    const Entry* FindUnread() const;
    const Entry* FindNewest() const;
    const std::string& KeyNow(const ShowNoteMessageCommand& message) const;
    bool IsTopFree() const;

    UIService& ui;
    InGameOrder& order;
    const UserCacheService& user;
    std::map<std::string, Entry> entries;
    std::shared_ptr<GuideMessageUIModel> model;  // of the message that is shown
    std::int64_t lastNumber = 0;
    std::string activeKey;  // of its entry
    float shownFor = 0;     // s
    Errand errand = Errand::ToTheAim;
};
