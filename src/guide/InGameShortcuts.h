#pragma once
#include "data/names/GuideQuestPlaceGroup.h"
#include "data/names/MineToolType.h"
#include "data/names/PlaceType.h"
#include "data/names/ProductType.h"
#include "data/names/UnlockBeacon.h"
#include "engine/Fields.h"

class InGameConditionContext;
class InGameOrder;
class Scene;

// A short way to what a quest asks for: it opens a menu, or shows where something is. Content can name the shortcuts of
// a quest; for others, GuideQuestShortcutResolver finds them.
class InGameShortcut : public Authorable {
public:
    struct Guide {
        InGameOrder& order;
        const InGameConditionContext& player;
        bool shortcutDirect;  // out of a mine, cut to the town instead of pointing at the way out
    };
    virtual void Execute(const Guide& guide) const = 0;
};

using InGameShortcuts = std::vector<std::shared_ptr<const InGameShortcut>>;

// One after the other. One that fails goes to the log, and does not keep the player from the rest.
void ExecuteAll(const Scene& scene, const InGameShortcuts& shortcuts, const InGameShortcut::Guide& guide);

struct OpenPlayerUpgradeShortcut final : InGameShortcut {
    void Execute(const Guide& guide) const override;
};

struct OpenWorkerUpgradeShortcut final : InGameShortcut {
    void Execute(const Guide& guide) const override;
};

struct OpenWeaponUpgradeShortcut final : InGameShortcut {
    void Execute(const Guide& guide) const override;
};

struct OpenMineToolUpgradeShortcut final : InGameShortcut {
    explicit OpenMineToolUpgradeShortcut(MineToolType toolType = MineToolType::None) : toolType(toolType) {}
    void Authored(Fields& field) override { field("_toolType", toolType); }
    void Execute(const Guide& guide) const override;

    MineToolType toolType;
};

struct FocusPlaceShortcut final : InGameShortcut {
    explicit FocusPlaceShortcut(PlaceType placeType = PlaceType::None) : placeType(placeType) {}
    void Authored(Fields& field) override { field("_placeType", placeType); }
    void Execute(const Guide& guide) const override;

    PlaceType placeType;
};

struct FocusUnlockBeaconShortcut final : InGameShortcut {
    void Authored(Fields& field) override { field("_unlockBeacon", unlockBeacon); }
    void Execute(const Guide& guide) const override;

    UnlockBeacon unlockBeacon = UnlockBeacon::None;
};

// The first place of a group that is not as far yet.
struct FocusPlaceGroupShortcut final : InGameShortcut {
    explicit FocusPlaceGroupShortcut(GuideQuestPlaceGroup group = GuideQuestPlaceGroup::None, int state = 1)
        : group(group), state(state) {}
    void Authored(Fields& field) override {
        field("_group", group);
        field("_state", state);
    }
    void Execute(const Guide& guide) const override;

    GuideQuestPlaceGroup group;
    int state;
};

struct FocusRepairableTrainingDummyShortcut final : InGameShortcut {
    void Execute(const Guide& guide) const override;
};

struct FocusSpecialCustomerShortcut final : InGameShortcut {
    void Execute(const Guide& guide) const override;
};

struct FocusMineMiningTargetShortcut final : InGameShortcut {
    void Execute(const Guide& guide) const override;
};

struct FocusNearestActiveGoldBeaconShortcut final : InGameShortcut {
    void Execute(const Guide& guide) const override;
};

// One with room on it, if there is any.
struct FocusDisplayStandShortcut final : InGameShortcut {
    explicit FocusDisplayStandShortcut(ProductType productType = ProductType::Sword) : productType(productType) {}
    void Authored(Fields& field) override { field("_productType", productType); }
    void Execute(const Guide& guide) const override;

    ProductType productType;
};
