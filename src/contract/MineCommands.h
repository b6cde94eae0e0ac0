#pragma once
#include "contract/InGameCommand.h"
#include "data/names/BuffType.h"
#include "data/names/MineToolType.h"
#include "data/names/MineType.h"
#include "data/names/OreType.h"

// Names a mine by its ore: Bronze, Silver or Gold.
struct MineCommand : InGameCommand {
    explicit MineCommand(OreType oreType = OreType::None) : oreType(oreType) {}
    void Authored(Fields& field) override { field("_oreType", oreType); }

    OreType oreType;
};

struct MineRoomCommand : MineCommand {
    explicit MineRoomCommand(OreType oreType = OreType::None, int room = 0) : MineCommand(oreType), room(room) {}
    void Authored(Fields& field) override {
        MineCommand::Authored(field);
        field("_room", room);
    }

    int room;  // from 1
};

struct UnlockMineCommand final : MineCommand {
    using MineCommand::MineCommand;
};

struct UnlockMineRoomCommand final : MineRoomCommand {
    explicit UnlockMineRoomCommand(OreType oreType = OreType::None, int room = 2) : MineRoomCommand(oreType, room) {}
};

struct UnlockMineExitCommand final : MineRoomCommand {
    explicit UnlockMineExitCommand(OreType oreType = OreType::None, int room = 2) : MineRoomCommand(oreType, room) {}
};

struct ActivateImmortalRockCommand final : MineCommand {
    using MineCommand::MineCommand;
};

struct BuildOreContainerCommand final : MineRoomCommand {
    using MineRoomCommand::MineRoomCommand;
};

// Sends a MineEvent if the mine has a cart already.
struct CheckOreContainerCreateCommand final : InGameCommand {
    explicit CheckOreContainerCreateCommand(MineType mineType = MineType::Bronze) : mineType(mineType) {}
    void Authored(Fields& field) override { field("_mineType", mineType); }

    MineType mineType;
};

struct UpgradeOreContainerCommand final : MineRoomCommand {
    using MineRoomCommand::MineRoomCommand;
};

struct BuildDynamiteBoxCommand final : MineRoomCommand {
    using MineRoomCommand::MineRoomCommand;
};

struct RefillDynamiteStockCommand final : InGameCommand {};

// Ore that comes to the town stand without having been mined, one by one.
struct EnqueueMineOreCommand final : MineCommand {
    explicit EnqueueMineOreCommand(OreType oreType = OreType::None, int count = 0, float transferDuration = 0)
        : MineCommand(oreType), count(count), transferDuration(transferDuration) {}
    void Authored(Fields& field) override {
        MineCommand::Authored(field);
        field("_count", count);
        field("_transferDuration", transferDuration);
    }

    int count;
    float transferDuration;  // s
};

struct ClearMineOreCommand final : MineCommand {
    using MineCommand::MineCommand;
};

struct MineToolCommand : InGameCommand {
    explicit MineToolCommand(MineToolType mineToolType = MineToolType::None) : mineToolType(mineToolType) {}
    void Authored(Fields& field) override { field("_mineToolType", mineToolType); }

    MineToolType mineToolType;
};

struct UnlockMineToolCommand final : MineToolCommand {
    using MineToolCommand::MineToolCommand;
};

// Sends a MineToolEvent if the miner has the tool already.
struct CheckMineToolCommand final : MineToolCommand {
    using MineToolCommand::MineToolCommand;
};

// Shows it for sale.
struct BuildMineToolMockupCommand final : MineToolCommand {
    using MineToolCommand::MineToolCommand;
};

struct ShowMineToolTemporarilyCommand final : InGameCommand {
    explicit ShowMineToolTemporarilyCommand(float durationSeconds = 3, MineToolType mineToolType = MineToolType::None)
        : durationSeconds(durationSeconds), mineToolType(mineToolType) {}
    void Authored(Fields& field) override {
        field("_durationSeconds", durationSeconds);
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
        field("_value", value);
    }

    BuffType type;
    float value;
};

struct DeactivatePlayerBuffCommand final : InGameCommand {
    explicit DeactivatePlayerBuffCommand(BuffType type = BuffType::RepairSpeed) : type(type) {}
    void Authored(Fields& field) override { field("_type", type); }

    BuffType type;
};
