/*
 * Builds the whole town once, in OnCreate, from the loaded plan: ground and edge, scenery,
 * furniture, caves, points and pads. While building, it notes what it made in maps by place, by
 * name or by beacon, and the getters afterwards only look things up there. Stands and caves go
 * into `places`, parts of them into `spots`, and a lookup by place tries the spots first.
 */
#include "ingame/TownLayout.h"

#include <algorithm>

#include "contract/MineCommands.h"
#include "data/ResourceKey.h"
#include "data/names/MineOf.h"
#include "data/names/MinePlaces.h"
#include "data/tuning/GameConfig.h"
#include "engine/Facing.h"
#include "engine/Scene.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Collider.h"
#include "guide/UnlockBeaconData.h"
#include "ingame/TownDressing.h"
#include "mine/GroundEntity.h"
#include "services/ResourceService.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/ExpansionArea.h"
#include "shop/TrainingCenter.h"
#include "shop/WorkerBase.h"

static const Registered<TownLayout> registeredTownLayout;

static std::vector<Vector3> Outline(const std::vector<Vector2>& corners) {
    std::vector<Vector3> outline;
    for (const Vector2 corner : corners) outline.push_back({corner.x, 0, corner.y});
    return outline;
}

void TownLayout::OnCreate() {
    plan = TownPlan::Load();
    AddGround();
    AddMinerEdge();
    AddScenery();
    AddFurniture();
    // Has to follow AddFurniture, because the spots are parts of the stands that it puts into
    // `places`.
    FindSpots();
    AddUnlockBeacons();
    for (const auto& [name, spot] : plan->layout.points) points[name] = Put(name, spot);
    for (const auto& spot : plan->layout.specialCustomerOrderPoints)
        specialCustomerOrderPoints.push_back(Put("SpecialCustomerOrderPoint", spot));
    const float spacing = Service<ResourceService>().GetFieldRewardOfferPlacementConfig()->samplePointSpacing;
    // An area is four numbers, two for each of the vectors.
    for (const auto& area : plan->layout.fieldRewardOfferAreas)
        offerAreas.emplace_back(Object(), Vector2{area.at(0), area.at(1)}, Vector2{area.at(2), area.at(3)}, spacing);
}

void TownLayout::AddGround() {
    // The slab is 1 thick and lies half of that down, so its top is at height 0.
    SceneObject& ground = Object().AddChild("Ground", {0, -0.5f, 0});
    Collider::AddTo(ground, {.layer = "Ground", .size = {100, 1, 100}});
    floor = ground.Add<GroundEntity>();
    walkMap.emplace(Service<Physics>(), "People", 0.35f, Outline(plan->customerEdge));
    Object().scene.services.Register(*walkMap);
}

GroundEntity& TownLayout::Floor() const { return *floor; }

// An invisible wall. The outline goes round against the clock, so its outside lies to the right.
void TownLayout::AddMinerEdge() {
    const std::vector<Vector3> outline = Outline(plan->minerEdge);
    const int count = static_cast<int>(outline.size());
    constexpr float thickness = 1;
    constexpr float minerRadius = 0.35f;  // his middle can go as far as the outline
    const auto side = [&](int i) { return outline[(i + 1) % count] - outline[i % count]; };
    // Round an outer corner the wall goes on; at one that juts in, it ends before it, or it would stand in the way.
    const auto extra = [&](int corner) {
        const Vector3 before = side(corner + count - 1);
        const Vector3 after = side(corner);
        return before.x * after.z - before.z * after.x > 0 ? minerRadius : -minerRadius;
    };
    for (int i = 0; i < count; ++i) {
        // A cave opens a side only if it stands near the middle of that side, and then the whole
        // side has no wall.
        if (IsCaveMouth(outline[i] + side(i) * 0.5f)) continue;
        const float length = side(i).Length();
        const Vector3 along = side(i) * (1 / length);
        const float from = -extra(i);
        const float to = length + extra(i + 1);
        // Between two corners that jut in, a side of 0.7 or less has nothing left.
        if (to <= from) continue;
        // The middle of the wall lies 0.85 outside the outline: half its thickness and the miner's
        // radius. Its inner face is then 0.35 away, and he touches it just as his middle reaches
        // the outline.
        const Vector3 outwards = Vector3{along.z, 0, -along.x} * (thickness / 2 + minerRadius);
        // The middle comes from both ends, as they may differ: on a side of 10 with an outer
        // corner first and one that juts in last, it is (-0.35 + 9.65) / 2 = 4.65.
        Collider::AddTo(Object().AddChild("Edge", outline[i] + along * ((from + to) / 2) + outwards),
                        {.layer = "Edge",
                         .centre = {0, 5, 0},
                         .size = {thickness, 10, to - from},
                         .yaw = LookAngle_OnlyYAxis(along)});
    }
}

