/*
 * Describes orders that concern what the player sees and hears: screens and buttons, notes,
 * dialogs and sounds, and also pauses between them. Each command only holds its arguments and, in
 * Authored, ties them to field names with the checks they need. None of them overrides ApplyTo or
 * names a place. A note is shown and hidden by two separate commands that refer to it by its
 * message key.
 */
#pragma once
#include "contract/GameNouns.h"
#include "contract/InGameCommand.h"
#include "contract/InGameEvent.h"
#include "data/names/ContentsUnlockPopupType.h"
#include "data/names/PlaygroundType.h"
#include "services/SoundParam.h"

// Each entry carries its own number, so moving a line changes no value. The next free number is
// 44.
NAMED_ENUM(UICommandType, OpenGuideJoystick = 0, CloseGuideJoystick = 1, ActivePlayerUpgradeButton = 2,
           ActiveTrainingCenterButton = 3, ActiveToDoGuideButton = 4, ActiveWeaponUpgradeButton = 5,
           OpenContentsUnlockPopup = 6, CloseTutorialGuide = 7, ClosePlayerUpgrade = 8, CloseWeaponUpgrade = 9,
           FocusWeaponUpgradeButton = 10, FocusPlayerUpgradeButton = 11, ReleaseJoystick = 12, OpenTouchBlockerUI = 13,
           CloseTouchBlockerUI = 14, UnlockPlayerUpgradeSlot = 15, CloseAllPopups = 16, ActiveWorkerUpgradeButton = 17,
           FocusWorkerUpgradeSlot = 18, UnlockWorkerUpgradeSlot = 19, FocusFacilityUpgradeButton = 20,
           FocusFacilityUpgradeSlot = 21, FocusBigBuyerPopup = 22, CheckOpenWorkerUpgrade = 23,
           CheckOpenFacilityUpgrade = 24, CheckOpenWeaponUpgrade = 25, FocusSpecialCustomerOrder = 26,
           ShowBottomUI = 27, HideBottomUI = 28, FocusOreContainerTransferButton = 29, OpenPlayerUpgrade = 30,
           OpenWorkerUpgrade = 31, OpenWeaponUpgrade = 32, FocusWorkbenchButton = 33, CheckOpenWorkbench = 34,
           FocusWorkbenchSlot = 35, FocusDynamiteBoxButton = 36, FocusDynamiteUpgradeSlot = 37,
           CloseDynamiteUpgrade = 38, CheckOpenDynamiteUpgrade = 39, ActiveMineToolButton = 40,
           FocusMineToolHammerButton = 41, FocusMineToolEquipButton = 42, FocusMineToolCloseButton = 43);

// Opens, closes or points at a screen or a button.
struct UICommand final : InGameCommand {
    using UIType = UICommandType;

    // Here -1 means that no slot is named, which keeps 0 free for use as a slot.
    explicit UICommand(UIType type = {}, int intValue = -1) : type(type), intValue(intValue) {}
    // Chosen when the second argument is a popup and not a number. It suits
    // OpenContentsUnlockPopup, the one type for which Authored insists on a popup.
    UICommand(UIType type, ContentsUnlockPopupType popup) : type(type), contentsUnlockPopupType(popup), intValue(-1) {}
    void Authored(Fields& field) override {
        field("_type", type);
        field("_contentsUnlockPopupType", contentsUnlockPopupType);
        // Refuses just one combination: OpenContentsUnlockPopup with a popup of None. For the
        // other types None passes. Both fields must have been read by now, since the test uses
        // their values.
        field.Need(
            type != UICommandType::OpenContentsUnlockPopup || contentsUnlockPopupType != ContentsUnlockPopupType::None,
            "what is open now is wanted here");
        field("_intValue", intValue);
        // Neither constructor takes this flag, so code that builds the command itself has to set
        // it afterwards.
        field("_suppressGuideQuestUiEvent", suppressGuideQuestUiEvent);
    }

    UIType type;
    ContentsUnlockPopupType contentsUnlockPopupType = ContentsUnlockPopupType::None;
    int intValue;                            // which slot
    bool suppressGuideQuestUiEvent = false;  // a quest's own shortcut must not count as the player's doing
};

// Ranks notes against each other. ShowNoteMessageCommand takes Low unless told otherwise.
NAMED_ENUM(GuideMessageSortOrder, Low = 0, High = 1);

// A line at the top of the screen that says what to do now.
struct ShowNoteMessageCommand final : InGameCommand {
    // Makes a note without progress. To show progress, code has to set hasProgress, the two counts
    // and progressEvent on the finished object.
    explicit ShowNoteMessageCommand(std::string messageKey = {}, PlaygroundType activePlayground = PlaygroundType::None,
                                    GuideMessageSortOrder sortOrder = GuideMessageSortOrder::Low)
        : messageKey(std::move(messageKey)), activePlayground(activePlayground), sortOrder(sortOrder) {}
    void Authored(Fields& field) override {
        field("_messageKey", messageKey, AText.With(2));  // how far he is, and of how much
        field("_activePlayground", activePlayground);
        field("_sortOrder", sortOrder);
        field("_hasProgress", hasProgress);
        field("_progressCount", progressCount);
        field("_targetCount", targetCount);
        field("_progressEvent", progressEvent);
    }

    std::string messageKey;
    PlaygroundType activePlayground;  // None: any
    GuideMessageSortOrder sortOrder;
    // While this is false the note is plain text, and the counts below keep their 0 and the event
    // its null.
    bool hasProgress = false;
    int progressCount = 0;
    int targetCount = 0;
    // The pointer lets the note hold an event of whatever kind. Copies of the command share that
    // one event, and const keeps them from changing it for each other. It is null until set.
    std::shared_ptr<const InGameEvent> progressEvent;  // each such event is a step further
};

// Finds the note by the key it was shown with, so both commands must use the same one. The key is
// checked with the same two values as in ShowNoteMessageCommand, because it stands for the same
// text.
struct HideNoteMessageCommand final : InGameCommand {
    explicit HideNoteMessageCommand(std::string messageKey = {}) : messageKey(std::move(messageKey)) {}
    void Authored(Fields& field) override { field("_messageKey", messageKey, AText.With(2)); }

    std::string messageKey;
};

// The ID stays a string although it is made of digits, so a leading zero isn't lost.
struct DialogCommand final : InGameCommand {
    explicit DialogCommand(std::string dialogID = {}) : dialogID(std::move(dialogID)) {}
    void Authored(Fields& field) override { field("_dialogID", dialogID, Required, ADialog); }

    std::string dialogID;  // decimal digits
};

// Holds just the length of the pause in seconds; the waiting itself is left to whoever runs the
// command.
struct DelayCommand final : InGameCommand {
    explicit DelayCommand(float delaySeconds = 0) : delaySeconds(delaySeconds) {}
    void Authored(Fields& field) override { field("_delaySeconds", delaySeconds, AWhile); }

    float delaySeconds;
};

struct PlaySoundEffectCommand final : InGameCommand {
    // Takes the data by value and moves it in, so a temporary isn't copied.
    explicit PlaySoundEffectCommand(SoundEffectData soundEffectData = {})
        : soundEffectData(std::move(soundEffectData)) {}
    void Authored(Fields& field) override { field("_soundEffectData", soundEffectData); }

    SoundEffectData soundEffectData;
};
