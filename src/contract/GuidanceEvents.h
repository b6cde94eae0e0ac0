/*
 * Describes what can be reported while the player is being guided: something in the UI, a pad, the
 * camera, a followed customer, a delay or a dialog. An event serves both as the pattern written in
 * content and as the one that is sent, and Matches compares the two. Events that differ only in
 * their kind take their constructors from KindOfEvent; those with a target of their own define
 * Authored and Matches themselves.
 */
#pragma once
#include "contract/GameNouns.h"
#include "contract/InGameEvent.h"
#include "data/names/UIEventType.h"
#include "data/names/UnlockBeacon.h"

struct UIEvent final : KindOfEvent<UIEvent, UIEventType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

NAMED_ENUM(UnlockBeaconEventType, Completed = 0, Active = 1);

// A pad has been paid, or has appeared.
struct UnlockBeaconEvent final : InGameEventOf<UnlockBeaconEvent> {
    // The default type has the value 0, which is Completed, so an event made with a pad alone
    // means that it was paid.
    explicit UnlockBeaconEvent(UnlockBeacon target = UnlockBeacon::None, UnlockBeaconEventType type = {})
        : target(target), type(type) {}
    void Authored(Fields& field) override {
        field("_target", target, Required, APad);
        field("_type", type);
    }
    // Both must agree: whoever waits for Completed on a pad is not served when the same pad
    // becomes Active.
    bool Matches(const UnlockBeaconEvent& sent) const { return target == sent.target && type == sent.type; }

    UnlockBeacon target;
    UnlockBeaconEventType type;
};

NAMED_ENUM(CameraFocusEventType, FocusIn = 0, FocusOut = 1);

// The camera leaves the miner to show something; it is back, and he can move again.
struct CameraFocusEvent final : KindOfEvent<CameraFocusEvent, CameraFocusEventType> {
    using KindOfEvent::KindOfEvent;
};

NAMED_ENUM(FollowCustomerEventType, Completed = 0);

struct FollowCustomerEvent final : KindOfEvent<FollowCustomerEvent, FollowCustomerEventType> {
    using KindOfEvent::KindOfEvent;
};

// A DelayCommand is over.
struct DelayCompleteEvent final : PlainEvent<DelayCompleteEvent> {};

struct DialogEndEvent final : InGameEventOf<DialogEndEvent> {
    explicit DialogEndEvent(int dialogID = 0) : dialogID(dialogID) {}
    void Authored(Fields& field) override { field("_dialogID", dialogID, Required, ADialog); }
    // Only the end of this very dialog counts, not that of another one.
    bool Matches(const DialogEndEvent& sent) const { return dialogID == sent.dialogID; }

    int dialogID;
};
