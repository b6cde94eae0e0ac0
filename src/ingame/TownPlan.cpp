#include "ingame/TownPlan.h"

#include <algorithm>

// Those with a place of their own. The rest of the layout only says how other things belong to them.
static constexpr const char* memberNames[] = {"CashCounter",
                                              "OreStandBronze",
                                              "OreStandSilver",
                                              "OreStandGold",
                                              "CraftMakingStandSword",
                                              "CraftMakingStandAxe",
                                              "CraftMakingStandHammer",
                                              "DisplayStandSword1",
                                              "DisplayStandSword2",
                                              "DisplayStandAxe1",
                                              "DisplayStandAxe2",
                                              "DisplayStandHammer1",
                                              "DisplayStandHammer2",
                                              "TrainingCenter",
                                              "TrainingFocusPosition",
                                              "TrainingFocusPosition2",
                                              "TrainingFocusPosition3",
                                              "TrainingDummy1",
                                              "TrainingDummy2",
                                              "TrainingDummy3",
                                              "TrainingDummy4",
                                              "TrainingDummy5",
                                              "TrainingDummy6",
                                              "TrainingDummy7",
                                              "TrainingDummy8",
                                              "TrashCan",
                                              "Workbench",
                                              "MineToolMockupPickaxe",
                                              "MineToolMockupHammer",
                                              "MineToolMockupDrill",
                                              "TeleportBronze",
                                              "TeleportSilver",
                                              "TeleportGold",
                                              "CraftWorkerSword",
                                              "CraftWorkerAxe",
                                              "CraftWorkerHammer",
                                              "CashierWorker",
                                              "DisplayWorker1",
                                              "DisplayWorker2",
                                              "LoadWorker1",
                                              "LoadWorker2",
                                              "LoadWorker3",
                                              "RepairerWorker1",
                                              "RepairerWorker2",
                                              "RepairerWorker3",
                                              "PlayerSpawnPoint",
                                              "CustomerSpawnPoint",
                                              "CustomerFastSpawnPoint",
                                              "ShopEntrancePoint",
                                              "SpecialCustomerOrderPointForOre",
                                              "OreStandFocusPoint",
                                              "ShopFocusPoint1",
                                              "ShopFocusPoint2",
                                              "ShopFocusPoint3",
                                              "TrainingCenterExit"};

namespace {

struct DressingFile {
    void Authored(Fields& field) { field("dressing", dressing, Required); }
    std::vector<TownPlan::Dressing> dressing;
};

}  // namespace

static const Registered<TownPlan> registered;
static const Registered<DressingFile> registeredDressing;

TownPlan TownPlan::Load() {
    TownPlan plan;
    Fields::Load(plan, "content/town/town.json");
    const auto check = [&](const std::string& file, const Scenery& scenery) {
        for (const auto& [kind, pieces] : scenery) {
            const auto isWhole = [](const auto& piece) { return piece.size() == 3; };
            if (!plan.kinds.Contains(kind)) throw std::runtime_error(file + ": there is no kind " + kind + ".");
            if (!std::ranges::all_of(pieces, isWhole))
                throw std::runtime_error(file + ": each " + kind + " needs x, z and a yaw.");
        }
    };
    check("content/town/town.json", plan.scenery);

    DressingFile file;
    Fields::Load(file, "content/town/dressing.json");
    for (const Dressing& dressing : file.dressing) check("content/town/dressing.json", dressing.scenery);
    plan.dressing = std::move(file.dressing);
    return plan;
}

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
    for (const char* forDesigners : {"camera", "pad", "minerSpeed", "after", "roads"})
        field.ReadElsewhere(forDesigners);
}

void TownPlan::Spot::Authored(Fields& field) {
    field("at", at, Required);
    field("yaw", yaw);
    for (const char* inTemplates : {"kind", "productType", "targetPlaygroundType"}) field.ReadElsewhere(inTemplates);
}

void TownPlan::Kind::Authored(Fields& field) {
    field("size", size);
    field("blocks", blocks);
    for (const char* inTemplates :
         {"models", "door", "triggers", "points", "customerLine", "waitAreaWidth", "waitAreaDepth", "waitAreaOffset"})
        field.ReadElsewhere(inTemplates);
}

void TownPlan::Layout::Authored(Fields& field) {
    for (const char* name : memberNames) field(name, members[name], Required);
    field("ExpansionArea", expansionArea, Required);
    field("SpecialCustomerOrderPoints", specialCustomerOrderPoints);
    field("SequenceUnlockBeacons", sequenceUnlockBeacons);
    field("StandAloneUnlockBeacons", standAloneUnlockBeacons);
    field("FieldRewardOfferAreas", fieldRewardOfferAreas);
    for (const char* other : {"Ground", "Terrain", "TerrainTextureRuleData", "Goldbeacon_CashCounter",
                              "Goldbeacon_TrainingCenter", "PlayerPivot"})
        field.ReadElsewhere(other);
}

void TownPlan::ExpansionArea::Authored(Fields& field) {
    field("CashCounterPosOnArea0", cashCounterPoints[0], Required);
    field("CashCounterPosOnArea1", cashCounterPoints[1], Required);
    field("CashCounterPosOnArea2", cashCounterPoints[2], Required);
    for (const char* painted : {"Area0", "Area1", "Area2"}) field.ReadElsewhere(painted);
}

void TownPlan::Terrain::Authored(Fields& field) {
    field("corner", corner, Required);
    field.ReadElsewhere("size");
}
