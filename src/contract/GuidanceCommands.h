/*
 * Describes the requests that lead the player on: opening a part of the game, showing a pad, and
 * putting up or removing the arrow at a place or a pad. Places and pads have separate pairs of set
 * and release commands, and each release names its own target. Only ContentsUnlockCommand
 * overrides ApplyTo and so marks the save; the others affect just what is seen.
 */
#pragma once
#include "contract/GameNouns.h"
#include "contract/InGameCommand.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlaygroundType.h"
#include "data/names/UnlockBeacon.h"

struct ContentsUnlockCommand final : InGameCommand {
    explicit ContentsUnlockCommand(ContentsUnlockType type = ContentsUnlockType::None) : type(type) {}
    void Authored(Fields& field) override {
        field("_type", type);
        // Refuses None when content is read. ApplyTo tests for it again, because a command made in
        // code can still have the default type.
        NeedChoice(field, type);
    }
    bool ApplyTo(UserCacheService& user, const DesignData& design) const override;

    ContentsUnlockType type;
};

// Shows a pad.
struct ActivateUnlockBeaconCommand final : InGameCommand {
    explicit ActivateUnlockBeaconCommand(UnlockBeacon beacon = UnlockBeacon::None) : beacon(beacon) {}
    // Required, because the default None names no pad.
    void Authored(Fields& field) override { field("_beacon", beacon, Required, APad); }

    UnlockBeacon beacon;
};

// Points an arrow at a place, while the miner is in one playground or, by default, in any.
struct SetGuideFocusCommand final : InGameCommand {
    explicit SetGuideFocusCommand(PlaceType placeType = PlaceType::None,
                                  PlaygroundType activePlayground = PlaygroundType::None, float offsetY = 0)
        : placeType(placeType), activePlayground(activePlayground), offsetY(offsetY) {}
    void Authored(Fields& field) override {
        field("_placeType", placeType, Required, APlace);
        // Not required: left at None, the arrow is not tied to one playground.
        field("_activePlayground", activePlayground);
        field("_offsetY", offsetY);
    }

    PlaceType placeType;
    PlaygroundType activePlayground;
    float offsetY;  // m
};

// Takes only the place. The playground and the offset belong to the request that set the arrow and
// need not be repeated.
struct ReleaseGuideFocusCommand final : InGameCommand {
    explicit ReleaseGuideFocusCommand(PlaceType placeType = PlaceType::None) : placeType(placeType) {}
    void Authored(Fields& field) override { field("_placeType", placeType, Required, APlace); }

    PlaceType placeType;
};

// The same, at a pad.
struct SetUnlockBeaconGuideFocusCommand final : InGameCommand {
    explicit SetUnlockBeaconGuideFocusCommand(UnlockBeacon beacon = UnlockBeacon::None,
                                              PlaygroundType activePlayground = PlaygroundType::None, float offsetY = 0)
        : beacon(beacon), activePlayground(activePlayground), offsetY(offsetY) {}
    void Authored(Fields& field) override {
        // The target is required, while playground and offset may keep their defaults, as for a
        // place.
        field("_beacon", beacon, Required, APad);
        field("_activePlayground", activePlayground);
        field("_offsetY", offsetY);
    }

    UnlockBeacon beacon;
    PlaygroundType activePlayground;
    float offsetY;  // m
};

// The counterpart for pads; an arrow at a place is released with ReleaseGuideFocusCommand instead.
struct ReleaseUnlockBeaconGuideFocusCommand final : InGameCommand {
    explicit ReleaseUnlockBeaconGuideFocusCommand(UnlockBeacon beacon = UnlockBeacon::None) : beacon(beacon) {}
    void Authored(Fields& field) override { field("_beacon", beacon, Required, APad); }

    UnlockBeacon beacon;
};
