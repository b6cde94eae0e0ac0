/*
 * Describes the requests that move the camera: a look at one place or pad, a tour, a zoom, a ride
 * along with a customer or an ore cart, and a hold on the cart until it is released. The structs
 * only carry data. Authored fills the members from content by their field names and refuses bad
 * combinations, and Next hands out the follow-up commands, so that ForEachCommand can walk a whole
 * chain. None of them overrides ApplyTo, so a camera move leaves nothing in a save.
 */
#pragma once
#include <optional>

#include "contract/GameNouns.h"
#include "contract/InGameCommand.h"
#include "data/ConstantValue.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/names/UnlockBeacon.h"

// Shows a place or a pad, and comes back to the miner, who waits. If both are named, the pad counts.
struct CameraFocusCommand : InGameCommand {
    CameraFocusCommand() = default;
    // onComplete becomes onPongCompleteCommand, so it is requested when the camera is back, not
    // when it arrives. The constructors check nothing; Need runs only in Authored.
    explicit CameraFocusCommand(PlaceType placeType, NextCommand onComplete = {})
        : placeType(placeType), onPongCompleteCommand(std::move(onComplete)) {}
    explicit CameraFocusCommand(UnlockBeacon unlockBeacon, NextCommand onComplete = {})
        : unlockBeacon(unlockBeacon), onPongCompleteCommand(std::move(onComplete)) {}
    void Authored(Fields& field) override {
        field("_placeType", placeType, APlace);
        field("_unlockBeacon", unlockBeacon, APad);
        // Has to come after both target fields, since it looks at what they have filled in. One
        // target is enough and both are allowed. The call is virtual, so a subclass can do without
        // either.
        field.Need(HasTarget(), "a place or a pad is wanted here");
        field("_shortcutDirect", shortcutDirect);
        field("_onPingCompleteCommand", onPingCompleteCommand);
        field("_onPongCompleteCommand", onPongCompleteCommand);
        field("_pingMoveDuration", pingMoveDuration);
        field("_pongMoveDuration", pongMoveDuration);
        field("_pingPongHoldDuration", pingPongHoldDuration);
    }
    // In the order in which they fall due, arrival before return. Either may be empty;
    // ForEachCommand skips those.
    std::vector<NextCommand> Next() const override { return {onPingCompleteCommand, onPongCompleteCommand}; }
    virtual bool HasTarget() const { return placeType != PlaceType::None || unlockBeacon != UnlockBeacon::None; }

    // Nothing: as long as the camera usually takes.
    std::optional<float> PingMoveDurationOrNull() const { return UnlessNegative(pingMoveDuration); }
    std::optional<float> PongMoveDurationOrNull() const { return UnlessNegative(pongMoveDuration); }
    std::optional<float> PingPongHoldDurationOrNull() const { return UnlessNegative(pingPongHoldDuration); }

    PlaceType placeType = PlaceType::None;
    UnlockBeacon unlockBeacon = UnlockBeacon::None;
    bool shortcutDirect = false;        // out of a mine, cut to the place instead of flying there
    NextCommand onPingCompleteCommand;  // when the camera is there
    NextCommand onPongCompleteCommand;  // when it is back
    float pingMoveDuration = -1;        // s, there
    float pongMoveDuration = -1;        // s, back
    float pingPongHoldDuration = -1;    // s, between

private:
    // A negative number means that no duration was chosen. 0 is a choice and passes through: -1
    // gives nothing, 0 gives 0, 1.5 gives 1.5.
    static std::optional<float> UnlessNegative(float seconds) {
        return seconds < 0 ? std::nullopt : std::optional(seconds);
    }
};

// Names no target by itself: the base gets PlaceType::None, and HasTarget answers true so that the
// check in Authored still lets it through. The durations and both follow-ups are inherited.
struct CameraFocusSpecialCustomerCommand final : CameraFocusCommand {
    explicit CameraFocusSpecialCustomerCommand(NextCommand onComplete = {})
        : CameraFocusCommand(PlaceType::None, std::move(onComplete)) {}
    bool HasTarget() const override { return true; }
};

// One stop of a tour. It is no command itself, so what follows from it is found only through
// CameraMultiFocusCommand::Next.
struct CameraFocusTargetValue {
    void Authored(Fields& field) {
        field("_placeType", placeType, APlace);
        field("_unlockBeacon", unlockBeacon, APad);
        field.Need(IsValid(), "either a place or a pad is wanted here");
        field("_onPingCompleteCommand", onPingCompleteCommand);
    }
    bool HasPlace() const { return placeType != PlaceType::None; }
    bool HasBeacon() const { return unlockBeacon != UnlockBeacon::None; }
    // On two bools, != means exactly one of them. A place alone or a pad alone is valid; both
    // together are refused, unlike in CameraFocusCommand, where the pad would win.
    bool IsValid() const { return HasPlace() != HasBeacon(); }

    PlaceType placeType = PlaceType::None;
    UnlockBeacon unlockBeacon = UnlockBeacon::None;
    NextCommand onPingCompleteCommand;
};

