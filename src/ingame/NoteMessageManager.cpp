#include "ingame/NoteMessageManager.h"

#include "contract/InGameOrder.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/PlaygroundType.h"
#include "save/UserCacheService.h"
#include "screens/GuideMessageUIPresenter.h"
#include "services/UIService.h"

static constexpr float timeToRead = 4;  // s

static int Target(const ShowNoteMessageCommand& message) { return std::max(1, message.targetCount); }

static std::vector<TextValue> Arguments(const ShowNoteMessageCommand& message) {
    if (!message.hasProgress) return {};
    return {message.progressCount, Target(message)};
}

void NoteMessageManager::Show(const ShowNoteMessageCommand& command) {
    if (command.messageKey.empty()) return;
    entries.insert_or_assign(command.messageKey, Entry{command, ++lastNumber});
    Refresh();
}

void NoteMessageManager::Hide(const std::string& messageKey) {
    if (entries.erase(messageKey) > 0) Refresh();
}

void NoteMessageManager::HideActive() {
    if (model) Hide(std::string(activeKey));
}

void NoteMessageManager::Tick(float seconds) {
    if (!model || ui.IsAnyPopupOpen()) return;
    const float before = std::exchange(shownFor, shownFor + seconds);
    if (before < timeToRead && shownFor >= timeToRead) Refresh();
}

bool NoteMessageManager::IsMeantForHere(const Entry& entry) const {
    const PlaygroundType place = entry.message.activePlayground;
    return place == PlaygroundType::None || place == order.CurrentPlaygroundType();
}

// It has been seen, but only just.
const NoteMessageManager::Entry* NoteMessageManager::FindUnread() const {
    const auto shown = entries.find(activeKey);
    const bool isUnread = model && shownFor > 0 && shownFor < timeToRead;
    return isUnread && shown != entries.end() && IsMeantForHere(shown->second) ? &shown->second : nullptr;
}

const NoteMessageManager::Entry* NoteMessageManager::FindNewest() const {
    const Entry* newest = nullptr;
    for (const auto& [key, entry] : entries)
        if (IsMeantForHere(entry) && (!newest || entry.number > newest->number)) newest = &entry;
    return newest;
}

void NoteMessageManager::SetErrand(Errand newErrand) {
    if (std::exchange(errand, newErrand) != newErrand) Refresh();
}

const std::string& NoteMessageManager::KeyNow(const ShowNoteMessageCommand& message) const {
    if (errand == Errand::ToDig && !message.keyToDig.empty()) return message.keyToDig;
    if (errand == Errand::ToSell && !message.keyToSell.empty()) return message.keyToSell;
    if (errand == Errand::ToCollect && !message.keyToCollect.empty()) return message.keyToCollect;
    if (errand == Errand::ToRepair && !message.keyToRepair.empty()) return message.keyToRepair;
    return message.messageKey;
}

// Later a quest's card lies there, in mines how far they are broken.
bool NoteMessageManager::IsTopFree() const {
    return order.CurrentPlaygroundType() == PlaygroundType::OnGround &&
           !user.IsContentsUnlocked(ContentsUnlockType::GuideQuest);
}

void NoteMessageManager::Refresh() {
    const Entry* unread = FindUnread();
    const Entry* next = unread ? unread : FindNewest();
    if (!next) {
        if (std::exchange(model, nullptr)) ui.Close(UIType::GuideMessageUI);
        return;
    }
    const ShowNoteMessageCommand& message = next->message;
    const std::string& text = KeyNow(message);
    if (!model || activeKey != message.messageKey) shownFor = 0;
    activeKey = message.messageKey;
    if (model && model->Value().Message == text && model->Value().SortOrder == message.sortOrder &&
        model->Value().IsAtTop == IsTopFree())
        return model->SetArgs(Arguments(message));
    model = std::make_shared<GuideMessageUIModel>(
        GuideMessageUIModelInitValue{text, Arguments(message), message.sortOrder, IsTopFree()});
    ui.Open(model);
}

void NoteMessageManager::OnInGameEvent(const InGameEvent& event) {
    for (auto& [key, entry] : entries) {
        ShowNoteMessageCommand& message = entry.message;
        if (!message.hasProgress || !message.progressEvent || !message.progressEvent->IsSame(event)) continue;
        message.progressCount = std::min(message.progressCount + 1, Target(message));
        if (model && activeKey == key) model->SetArgs(Arguments(message));
    }
}

void NoteMessageManager::Clear() {
    entries.clear();
    Refresh();
}
