/*
 * Describes orders about mines, ore, tools and the player's buffs as small data objects. Authored
 * ties each argument to its field name and checks it, so a check on a member has to come after the
 * line that reads it. Commands about something that stands somewhere derive from PlaceCommand and
 * express their arguments as a Place() and a State(). The others derive from InGameCommand and
 * carry their arguments alone.
 */
#pragma once
#include "contract/PlaceCommand.h"
#include "data/names/BuffType.h"
#include "data/names/MineOf.h"
#include "data/names/MineToolType.h"

// Names a mine by its ore: Bronze, Silver or Gold.
struct MineCommand : PlaceCommand {
    explicit MineCommand(OreType oreType = OreType::None) : oreType(oreType) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        // MineOf works on the value that the line above has just read, so the two can't change
        // places. An ore for which it gives None is refused.
        field.Need(MineOf(oreType) != MineType::None, "Bronze, Silver or Gold is wanted here");
    }

    OreType oreType;
};

struct MineRoomCommand : MineCommand {
    explicit MineRoomCommand(OreType oreType = OreType::None, int room = 0) : MineCommand(oreType), room(room) {}
    // Reads the ore first, then the room, and asks NeedPlace last. NeedPlace calls the virtual
    // Place() of the final command, which may depend on both values, so a field added here that
    // helps to choose the place belongs before that call.
    void Authored(Fields& field) override {
        MineCommand::Authored(field);
        field("_room", room);
        NeedPlace(field);
    }

    int room;  // from 1
};

// Takes Authored from MineCommand as it is, so the ore is checked through MineOf and NeedPlace
// isn't asked.
struct UnlockMineCommand final : MineCommand {
    using MineCommand::MineCommand;
    PlaceType Place() const override;
};

// Room 2 is the default here, whereas MineRoomCommand starts from 0, which is no room because
// rooms count from 1.
struct UnlockMineRoomCommand final : MineRoomCommand {
    explicit UnlockMineRoomCommand(OreType oreType = OreType::None, int room = 2) : MineRoomCommand(oreType, room) {}
    PlaceType Place() const override;
};

struct UnlockMineExitCommand final : MineRoomCommand {
    explicit UnlockMineExitCommand(OreType oreType = OreType::None, int room = 2) : MineRoomCommand(oreType, room) {}
    PlaceType Place() const override;
    // Replaces the ApplyTo of PlaceCommand, because the exit's place and state don't cover the
    // dynamite.
    bool ApplyTo(UserCacheService& user, const DesignData& design) const override;  // a box of dynamite comes with it
};

struct ActivateImmortalRockCommand final : MineCommand {
    using MineCommand::MineCommand;
    PlaceType Place() const override;
};

// The inherited constructor keeps the defaults of MineRoomCommand, None and 0, so both the ore and
// the room have to be given.
struct BuildOreContainerCommand final : MineRoomCommand {
    using MineRoomCommand::MineRoomCommand;
    PlaceType Place() const override;
};

// Sends a MineEvent if the mine has a cart already.
struct CheckOreContainerCreateCommand final : InGameCommand {
    // Names the mine itself and not its ore, unlike MineCommand, so no MineOf is needed.
    explicit CheckOreContainerCreateCommand(MineType mineType = MineType::Bronze) : mineType(mineType) {}
    void Authored(Fields& field) override {
        field("_mineType", mineType);
        NeedChoice(field, mineType);
    }

    MineType mineType;
};

struct UpgradeOreContainerCommand final : MineRoomCommand {
    using MineRoomCommand::MineRoomCommand;
    PlaceType Place() const override;
    // One more than the 1 that PlaceCommand gives, which sets an improved container apart from one
    // that is only built.
    int State() const override { return 2; }
};

struct BuildDynamiteBoxCommand final : MineRoomCommand {
    using MineRoomCommand::MineRoomCommand;
    PlaceType Place() const override;
};

struct RefillDynamiteStockCommand final : InGameCommand {};

