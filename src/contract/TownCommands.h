/*
 * Describes orders that build, staff and improve the town: forges, shelves, the training center,
 * workers and facilities. Most of them turn their arguments into a PlaceType through Place(), and
 * an argument that fits no place gives None, which NeedPlace reports while the fields are read.
 * What is then done with the place is left to PlaceCommand, except where a command has its own
 * ApplyTo. The upgrade commands at the end take a PlaceType directly and raise what is there.
 */
#pragma once
#include "contract/PlaceCommand.h"

// Declared without its entries, which is enough because this header only names the type in
// declarations. Code that uses an entry needs the full definition.
enum class FacilityUpgradeType;

// Is about the place where one kind of weapon is made.
struct ForgeCommand : PlaceCommand {
    explicit ForgeCommand(ProductType productType = ProductType::Sword) : productType(productType) {}
    void Authored(Fields& field) override {
        field("_productType", productType);
        // Calls the Place() of the derived command, so the same line checks the forge for one
        // command and the smith for another.
        NeedPlace(field);
    }

    ProductType productType;
};

struct BuildCraftStandCommand final : ForgeCommand {
    using ForgeCommand::ForgeCommand;
    PlaceType Place() const override { return ForgeOf(productType); }
};

struct HireCraftWorkerCommand final : ForgeCommand {
    using ForgeCommand::ForgeCommand;
    PlaceType Place() const override { return SmithOf(productType); }
};

struct BuildDisplayStandCommand final : PlaceCommand {
    explicit BuildDisplayStandCommand(ProductType productType = ProductType::Sword, int order = 0)
        : productType(productType), order(order) {}
    void Authored(Fields& field) override {
        field("_productType", productType);
        field("_order", order);
        NeedPlace(field);
    }
    PlaceType Place() const override {
        // The order is tested before it is used as an index: 2 reads element 1, while 0 or 3 gives
        // None and never reaches the array.
        return order == 1 || order == 2 ? ShelvesOf(productType)[order - 1] : PlaceType::None;
    }

    ProductType productType;
    int order;  // 1 or 2
};

// There is just one such place, so no field is read and no check is needed. The same holds for the
// trash can and the workbench.
struct BuildCashCounterCommand final : PlaceCommand {
    PlaceType Place() const override { return PlaceType::Facility_CashCounter; }
};

struct BuildTrashCanCommand final : PlaceCommand {
    PlaceType Place() const override { return PlaceType::TrashCan; }
};

struct BuildWorkbenchCommand final : PlaceCommand {
    PlaceType Place() const override { return PlaceType::Workbench; }
};

struct UnlockTrainingCenterCommand final : PlaceCommand {
    explicit UnlockTrainingCenterCommand(int TargetState = 0) : TargetState(TargetState) {}
    // This field name has no leading underscore, unlike the others here, and data must spell it
    // the same way. The default of 0 is out of range, so a state from 1 to 3 has to be given.
    void Authored(Fields& field) override { field("TargetState", TargetState, Required, From(1, 3)); }
    PlaceType Place() const override { return PlaceType::Facility_TrainingCenter; }
    int State() const override { return TargetState; }

    int TargetState;
};

// Names the same place as UnlockTrainingCenterCommand but has its own ApplyTo. PlaceCommand is
// content with a state that is already higher, whereas here the order is meant exactly.
struct UpgradeTrainingCenterCommand final : PlaceCommand {
    explicit UpgradeTrainingCenterCommand(int order = 0) : order(order) {}
    void Authored(Fields& field) override { field("_order", order, Required, From(1, 3)); }
    PlaceType Place() const override { return PlaceType::Facility_TrainingCenter; }
    int State() const override { return order; }
    bool ApplyTo(UserCacheService& user, const DesignData& design) const override;

    int order;  // the state that it gets, even a lower one
};

struct BuildTrainingDummyCommand final : PlaceCommand {
    explicit BuildTrainingDummyCommand(int order = 0, float healthRatio = 1) : order(order), healthRatio(healthRatio) {}
    void Authored(Fields& field) override {
        field("_order", order);
        NeedPlace(field);
        // Read after NeedPlace because it has no part in choosing the place. It is a share, so 1
        // is full health.
        field("_healthRatio", healthRatio, From(0, 1));
    }
    // Order 3 gives the value of TrainingDummy_01 plus 2. This relies on the eight dummies having
    // consecutive values in PlaceType. Orders 0 and 9 give None.
    PlaceType Place() const override { return PlaceNumber(PlaceType::TrainingDummy_01, order, 8); }

    int order;  // 1 to 8
    float healthRatio;
};

// Sends a TownEvent if nobody else can train.
struct CheckFullTrainingCenterCommand final : InGameCommand {};

// Hires one of several who do the same work.
struct HireCommand : PlaceCommand {
    explicit HireCommand(int order = 0) : order(order) {}
    // The derived command decides through Place() how high the order may go, so the limit isn't
    // written here.
    void Authored(Fields& field) override {
        field("_order", order);
        NeedPlace(field);
    }

    int order;  // from 1
};

struct HireLoadWorkerCommand final : HireCommand {
    using HireCommand::HireCommand;
    // The 3 is both the number of these workers and the highest order. One more would need a
    // PlaceType value right after the third, and a 4 here.
    PlaceType Place() const override { return PlaceNumber(PlaceType::Worker_OreSupport_01, order, 3); }
};

struct HireDisplayWorkerCommand final : HireCommand {
    using HireCommand::HireCommand;
    // Two workers at most: order 2 gives the value after Worker_Display_01, and order 3 gives
    // None.
    PlaceType Place() const override { return PlaceNumber(PlaceType::Worker_Display_01, order, 2); }
};

struct HireRepairerWorkerCommand final : HireCommand {
    using HireCommand::HireCommand;
    PlaceType Place() const override { return PlaceNumber(PlaceType::Worker_Repairer_01, order, 3); }
};

// There is a single cashier, so this derives from PlaceCommand directly and takes no order.
struct HireCashierWorerCommand final : PlaceCommand {
    PlaceType Place() const override { return PlaceType::Worker_Cashier; }
};

// Improves a worker or a facility for nothing.
struct GiveUpgradeCommand : InGameCommand {
    // Not a PlaceCommand: it names what to improve but no state to reach.
    explicit GiveUpgradeCommand(PlaceType placeType = PlaceType::None) : placeType(placeType) {}
    void Authored(Fields& field) override { field("_placeType", placeType); }

    PlaceType placeType;
};

struct UpgradeWorkerCommand final : GiveUpgradeCommand {
    using GiveUpgradeCommand::GiveUpgradeCommand;
    // Replaces the Authored of the base without calling it, so that the field is read once, with
    // the stricter demand for a worker.
    void Authored(Fields& field) override { field("_placeType", placeType, Required, AWorker); }
    bool ApplyTo(UserCacheService& user, const DesignData& design) const override;
};

struct UpgradeFacilityCommand final : GiveUpgradeCommand {
    using GiveUpgradeCommand::GiveUpgradeCommand;
    void Authored(Fields& field) override {
        GiveUpgradeCommand::Authored(field);
        // Has to follow the base's Authored, which fills in placeType. A worker or any other place
        // without a facility type is refused.
        field.Need(GetFacilityType(placeType) != FacilityType::None, "a shelf or a dummy is wanted here");
    }
    FacilityUpgradeType UpgradeType() const;
    bool ApplyTo(UserCacheService& user, const DesignData& design) const override;

    // The same for any upgrade of it, also a paid one. False: there is no next level.
    static bool Improve(PlaceType facility, FacilityUpgradeType type, UserCacheService& user, const DesignData& design);
};
