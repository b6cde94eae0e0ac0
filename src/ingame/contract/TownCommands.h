/*
 * Gives each change to the town a small command type that holds only the values telling which
 * thing is meant and how. No change is carried out here: a command is data, and whatever the
 * commands share comes from InGameCommand. Where a command has values, Authored hands each of them
 * to a Fields under its authored name. The constructor's arguments all have defaults, so a command
 * can be made blank first and filled that way afterwards. Commands without values add nothing to
 * the base, so their type alone says what is wanted.
 */
#pragma once
#include "data/MineToolType.h"
#include "data/PlaceType.h"
#include "data/ProductType.h"
#include "ingame/contract/InGameCommand.h"

// The product alone tells which stand is meant, so a command made without arguments already stands
// for a real one, that of Sword.
struct BuildCraftStandCommand final : InGameCommand {
    explicit BuildCraftStandCommand(ProductType productType = ProductType::Sword) : productType(productType) {}
    void Authored(Fields& field) override { field("_productType", productType); }

    ProductType productType;
};

struct BuildDisplayStandCommand final : InGameCommand {
    // The default order 0 lies outside the range noted at the field, so a usable command needs its
    // order from the caller or through Authored.
    explicit BuildDisplayStandCommand(ProductType productType = ProductType::Sword, int order = 0)
        : productType(productType), order(order) {}
    void Authored(Fields& field) override {
        field("_productType", productType);
        field("_order", order);
    }

    ProductType productType;
    int order;  // 1 or 2
};

struct BuildCashCounterCommand final : InGameCommand {};

struct BuildTrashCanCommand final : InGameCommand {};

struct BuildWorkbenchCommand final : InGameCommand {};

struct BuildMineToolMockupCommand final : InGameCommand {
    explicit BuildMineToolMockupCommand(MineToolType mineToolType = MineToolType::None) : mineToolType(mineToolType) {}
    void Authored(Fields& field) override { field("_mineToolType", mineToolType); }

    MineToolType mineToolType;
};

struct UnlockTrainingCenterCommand final : InGameCommand {
    // In the initializer the outer TargetState is the member and the inner one the parameter.
    explicit UnlockTrainingCenterCommand(int TargetState = 0) : TargetState(TargetState) {}
    // Unlike the other authored names this one has no underscore and starts with a capital; data
    // written under it is cut off if only one side is renamed.
    void Authored(Fields& field) override { field("TargetState", TargetState); }

    int TargetState;
};

struct UpgradeTrainingCenterCommand final : InGameCommand {
    explicit UpgradeTrainingCenterCommand(int order = 0) : order(order) {}
    void Authored(Fields& field) override { field("_order", order); }

    int order;  // the state that it gets
};

struct BuildTrainingDummyCommand final : InGameCommand {
    // With only an order given the ratio stays whole: BuildTrainingDummyCommand(3) holds order 3
    // and healthRatio 1.
    explicit BuildTrainingDummyCommand(int order = 0, float healthRatio = 1) : order(order), healthRatio(healthRatio) {}
    void Authored(Fields& field) override {
        field("_order", order);
        field("_healthRatio", healthRatio);
    }

    int order;  // 1 to 8
    float healthRatio;
};

// Sends a TownEvent if nobody else can train.
struct CheckFullTrainingCenterCommand final : InGameCommand {};

struct HireLoadWorkerCommand final : InGameCommand {
    explicit HireLoadWorkerCommand(int order = 0) : order(order) {}
    void Authored(Fields& field) override { field("_order", order); }

    int order;  // 1 to 3
};

struct HireDisplayWorkerCommand final : InGameCommand {
    explicit HireDisplayWorkerCommand(int order = 0) : order(order) {}
    void Authored(Fields& field) override { field("_order", order); }

    int order;  // 1 or 2
};

struct HireCraftWorkerCommand final : InGameCommand {
    explicit HireCraftWorkerCommand(ProductType productType = ProductType::Sword) : productType(productType) {}
    void Authored(Fields& field) override { field("_productType", productType); }

    ProductType productType;
};

struct HireCashierWorerCommand final : InGameCommand {};

struct HireRepairerWorkerCommand final : InGameCommand {
    explicit HireRepairerWorkerCommand(int order = 0) : order(order) {}
    void Authored(Fields& field) override { field("_order", order); }

    int order;  // 1 to 3
};

struct UpgradeWorkerCommand final : InGameCommand {
    // None is the value until a place is given, whereas the commands for products start with a
    // real product.
    explicit UpgradeWorkerCommand(PlaceType placeType = PlaceType::None) : placeType(placeType) {}
    void Authored(Fields& field) override { field("_placeType", placeType); }

    PlaceType placeType;
};

struct UpgradeFacilityCommand final : InGameCommand {
    explicit UpgradeFacilityCommand(PlaceType placeType = PlaceType::None) : placeType(placeType) {}
    void Authored(Fields& field) override { field("_placeType", placeType); }

    PlaceType placeType;
};
