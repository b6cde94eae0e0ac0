#pragma once
#include "contract/InGameEvent.h"

NAMED_ENUM(MasterEventType, MoveStart = 0, BackpackFull = 1, MineOrePickUp = 2, DisplayStandGiveComplete = 3,
           CraftMaterialStandGiveComplete = 4, CraftOutputStandGiveComplete = 5);

// What the miner does.
struct MasterEvent final : KindOfEvent<MasterEvent, MasterEventType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

NAMED_ENUM(PlayerEventType, LevelUp = 0);

// A pattern matches only the rise to exactly its level.
struct PlayerEvent final : InGameEventOf<PlayerEvent> {
    explicit PlayerEvent(PlayerEventType type = {}, int level = 0) : type(type), level(level) {}
    void Authored(Fields& field) override {
        field("_type", type);
        field("_level", level);
    }
    bool Matches(const PlayerEvent& sent) const { return type == sent.type && level == sent.level; }
    bool IsPossible(const InGameConditionContext& player) const override;

    PlayerEventType type;
    int level;
};

NAMED_ENUM(GetItemEventType, Mineral = 0);

struct GetItemEvent final : KindOfEvent<GetItemEvent, GetItemEventType> {
    using KindOfEvent::KindOfEvent;
};

// What he carries kept him from working, serving, or entering a mine.
struct InteractionBlocked final : PlainEvent<InteractionBlocked> {};

// He stands at a full display stand and can't get rid of his goods.
struct CanNotDisplayProduct final : PlainEvent<CanNotDisplayProduct> {};
