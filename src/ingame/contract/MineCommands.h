/*
 * Declares commands for mines, tools and player buffs as plain data; carrying them out is not done
 * here. Each one with parameters can be built in code through its constructor, or made with no
 * arguments and have its members passed by reference, under fixed names, to the Fields object in
 * Authored. A new parameter therefore needs a member, a constructor default and a line in
 * Authored.
 */
#pragma once
#include "data/BuffType.h"
#include "data/MineToolType.h"
#include "data/MineType.h"
#include "data/OreType.h"
#include "ingame/contract/InGameCommand.h"

// Most of these name a mine by its ore: Bronze, Silver or Gold.
struct UnlockMineCommand final : InGameCommand {
    explicit UnlockMineCommand(OreType oreType = OreType::None) : oreType(oreType) {}
    // The string is independent of the member's name: renaming the member leaves authored data
    // alone, but changing the string changes the name it goes by.
    void Authored(Fields& field) override { field("_oreType", oreType); }

    // Has no initializer of its own, so any further constructor must set it too.
    OreType oreType;
};

struct UnlockMineRoomCommand final : InGameCommand {
    // Room 2 is the default here and for the exit; the commands for containers and dynamite boxes
    // default to 0, so a room left out does not mean the same everywhere.
    explicit UnlockMineRoomCommand(OreType oreType = OreType::None, int room = 2) : oreType(oreType), room(room) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        field("_room", room);
    }

    OreType oreType;
    int room;
};

struct UnlockMineExitCommand final : InGameCommand {
    explicit UnlockMineExitCommand(OreType oreType = OreType::None, int room = 2) : oreType(oreType), room(room) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        field("_room", room);
    }

    OreType oreType;
    int room;
};

struct ActivateImmortalRockCommand final : InGameCommand {
    explicit ActivateImmortalRockCommand(OreType oreType = OreType::None) : oreType(oreType) {}
    void Authored(Fields& field) override { field("_oreType", oreType); }

    OreType oreType;
};

struct BuildOreContainerCommand final : InGameCommand {
    explicit BuildOreContainerCommand(OreType oreType = OreType::None, int room = 0) : oreType(oreType), room(room) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        field("_room", room);
    }

    OreType oreType;
    int room;
};

// Sends a MineEvent if the mine has a cart already.
struct CheckOreContainerCreateCommand final : InGameCommand {
    // Takes a MineType where its neighbours take an ore, and starts from Bronze instead of None,
    // so left unset it still names a mine.
    explicit CheckOreContainerCreateCommand(MineType mineType = MineType::Bronze) : mineType(mineType) {}
    void Authored(Fields& field) override { field("_mineType", mineType); }

    MineType mineType;
};

struct UpgradeOreContainerCommand final : InGameCommand {
    explicit UpgradeOreContainerCommand(OreType oreType = OreType::None, int room = 0) : oreType(oreType), room(room) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        field("_room", room);
    }

    OreType oreType;
    int room;
};

// Has the same fields as the container commands; only its type sets it apart.
struct BuildDynamiteBoxCommand final : InGameCommand {
    explicit BuildDynamiteBoxCommand(OreType oreType = OreType::None, int room = 0) : oreType(oreType), room(room) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        field("_room", room);
    }

    OreType oreType;
    int room;
};

// Has no parameters, so it leaves Authored as inherited.
struct RefillDynamiteStockCommand final : InGameCommand {};

// Ore that comes to the town stand without having been mined, one by one.
struct EnqueueMineOreCommand final : InGameCommand {
    // Left at its defaults it names no ore and a count of 0, so a useful one sets at least the ore
    // and the count.
    explicit EnqueueMineOreCommand(OreType oreType = OreType::None, int count = 0, float transferDuration = 0)
        : oreType(oreType), count(count), transferDuration(transferDuration) {}
    void Authored(Fields& field) override {
        field("_oreType", oreType);
        field("_count", count);
        field("_transferDuration", transferDuration);
    }

    OreType oreType;
    int count;
    float transferDuration;  // s
};

struct ClearMineOreCommand final : InGameCommand {
    explicit ClearMineOreCommand(OreType oreType = OreType::None) : oreType(oreType) {}
    void Authored(Fields& field) override { field("_oreType", oreType); }

    OreType oreType;
};

struct UnlockMineToolCommand final : InGameCommand {
    explicit UnlockMineToolCommand(MineToolType mineToolType = MineToolType::None) : mineToolType(mineToolType) {}
    void Authored(Fields& field) override { field("_mineToolType", mineToolType); }

    MineToolType mineToolType;
};

// Sends a MineToolEvent if the miner has the tool already.
struct CheckMineToolCommand final : InGameCommand {
    explicit CheckMineToolCommand(MineToolType mineToolType = MineToolType::None) : mineToolType(mineToolType) {}
    void Authored(Fields& field) override { field("_mineToolType", mineToolType); }

    MineToolType mineToolType;
};

struct ShowMineToolTemporarilyCommand final : InGameCommand {
    // The duration comes first, unlike the other commands, which start with the type: passing just
    // 5 means five seconds with the tool left at None.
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
    // The type defaults to a real buff, RepairSpeed, not to an empty value, so forgetting it still
    // picks one.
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
    // Names the buff by type alone, without its value. The default matches that of
    // ActivatePlayerBuffCommand, so a pair left unset speaks of the same buff.
    explicit DeactivatePlayerBuffCommand(BuffType type = BuffType::RepairSpeed) : type(type) {}
    void Authored(Fields& field) override { field("_type", type); }

    BuffType type;
};