// There he goes out of the town.
bool TownLayout::IsCaveMouth(Vector3 place) const {
    return std::ranges::any_of(plan->layout.caves,
                               [&](const auto& cave) { return (cave.second.Place() - place).Length() < 0.5f; });
}

void TownLayout::AddScenery() {
    AddPieces(Object().AddChild("Scenery"), plan->scenery);
    for (const TownPlan::Dressing& dressing : plan->dressing) {
        SceneObject& group = Object().AddChild("Dressing");
        AddPieces(group, dressing.scenery);
        group.Add<TownDressing>().Begin(dressing);
    }
}

void TownLayout::AddPieces(SceneObject& group, const TownPlan::Scenery& scenery) const {
    for (const auto& [kind, pieces] : scenery) {
        // Every kind that the scenery uses must be described in the plan's kinds.
        const TownPlan::Kind& description = *plan->kinds.Find(kind);
        const bool isAlive = !Service<Clips>().MovedParts(kind).empty();
        for (const auto& piece : pieces) {
            SceneObject& thing = group.AddChild(kind, {piece[0], 0, piece[1]});
            thing.SetRotation({0, piece[2], 0});
            // A box is x, z, width, depth, height and, if given, the height of its underside. So
            // 0, 0, 2, 1, 3 is centred at a height of 1.5, and a sixth number of 0.5 lifts that to
            // 2.
            for (const auto& box : description.blocks)
                Collider::AddTo(thing, {.layer = "Furniture",
                                        .centre = {box[0], (box.size() > 5 ? box[5] : 0) + box[4] / 2, box[1]},
                                        .size = {box[2], box[4], box[3]}});
            if (kind == "Gate") {  // it moves
                Service<ResourceService>().Get("Furniture/Gate.prefab", thing, Vector3{});
                continue;
            }
            // A child of its own, so that its scale leaves the colliders alone. TownDressing looks
            // for it by this name to let it grow.
            SceneObject& look = thing.AddChild("Look");
            look.SetScale(Vector3{1, 1, 1} * description.size);
            look.Add<Visual>().Show(kind);
            // No two hens nod together.
            if (isAlive) look.Add<Animator>().Play("Idle", 0, std::fabs(std::fmod(piece[0] * 0.37f, 1.0f)));
        }
    }
}

void TownLayout::AddFurniture() {
    auto& resources = Service<ResourceService>();
    auto& shop = Put("ExpansionArea", {}).Add<class ExpansionArea>();
    shop.SetCashCounterPoints(Outline(plan->layout.expansionArea.cashCounterPoints));
    places[PlaceType::ExpansionArea] = shop.Object();
    for (const TownPlan::Thing& thing : plan->layout.things) {
        SceneObject* object = resources.Get(thing.key, Object(), thing.Place());
        // Stops the building of the town here, with both names, instead of leaving a place empty
        // for others to stumble over.
        if (!object) throw std::runtime_error("There is no " + thing.key + " for " + thing.name + ".");
        object->name = thing.name;
        object->SetRotation({0, thing.yaw, 0});
        places[thing.place] = *object;
    }
    using enum PlaceType;
    // Comes after the loop, since the dummies are things of the plan too. The eight dummies must
    // follow each other in PlaceType, and each must stand in the town.
    if (auto* center = places[Facility_TrainingCenter]->Find<TrainingCenter>()) {
        std::vector<Ref<TrainingDummy>> dummies;
        for (int dummy = static_cast<int>(TrainingDummy_01); dummy <= static_cast<int>(TrainingDummy_08); ++dummy)
            dummies.push_back(&places[static_cast<PlaceType>(dummy)]->Need<TrainingDummy>());
        center->SetDummies(std::move(dummies));
    }
    for (const auto& [mine, spot] : plan->layout.caves) {
        auto& cave = *Ref(resources.Get<TeleportCave>("Cave/TeleportCave.prefab", Object(), spot.Place()));
        cave.Object().SetRotation({0, spot.yaw, 0});
        cave.LeadTo(PlaygroundOf(mine));
        // The mine's number is the index, so it has to be 0, 1 or 2.
        caves[static_cast<int>(mine)] = cave;
        // The place of an entrance is the cave's way out and not the cave itself.
        places[MinePlaces::GetEntrancePlaceType(mine)] = cave.Out();
    }
}