// Is about the stand in the town for an ore.
struct OreStandCommand : InGameCommand {
    explicit OreStandCommand(OreType oreType = OreType::None) : oreType(oreType) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        NeedChoice(field, oreType);
    }

    OreType oreType;
};

// Ore that comes there without having been mined, one by one.
struct EnqueueMineOreCommand final : OreStandCommand {
    explicit EnqueueMineOreCommand(OreType oreType = OreType::None, int count = 0, float transferDuration = 0)
        : OreStandCommand(oreType), count(count), transferDuration(transferDuration) {}
    void Authored(Fields& field) override {
        OreStandCommand::Authored(field);
        // The default of 0 lies below the lower bound of 1, so a command that doesn't state its
        // count is refused.
        field("_count", count, Required, From(1));
        field("_transferDuration", transferDuration, AWhile);
    }

    int count;
    float transferDuration;  // s
};

// Adds no count: the ore, checked by OreStandCommand, is all that it names.
struct ClearMineOreCommand final : OreStandCommand {
    using OreStandCommand::OreStandCommand;
};

// Is about a tool, and the place in the town where it is shown for sale.
struct MineToolCommand : PlaceCommand {
    explicit MineToolCommand(MineToolType mineToolType = MineToolType::None) : mineToolType(mineToolType) {}
    // Place() is shared by the commands derived from this one, so they speak of the same place for
    // the same tool and differ in the state they ask for.
    void Authored(Fields& field) override {
        field("_mineToolType", mineToolType);
        NeedPlace(field);
    }
    PlaceType Place() const override;

    MineToolType mineToolType;
};

// Gives it to the miner, who also takes it into his hand if he has none there.
struct UnlockMineToolCommand final : MineToolCommand {
    using MineToolCommand::MineToolCommand;
    // BuildMineToolMockupCommand leaves the same place at 1, so 2 tells a tool that is owned from
    // one that is only shown.
    int State() const override { return 2; }
    bool ApplyTo(UserCacheService& user, const DesignData& design) const override;
};

// Sends a MineToolEvent if the miner has the tool already.
struct CheckMineToolCommand final : InGameCommand {
    explicit CheckMineToolCommand(MineToolType mineToolType = MineToolType::None) : mineToolType(mineToolType) {}
    void Authored(Fields& field) override {
        field("_mineToolType", mineToolType);
        NeedChoice(field, mineToolType);
    }

    MineToolType mineToolType;
};

// Keeps State() at 1 and the ApplyTo of PlaceCommand, so the miner isn't given the tool as he is
// by UnlockMineToolCommand.
struct BuildMineToolMockupCommand final : MineToolCommand {
    using MineToolCommand::MineToolCommand;
};

// The duration comes before the tool in the constructor. The tool isn't put through NeedChoice
// here, as it is in CheckMineToolCommand.
struct ShowMineToolTemporarilyCommand final : InGameCommand {
    explicit ShowMineToolTemporarilyCommand(float durationSeconds = 3, MineToolType mineToolType = MineToolType::None)
        : durationSeconds(durationSeconds), mineToolType(mineToolType) {}
    void Authored(Fields& field) override {
        field("_durationSeconds", durationSeconds, MoreThan(0, 10));
        field("_mineToolType", mineToolType);
    }

    float durationSeconds;
    MineToolType mineToolType;
};

struct MovePlayerToSwordMakingZoneCommand final : InGameCommand {};

struct ActivatePlayerBuffCommand final : InGameCommand {
    explicit ActivatePlayerBuffCommand(BuffType type = BuffType::RepairSpeed, float value = 0)
        : type(type), value(value) {}
    void Authored(Fields& field) override {
        field("_type", type);
        // The value must be more than 0, so the default of 0 doesn't pass and has to be replaced.
        field("_value", value, Required, MoreThan(0));
    }

    BuffType type;
    float value;
};

// Names the buff by its type alone, without the value that it was activated with.
struct DeactivatePlayerBuffCommand final : InGameCommand {
    explicit DeactivatePlayerBuffCommand(BuffType type = BuffType::RepairSpeed) : type(type) {}
    void Authored(Fields& field) override { field("_type", type); }

    BuffType type;
};
