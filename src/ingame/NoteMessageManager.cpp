/*
 * Keeps messages by key and has one screen show the newest that fits the current playground. Show,
 * Hide and Clear change the entries and then call Refresh, which alone opens and closes the
 * screen. While a message is shown, `model` links to its screen, so progress reaches it without
 * opening it anew. Messages covered by a newer one go on counting.
 */
#include "ingame/NoteMessageManager.h"

#include "contract/InGameOrder.h"
#include "data/names/PlaygroundType.h"
#include "screens/GuideMessageUIPresenter.h"
#include "services/UIService.h"

// At least 1, so a target of 0 or less is shown and capped as 1.
static int Target(const ShowNoteMessageCommand& message) { return std::max(1, message.targetCount); }

static std::vector<TextValue> Arguments(const ShowNoteMessageCommand& message) {
    if (!message.hasProgress) return {};
    return {message.progressCount, Target(message)};
}

void NoteMessageManager::Show(const ShowNoteMessageCommand& command) {
    if (command.messageKey.empty()) return;
    // A repeated key replaces the old entry, progress included, and the higher number makes it the
    // newest.
    entries.insert_or_assign(command.messageKey, Entry{command, ++lastNumber});
    Refresh();
}

void NoteMessageManager::Hide(const std::string& messageKey) {
    if (entries.erase(messageKey) > 0) Refresh();
}

void NoteMessageManager::HideActive() {
    // The key is copied, as Hide leads to Refresh, which may drop the model it comes from.
    if (model) Hide(std::string(model->Value().Message));
}

const NoteMessageManager::Entry* NoteMessageManager::FindNewest() const {
    const Entry* newest = nullptr;
    for (const auto& [key, entry] : entries) {
        const PlaygroundType place = entry.message.activePlayground;
        if (place != PlaygroundType::None && place != order.CurrentPlaygroundType()) continue;
        if (!newest || entry.number > newest->number) newest = &entry;
    }
    return newest;
}

void NoteMessageManager::Refresh() {
    const Entry* newest = FindNewest();
    if (!newest) {
        if (std::exchange(model, nullptr)) ui.Close(UIType::GuideMessageUI);
        return;
    }
    const ShowNoteMessageCommand& message = newest->message;
    if (model && model->Value().Message == message.messageKey && model->Value().SortOrder == message.sortOrder)
        return model->SetArgs(Arguments(message));
    model = std::make_shared<GuideMessageUIModel>(
        GuideMessageUIModelInitValue{message.messageKey, Arguments(message), message.sortOrder});
    ui.Open(model);
}

void NoteMessageManager::OnInGameEvent(const InGameEvent& event) {
    for (auto& [key, entry] : entries) {
        ShowNoteMessageCommand& message = entry.message;
        if (!message.hasProgress || !message.progressEvent || !message.progressEvent->IsSame(event)) continue;
        // With a target of 3, a fourth event leaves it at 3.
        message.progressCount = std::min(message.progressCount + 1, Target(message));
        if (model && model->Value().Message == key) model->SetArgs(Arguments(message));
    }
}

void NoteMessageManager::Clear() {
    entries.clear();
    Refresh();
}
