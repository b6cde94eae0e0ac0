/*
 * Reads the town's two JSON files into one TownPlan and then checks what the list of fields alone
 * cannot express. The Authored methods tie each JSON key to the member it fills and mark those
 * that are required. Load reads the town first, because the scenery of both files is checked
 * against the kinds found there, and moves the dressing into the plan last. A fault found by these
 * checks goes to the glossary if there is one, and otherwise ends the loading with an exception.
 */
#include "ingame/TownPlan.h"

#include <algorithm>

#include "engine/Glossary.h"

// The game asks for these by name.
static constexpr const char* pointNames[] = {
    "PlayerSpawnPoint",       "CustomerSpawnPoint",     "ShopEntrancePoint",  "OreStandFocusPoint",
    "ShopFocusPoint1",        "ShopFocusPoint2",        "ShopFocusPoint3",    "TrainingFocusPosition",
    "TrainingFocusPosition2", "TrainingFocusPosition3", "TrainingCenterExit", "SpecialCustomerOrderPointForOre"};

// Without one of these things, it can't make the town.
static constexpr PlaceType neededPlaces[] = {
    PlaceType::OreStand_Bronze,  PlaceType::OreStand_Silver,      PlaceType::OreStand_Gold,
    PlaceType::Workbench_Sword,  PlaceType::Facility_CashCounter, PlaceType::Facility_TrainingCenter,
    PlaceType::TrainingDummy_01, PlaceType::TrainingDummy_02,     PlaceType::TrainingDummy_03,
    PlaceType::TrainingDummy_04, PlaceType::TrainingDummy_05,     PlaceType::TrainingDummy_06,
    PlaceType::TrainingDummy_07, PlaceType::TrainingDummy_08};

namespace {

// Gives the list in dressing.json an object to be read into. TownPlan::Authored does not name the
// dressing, so Load has to move it over from here.
struct DressingFile {
    void Authored(Fields& field) { field("dressing", dressing, Required); }
    std::vector<TownPlan::Dressing> dressing;
};

}  // namespace

static const Registered<TownPlan> registeredTownPlan;
static const Registered<DressingFile> registeredDressingFile;

TownPlan TownPlan::Load(Glossary* glossary) {
    TownPlan plan;
    Fields::Load(plan, "content/town/town.json", glossary);
    // With a glossary it returns after a fault, so that one run can gather several of them.
    const auto need = [&](bool isFine, const std::string& fault) {
        if (isFine) return;
        if (!glossary) throw std::runtime_error(fault);
        glossary->fault(fault);
    };
    // A thing whose place is None counts as a match for any needed place. As long as there is a
    // single one, no place is reported missing, since it may be the one that was meant.
    for (const PlaceType place : neededPlaces) {
        // One that can't be read has been told.
        const auto mayBe = [&](PlaceType other) { return other == place || other == PlaceType::None; };
        need(std::ranges::any_of(plan.layout.things, mayBe, &Thing::place),
             "content/town/town.json: TownLayout.things: none has the place " + ToText(place) + ".");
    }
    // Each piece must have exactly three numbers: {4, 7, 90} passes and {4, 7} is a fault. A kind
    // with an empty list of pieces passes, but the kind itself must still be known.
    const auto check = [&](const std::string& file, const Scenery& scenery) {
        for (const auto& [kind, pieces] : scenery) {
            const auto isWhole = [](const auto& piece) { return piece.size() == 3; };
            need(plan.kinds.Contains(kind), file + ": there is no kind " + kind + ".");
            need(std::ranges::all_of(pieces, isWhole), file + ": each " + kind + " needs x, z and a yaw.");
        }
    };
    check("content/town/town.json", plan.scenery);

    DressingFile file;
    Fields::Load(file, "content/town/dressing.json", glossary);
    for (const Dressing& dressing : file.dressing) check("content/town/dressing.json", dressing.scenery);
    plan.dressing = std::move(file.dressing);
    return plan;
}

// The condition and the scenery are read from the same object, so their keys stand side by side in
// the file.
void TownPlan::Dressing::Authored(Fields& field) {
    TerrainRuleStateCondition::Authored(field);
    field("scenery", scenery, Required);
}

void TownPlan::Authored(Fields& field) {
    field("TownLayout", layout, Required);
    field("terrain", terrain, Required);
    field("minerEdge", minerEdge, Required);
    field("customerEdge", customerEdge, Required);
    field("kinds", kinds, Required);
    field("scenery", scenery, Required);
    // Nothing is stored for this key; it is only named.
    field.ReadElsewhere("roads");
}

void TownPlan::Spot::Authored(Fields& field) {
    field("at", at, Required);
    field("yaw", yaw);
}

void TownPlan::Thing::Authored(Fields& field) {
    Spot::Authored(field);
    field("name", name, Required, Once);
    field("place", place, Required, Once);
    field("template", key, Required, AnAsset);
}

void TownPlan::Kind::Authored(Fields& field) {
    field("size", size);
    field("blocks", blocks);
}

void TownPlan::Layout::Authored(Fields& field) {
    field("things", things, Required);
    for (const char* name : pointNames) field(name, points[name], Required);
    // The copy serves as the default when the file leaves out the faster point: with customers at
    // (3, 5), that one is at (3, 5) too. The loop above must have filled CustomerSpawnPoint
    // before.
    Spot nearer = points["CustomerSpawnPoint"];
    field("CustomerFastSpawnPoint", nearer);
    points["CustomerFastSpawnPoint"] = nearer;
    field("TeleportBronze", caves[MineType::Bronze], Required);
    field("TeleportSilver", caves[MineType::Silver], Required);
    field("TeleportGold", caves[MineType::Gold], Required);
    field("ExpansionArea", expansionArea, Required);
    field("SpecialCustomerOrderPoints", specialCustomerOrderPoints);
    field("SequenceUnlockBeacons", sequenceUnlockBeacons);
    field("StandAloneUnlockBeacons", standAloneUnlockBeacons);
    field("FieldRewardOfferAreas", fieldRewardOfferAreas);
}

void TownPlan::ExpansionArea::Authored(Fields& field) {
    // The vector is created with three elements, so these indexes exist before anything is read.
    field("CashCounterPosOnArea0", cashCounterPoints[0], Required);
    field("CashCounterPosOnArea1", cashCounterPoints[1], Required);
    field("CashCounterPosOnArea2", cashCounterPoints[2], Required);
    for (const char* painted : {"Area0", "Area1", "Area2"}) field.ReadElsewhere(painted);
}
