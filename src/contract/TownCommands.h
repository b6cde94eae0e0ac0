#pragma once
#include "contract/InGameCommand.h"
#include "data/names/PlaceType.h"
#include "data/names/ProductType.h"

// Is about the place where one kind of weapon is made.
struct ForgeCommand : InGameCommand {
    explicit ForgeCommand(ProductType productType = ProductType::Sword) : productType(productType) {}
    void Authored(Fields& field) override { field("_productType", productType); }

    ProductType productType;
};

struct BuildCraftStandCommand final : ForgeCommand {
    using ForgeCommand::ForgeCommand;
};

struct HireCraftWorkerCommand final : ForgeCommand {
    using ForgeCommand::ForgeCommand;
};

struct BuildDisplayStandCommand final : InGameCommand {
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

struct UnlockTrainingCenterCommand final : InGameCommand {
    explicit UnlockTrainingCenterCommand(int TargetState = 0) : TargetState(TargetState) {}
    void Authored(Fields& field) override { field("TargetState", TargetState); }

    int TargetState;
};

struct UpgradeTrainingCenterCommand final : InGameCommand {
    explicit UpgradeTrainingCenterCommand(int order = 0) : order(order) {}
    void Authored(Fields& field) override { field("_order", order); }

    int order;  // the state that it gets
};

struct BuildTrainingDummyCommand final : InGameCommand {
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

// Hires one of several who do the same work.
struct HireCommand : InGameCommand {
    explicit HireCommand(int order = 0) : order(order) {}
    void Authored(Fields& field) override { field("_order", order); }

    int order;  // from 1
};

struct HireLoadWorkerCommand final : HireCommand {
    using HireCommand::HireCommand;
};

struct HireDisplayWorkerCommand final : HireCommand {
    using HireCommand::HireCommand;
};

struct HireRepairerWorkerCommand final : HireCommand {
    using HireCommand::HireCommand;
};

struct HireCashierWorerCommand final : InGameCommand {};

// Improves a worker or a facility for nothing.
struct GiveUpgradeCommand : InGameCommand {
    explicit GiveUpgradeCommand(PlaceType placeType = PlaceType::None) : placeType(placeType) {}
    void Authored(Fields& field) override { field("_placeType", placeType); }

    PlaceType placeType;
};

struct UpgradeWorkerCommand final : GiveUpgradeCommand {
    using GiveUpgradeCommand::GiveUpgradeCommand;
};

struct UpgradeFacilityCommand final : GiveUpgradeCommand {
    using GiveUpgradeCommand::GiveUpgradeCommand;
};