// A tour of several places. If one of them can't be shown, none is.
struct CameraMultiFocusCommand final : InGameCommand {
    static constexpr int MinTargetCount = 2;
    void Authored(Fields& field) override {
        field("_targets", targets);
        // ssize is signed like MinTargetCount, so the two compare without a mix of signed and
        // unsigned.
        field.Need(std::ssize(targets) >= MinTargetCount, "two places or more are wanted here");
        field("_onCompleteCommand", onCompleteCommand);
    }
    std::vector<NextCommand> Next() const override;

    std::vector<CameraFocusTargetValue> targets;
    NextCommand onCompleteCommand;
};

// Content has to give the field of view, whose default of 0 is outside the accepted range. Speed
// and delay may be left out and then stay 0.
struct CameraZoomCommand final : InGameCommand {
    explicit CameraZoomCommand(float fieldOfView = 0, float zoomSpeed = 0, float delay = 0)
        : fieldOfView(fieldOfView), zoomSpeed(zoomSpeed), delay(delay) {}
    void Authored(Fields& field) override {
        field("_fieldOfView", fieldOfView, Required, MoreThan(0, 179));
        field("_zoomSpeed", zoomSpeed, From(0));
        field("_delay", delay, AMoment);
    }

    float fieldOfView;  // degrees
    float zoomSpeed;
    float delay;  // s
};

// The numbers are written out, so moving a name within the list does not change its value.
NAMED_ENUM(FollowTargetType, FirstCustomer = 0, TrainingCenterFirstDummyCustomer = 1, SpecialCustomer = 2,
           ForceSpawnedCustomer = 3);

// Waits for a customer of the chosen kind and follows him for a while. The zoom members matter
// only together with useZoom, and the two commands frame the ride: one for its start, one for its
// end.
struct FollowCustomerCommand final : InGameCommand {
    void Authored(Fields& field) override {
        field("_followTargetType", followTargetType);
        field("_followDelaySec", followDelaySec, AMoment);
        field("_maxAcquireWaitSec", maxAcquireWaitSec, AMoment);
        field("_followDurationSec", followDurationSec, AMoment);
        field("_useZoom", useZoom);
        field("_fieldOfView", fieldOfView, From(0, 179));
        // 0 degrees is accepted by the range above because it is the default for a ride without
        // zoom. Only the pair is refused: useZoom with 0 fails, useZoom with 40 passes, and no
        // zoom with 0 passes.
        field.Need(!useZoom || fieldOfView > 0, "a zoom needs one");
        field("_zoomSpeed", zoomSpeed);
        field("_zoomDelay", zoomDelay);
        field("_onEnterCommand", onEnterCommand);
        field("_onExitCommand", onExitCommand);
    }
    std::vector<NextCommand> Next() const override { return {onEnterCommand, onExitCommand}; }

    FollowTargetType followTargetType = FollowTargetType::FirstCustomer;
    float followDelaySec = 1.6f;
    float maxAcquireWaitSec = 5;  // until there is such a customer
    float followDurationSec = ConstantValue::CUSTOMER_FOLLOW_DURATION;
    bool useZoom = false;
    float fieldOfView = 0;  // degrees
    float zoomSpeed = 0;
    float zoomDelay = 0;  // s
    NextCommand onEnterCommand;
    NextCommand onExitCommand;
};

// Follows the ore cart of a mine.
struct FollowContainerCommand final : InGameCommand {
    void Authored(Fields& field) override {
        field("_mineType", mineType);
        // NeedChoice speaks of the field that was read last, so it must stay directly behind
        // _mineType.
        NeedChoice(field, mineType);
        field("_followDelaySec", followDelaySec, AMoment);
        field("_followDurationSec", followDurationSec, AMoment);
        field("_onEnterCommand", onEnterCommand);
        field("_onExitCommand", onExitCommand);
    }
    std::vector<NextCommand> Next() const override { return {onEnterCommand, onExitCommand}; }

    MineType mineType = MineType::Bronze;
    float followDelaySec = 0.6f;
    float followDurationSec = 2.5f;
    NextCommand onEnterCommand;
    NextCommand onExitCommand;
};

// Keeps the camera on the cart of the mine in which the miner is, until ReleaseCameraFocusCommand. After the focus time
// it no longer rides along, but stays.
struct SetCameraFocusOreContainerCommand final : InGameCommand {
    explicit SetCameraFocusOreContainerCommand(MineType mineType = MineType::Bronze, bool useFocusTime = false,
                                               float focusTime = 1)
        : mineType(mineType), useFocusTime(useFocusTime), focusTime(focusTime) {}
    void Authored(Fields& field) override {
        field("_mineType", mineType);
        NeedChoice(field, mineType);
        // The flag and the time are read independently. focusTime is 1 even where no limit is
        // wanted, so the number means nothing until useFocusTime has been looked at.
        field("_useFocusTime", useFocusTime);
        field("_focusTime", focusTime, AMoment);
    }

    MineType mineType;
    bool useFocusTime;
    float focusTime;  // s
};

// Names no mine, so whoever requests it need not know which cart is being watched.
struct ReleaseCameraFocusCommand final : InGameCommand {};
