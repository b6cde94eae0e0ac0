/*
 * Defines what can be reported from the mines, in a form that serves both as the event sent and as
 * the pattern that waits for it. Authored reads a pattern's fields, and Matches, called on the
 * pattern, compares it with a sent event of the same type. IsPossible takes the player's context
 * instead of an event. Which fields Matches compares differs from type to type, so a field that is
 * read isn't necessarily one that counts.
 */
#pragma once
#include "contract/InGameEvent.h"
#include "data/names/MineToolType.h"
#include "data/names/MineType.h"

NAMED_ENUM(MineEventType, EnterMine = 0, ExitFromMine = 1, AttackToRock = 2, InsertOreToContainer = 3, BreakRock = 4,
           CompleteOreContainerCreate = 5, CompleteOreContainerTransfer = 6, TransferOreContainer = 7, TryEnterMine = 8,
           TryExitFromMine = 9, GetSpecialOre = 10);

struct MineEvent final : InGameEventOf<MineEvent> {
    // Only coming and going name a mine. All others, in whatever mine, count as Bronze, and patterns are written so.
    explicit MineEvent(MineEventType type = {}, int amount = 0) : type(type), amount(amount) {}
    // For EnterMine and the like, where the mine matters. The constructor above leaves mineType at
    // its initial Bronze.
    MineEvent(MineEventType type, MineType mineType, int amount) : type(type), mineType(mineType), amount(amount) {}
    void Authored(Fields& field) override {
        field("_type", type);
        field("_mineType", mineType);
        field("_amount", amount);
    }
    // The amount is left out: a pattern for BreakRock with amount 5 matches a sent BreakRock with
    // amount 1.
    bool Matches(const MineEvent& sent) const { return type == sent.type && mineType == sent.mineType; }
    bool IsPossible(const InGameConditionContext& player) const override;

    MineEventType type;
    MineType mineType = MineType::Bronze;
    int amount;
};

// The miner has got a new tool.
struct MineToolEvent final : InGameEventOf<MineToolEvent> {
    explicit MineToolEvent(MineToolType mineToolType = MineToolType::None) : mineToolType(mineToolType) {}
    void Authored(Fields& field) override { field("_mineToolType", mineToolType); }
    bool Matches(const MineToolEvent& sent) const { return mineToolType == sent.mineToolType; }
    bool IsPossible(const InGameConditionContext& player) const override;

    MineToolType mineToolType;
};

NAMED_ENUM(DynamiteBoxEventType, Unlocked = 0);

struct DynamiteBoxEvent final : KindOfEvent<DynamiteBoxEvent, DynamiteBoxEventType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

// So many rocks are left in a room.
struct MineRoomRemainRockEvent final : InGameEventOf<MineRoomRemainRockEvent> {
    explicit MineRoomRemainRockEvent(MineType mineType = MineType::Bronze, int roomNum = 0, int remainCount = 0)
        : mineType(mineType), roomNum(roomNum), remainCount(remainCount) {}
    void Authored(Fields& field) override {
        field("_mineType", mineType);
        field("_roomNum", roomNum);
        field("_remainCount", remainCount);
    }
    // The count must be equal. If a room goes from 6 rocks to 4 with no event for 5 in between, a
    // pattern for 5 isn't met; MineRoomRemainRockRatioEvent is the one that allows for such jumps.
    bool Matches(const MineRoomRemainRockEvent& sent) const {
        return mineType == sent.mineType && roomNum == sent.roomNum && remainCount == sent.remainCount;
    }
    bool IsPossible(const InGameConditionContext& player) const override;
    // Turns room 1 into index 0. The default roomNum of 0 would give -1, so a room must be set
    // before this is used as an index.
    int RoomIndex() const { return roomNum - 1; }

    MineType mineType;
    int roomNum;  // from 1
    int remainCount;
};

// The same as a share. A pattern matches from its `remainPercent` downwards.
struct MineRoomRemainRockRatioEvent final : InGameEventOf<MineRoomRemainRockRatioEvent> {
    MineRoomRemainRockRatioEvent() = default;
    // Builds the event to send, and leaves remainPercent at 0 because that belongs to a pattern.
    // With 3 of 12 rocks left currentPercent is 25; the cast to float keeps fractions, so 1 of 3
    // gives about 33.3. A total below 1 gives 0 and avoids the division, so such a room counts as
    // cleared.
    MineRoomRemainRockRatioEvent(MineType mineType, int roomNum, int remainCount, int totalCount)
        : mineType(mineType),
          roomNum(roomNum),
          currentPercent(totalCount < 1 ? 0 : static_cast<float>(remainCount) * 100 / static_cast<float>(totalCount)) {}
    void Authored(Fields& field) override {
        field("_mineType", mineType);
        field("_roomNum", roomNum);
        field("_remainPercent", remainPercent, From(0, 100));
        field("_currentPercent", currentPercent);
    }
    // Not symmetric: this object is the pattern and gives remainPercent, while sent gives
    // currentPercent. A pattern of 30 doesn't match 33.3 but matches 25, and also 10 later on, so
    // one pattern can match several events in a row.
    bool Matches(const MineRoomRemainRockRatioEvent& sent) const {
        return mineType == sent.mineType && roomNum == sent.roomNum &&
               sent.currentPercent <= static_cast<float>(remainPercent);
    }
    bool IsPossible(const InGameConditionContext& player) const override;
    int RoomIndex() const { return roomNum - 1; }

    MineType mineType = MineType::Bronze;
    int roomNum = 0;           // from 1
    int remainPercent = 0;     // of a pattern
    float currentPercent = 0;  // of an event
};