void TownLayout::FindSpots() {
    using enum PlaceType;
    // Of the forges, only the one for swords has spots. If it is not found, they are left out, and
    // GetPlaceObject looks in `places` instead.
    if (const auto* forge = places[Workbench_Sword]->Find<CraftMakingStand>()) {
        spots[MaterialStand_Sword] = forge->MaterialStand().Object();
        spots[CraftPosition_Sword] = forge->ZoneTransform();
        spots[OutputStand_Sword] = forge->OutputStand().Object();
    }
    if (const auto* counter = places[Facility_CashCounter]->Find<CashCounter>()) {
        spots[CashCounter_CashierPosition] = counter->CashierZone();
        // Two places share one object here: the box to collect from is also where the gold beacon
        // points.
        spots[CashCounter_CollectBox] = spots[GoldBeacon_CashCounter] = counter->Gold().Object();
    }
    if (const auto* center = places[Facility_TrainingCenter]->Find<TrainingCenter>())
        spots[GoldBeacon_TrainingCenter] = center->Gold().Object();
}

SceneObject& TownLayout::Put(const std::string& name, const TownPlan::Spot& spot) {
    SceneObject& object = Object().AddChild(name, spot.Place());
    object.SetRotation({0, spot.yaw, 0});
    return object;
}

void TownLayout::ForEachFurniture(const std::function<void(FurnitureBase&, PlaceType)>& visit) const {
    for (const auto& [place, object] : places)
        if (auto* found = object->Find<FurnitureBase>()) visit(*found, place);
}

void TownLayout::ForEachWorker(const std::function<void(WorkerBase&, PlaceType)>& visit) const {
    for (const auto& [place, object] : places)
        if (auto* found = object->Find<WorkerBase>()) visit(*found, place);
}

SceneObject* TownLayout::GetPlaceObject(PlaceType type) const {
    // If neither map knows the place, the empty Ref gives nullptr.
    return (spots.Contains(type) ? spots : places).GetOr(type, {}).Get();
}

SceneObject* TownLayout::GetPoint(std::string_view name) const {
    const auto found = points.find(name);
    return found == points.end() ? nullptr : found->second.Get();
}

SceneObject* TownLayout::GetSpecialCustomerOrderPoint(int index) const {
    return index < 0 || index >= std::ssize(specialCustomerOrderPoints) ? nullptr
                                                                        : specialCustomerOrderPoints[index].Get();
}

SceneObject* TownLayout::GetTrainingFocusPos(int level) const {
    // The first point has no number in its name; level 2 leads to "TrainingFocusPosition2".
    if (level == 1) return GetPoint("TrainingFocusPosition");
    return GetPoint("TrainingFocusPosition" + std::to_string(level));
}

SceneObject* TownLayout::GetShopFocusPos(int level) const {
    // Levels count from 0 but the names from 1: level 0 is "ShopFocusPoint1".
    return GetPoint("ShopFocusPoint" + std::to_string(level + 1));
}

PlaceType TownLayout::GetMineToolMockupPlaceType(MineToolType type) { return BuildMineToolMockupCommand(type).Place(); }

// They are turned as the camera looks, so that one can read them.
void TownLayout::AddUnlockBeacons() {
    auto& resources = Service<ResourceService>();
    const float yaw = resources.GetGameConfig()->townCameraViewPreset.yaw;
    const auto* byLevel = resources.Load<ConditionalUnlockDataGroupSO>(ResourceKey::DATA_LEVELUNLOCKDATAGROUP);
    for (const auto* group : {&plan->layout.sequenceUnlockBeacons, &plan->layout.standAloneUnlockBeacons})
        for (const auto& [name, place] : *group) {
            const auto id = FromText<UnlockBeacon>(name);
            // Names in the plan that are no UnlockBeacon are passed over.
            if (!id) continue;
            // A beacon listed in the level data gets the level pad, any other the gold pad.
            // Without that data, all get the gold pad.
            const bool needsLevel = byLevel && std::ranges::count(byLevel->datas, *id, &ConditionalBeaconData::beacon);
            auto* pad = resources.Get<UnlockBeaconBase>(
                needsLevel ? ResourceKey::BEACON_UNLOCKLEVELBEACON : ResourceKey::BEACON_UNLOCKGOLDBEACON, Object(),
                Vector3{place.x, 0.01f, place.y});
            if (!pad) continue;
            pad->Object().SetRotation({0, yaw, 0});
            unlockBeacons[*id] = *pad;
        }
}
