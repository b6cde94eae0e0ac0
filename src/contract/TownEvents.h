/*
 * Defines what can be reported from the town: ore running out, weapons made or taken, dummies
 * repaired, places activated. As with the mine events, one type serves as both the sent event and
 * the pattern. Events that need nothing but a kind use KindOfEvent, while those about a weapon
 * share ProductStandEvent, which adds the product and compares both.
 */
#pragma once
#include "contract/InGameEvent.h"
#include "data/names/PlaceType.h"
#include "data/names/ProductType.h"

NAMED_ENUM(OreStandEventType, BeEmpty = 0);

// Adds no field for the ore, so a pattern can't ask which stand ran empty.
struct OreStandEvent final : KindOfEvent<OreStandEvent, OreStandEventType> {
    using KindOfEvent::KindOfEvent;
};

// An event at a stand that has to do with one kind of weapon.
template <class Self, class Kind> class ProductStandEvent : public InGameEventOf<Self> {
public:
    // The empty braces give the kind whose value is 0, such as MaterialTaken for CraftStand.
    explicit ProductStandEvent(Kind type = {}, ProductType productType = ProductType::Sword)
        : type(type), productType(productType) {}
    void Authored(Fields& field) override {
        field("_type", type);
        field("_productType", productType);
    }
    // Both must agree: MakingEnd for a Sword isn't met by MakingEnd for another product. Self is
    // the final event type, so a pattern is compared with its own type only.
    bool Matches(const Self& sent) const { return type == sent.type && productType == sent.productType; }

    Kind type;
    ProductType productType;
};

NAMED_ENUM(CraftStandEventType, MaterialTaken = 0, MakingStart = 1, MakingEnd = 2, OutputBeEmpty = 3, OutputTaken = 4);

// Something happened at a forge.
struct CraftStand final : ProductStandEvent<CraftStand, CraftStandEventType> {
    using ProductStandEvent::ProductStandEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

// CraftStandEventType has an OutputTaken too. The separate types keep goods taken from a shelf
// apart from goods taken at a forge.
NAMED_ENUM(DisplayStandEventType, OutputTaken = 0);

struct DisplayStandEvent final : ProductStandEvent<DisplayStandEvent, DisplayStandEventType> {
    using ProductStandEvent::ProductStandEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

NAMED_ENUM(FacilityEventType, ArriveOnDisplayStand = 0, ArriveOnTrainingDummy = 1);

// The miner has come to something that he can improve.
struct FacilityEvent final : KindOfEvent<FacilityEvent, FacilityEventType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

NAMED_ENUM(WorkbenchEventType, ArriveOnWorkbench = 0);

struct WorkbenchEvent final : KindOfEvent<WorkbenchEvent, WorkbenchEventType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

// The numbers don't follow the course of a repair: RepairStarted is 2 but comes before
// RepairCompleted, so they mustn't be compared to see how far it has got.
NAMED_ENUM(TrainingDummyEventType, RepairRequired = 0, RepairCompleted = 1, RepairStarted = 2);

struct TrainingDummyEvent final : KindOfEvent<TrainingDummyEvent, TrainingDummyEventType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

// Holds the place but not its state, so a pattern can't ask for a certain state.
struct PlaceActivateEvent final : InGameEventOf<PlaceActivateEvent> {
    explicit PlaceActivateEvent(PlaceType placeType = PlaceType::None) : placeType(placeType) {}
    void Authored(Fields& field) override { field("_placeType", placeType); }
    bool Matches(const PlaceActivateEvent& sent) const { return placeType == sent.placeType; }
    bool IsPossible(const InGameConditionContext& player) const override;

    PlaceType placeType;
};

NAMED_ENUM(TownEventType, FullTrainingCenter = 0);

// CheckFullTrainingCenterCommand sends this type, so a change to its kinds concerns that command
// too.
struct TownEvent final : KindOfEvent<TownEvent, TownEventType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};
