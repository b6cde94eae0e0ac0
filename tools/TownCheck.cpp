#include "TownCheck.h"

#include <algorithm>
#include <cstdio>
#include <map>

#include "PlayCheck.h"
#include "contract/GuidanceCommands.h"
#include "contract/InGameConditions.h"
#include "contract/PlaceCommand.h"
#include "data/names/MineOf.h"
#include "data/tuning/GameConfig.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/WalkMap.h"
#include "ingame/Journey.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/CustomerLine.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingCenter.h"

namespace {

constexpr float body = 0.35f;       // m, the radius of a person
constexpr float besidePad = 0.59f;  // m of free ground: whoever pays is not served by something else, too

// Seen from above.
bool IsInside(const std::vector<Vector2>& outline, Vector3 place) {
    bool isInside = false;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 from = outline[i], to = outline[(i + 1) % outline.size()];
        if ((from.y > place.z) == (to.y > place.z)) continue;
        if (place.x < from.x + (place.z - from.y) / (to.y - from.y) * (to.x - from.x)) isInside = !isInside;
    }
    return isInside;
}

class TownCheck : PlayCheck {
public:
    TownCheck() : PlayCheck(true) {
        const LayerMask met = game.physics.layers.Mask({"Furniture", "Zone"});
        town->Object().VisitTree([&](SceneObject& object) {
            if (!object.IsActive() || object.FindInParents<UnlockBeaconBase>()) return;
            for (const auto& component : object.Components())
                if (const auto* part = dynamic_cast<const Collider*>(component.get()); part && part->Layer() & met)
                    (part->Settings().isTrigger ? zones : solids)
                        .push_back({OwnerOf(object), object.name, SpaceOf(*part)});
        });
        for (const FieldRewardOfferAreaData& area : town->FieldRewardOfferAreas())
            for (int i = 0; i < area.PointCount(); ++i) gifts.push_back(area.GetWorldPoint(i));
        FindOrderOfPads();
    }

    std::vector<std::string> Run() {
        for (const TownPlan::Thing& thing : town->Plan().layout.things)
            Need(World().FindFurniture<FurnitureBase>(thing.place) || World().FindWorker(thing.place),
                 thing.name + " does nothing: its template lacks what it is");
        CheckEdge();
        CheckWhatStandsInEachOther();
        CheckZones();
        CheckSoles();
        for (const auto& [id, pad] : town->UnlockBeacons()) CheckPad(id, *pad);
        CheckPlaces();
        CheckCustomers();
        CheckHands();
        CheckBins();
        CheckTables();
        CheckOrnaments();
        CheckFirstSteps();
        return std::move(faults);
    }

private:
    // Something that one bumps into, or a zone that serves whoever stands in it.
    struct Part {
        std::string owner;
        std::string name;
        Shape space;
        std::string Name() const { return owner == name ? name : owner + " (" + name + ")"; }
    };
    using Places = std::vector<std::pair<std::string, Vector3>>;

    void Need(bool isFine, const std::string& fault) { PlayCheck::Need(isFine, "content/town/town.json: " + fault); }

    // ---- Shapes on the ground

    static Shape SpaceOf(const Collider& collider) {
        const ColliderSettings& box = collider.Settings();
        const Placement& object = collider.Object().World();
        return box.radius > 0 ? collider.Space()
                              : Shape::Box(object.Point(box.centre), box.size, box.yaw).Turned(object.forward);
    }
    static float Distance(const Shape& shape, Vector3 point) {
        point.y = shape.centre.y;
        return (shape.Closest(point) - point).Length();
    }
    static std::array<Vector3, 4> Corners(const Shape& box) {
        const Vector3 right = box.ToWorldDirection({box.half.x, 0, 0}),
                      ahead = box.ToWorldDirection({0, 0, box.half.z});
        return {box.centre - right - ahead, box.centre + right - ahead, box.centre + right + ahead,
                box.centre - right + ahead};
    }
    static float Gap(Shape one, const Shape& other) {
        one.centre.y = other.centre.y;
        if (one.Overlaps(other)) return 0;
        float gap = INFINITY;
        for (const Vector3 corner : Corners(one)) gap = std::min(gap, Distance(other, corner));
        for (const Vector3 corner : Corners(other)) gap = std::min(gap, Distance(one, corner));
        return gap;
    }
    static std::string Told(Vector3 place) {
        char text[40];
        std::snprintf(text, sizeof text, "(%.1f, %.1f)", place.x, place.z);
        return text;
    }

    // ---- Who is who

    // The thing of the town to which a part belongs, or the piece of its scenery.
    std::string OwnerOf(const SceneObject& object) const {
        const SceneObject* owner = &object;
        while (owner->Parent() != &town->Object() && !IsScenery(owner->Parent()->name)) owner = owner->Parent();
        return IsScenery(owner->Parent()->name) ? owner->name + " at " + Told(owner->WorldPosition()) : owner->name;
    }
    static bool IsScenery(const std::string& group) { return group == "Scenery" || group == "Dressing"; }

    bool IsShelf(const std::string& owner) const { return owner.starts_with("DisplayStand"); }
    bool IsGate(const std::string& owner) const { return owner.starts_with("Gate"); }
    static bool BringsGold(const Part& zone) { return zone.owner == "CashCounter" || zone.name == "GoldBeacon"; }

    // Which pad builds what, and after which other one it shows.
    void FindOrderOfPads() {
        const Journey journey = Journey::Load();
        for (const UnlockBeaconData& pad : journey.pads.datas) prices[pad.beacon] = pad.payment.amount;
        for (const UnlockBeaconData& pad : journey.pads.datas)
            for (const NextCommand& command : pad.completeCommands)
                if (const auto* building = dynamic_cast<const PlaceCommand*>(command.get()))
                    builders.emplace(std::pair(building->Place(), building->State()), pad.beacon);
        for (const TownPlan::Thing& thing : journey.town.things)
            if (const auto found = builders.lower_bound({thing.place, 0});
                found != builders.end() && found->first.first == thing.place)
                openers[thing.name] = found->second;
        for (const auto* gates : {&journey.standalone, &journey.byLevel})
            for (const ConditionalBeaconData& gate : gates->datas)
                if (const auto* place = dynamic_cast<const PlaceStateCondition*>(gate.requireCondition.get()))
                    if (const auto found = builders.find({place->placeType, place->target}); found != builders.end())
                        after[gate.beacon] = found->second;
        UnlockBeacon last = UnlockBeacon::None;
        for (const OnboardingStepEntry& step : journey.onboarding.mainSteps)
            for (const NextCommand& command : step.data.startCommands)
                if (const auto* shown = dynamic_cast<const ActivateUnlockBeaconCommand*>(command.get())) {
                    if (last != UnlockBeacon::None) after.emplace(shown->beacon, last);
                    last = shown->beacon;
                }
    }
    // Whether one is gone before the other shows.
    bool IsBefore(UnlockBeacon one, UnlockBeacon other) const {
        for (auto found = after.find(other); found != after.end(); found = after.find(found->second))
            if (found->second == one) return true;
        return false;
    }
    // At once. Those of the first steps wait until the guide comes to them.
    bool ShowsAfter(UnlockBeacon one, UnlockBeacon other) const {
        const auto found = after.find(other);
        return found != after.end() && found->second == one &&
               !town->Plan().layout.sequenceUnlockBeacons.Contains(ToText(other));
    }
    // Not yet there while the pad is.
    bool ComesAfter(const std::string& owner, UnlockBeacon pad) const {
        const auto opener = openers.find(owner);
        return opener != openers.end() && IsBefore(pad, opener->second);
    }

    // ---- The rules; town.md tells why

    void CheckWhatStandsInEachOther() {
        const auto isWild = [](const Part& part) {
            return part.owner.find(" at (") != std::string::npos || part.owner.starts_with("TeleportCave");
        };
        for (std::size_t i = 0; i < solids.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) {
                const Part &one = solids[i], &other = solids[j];
                Need(one.owner == other.owner || (isWild(one) && isWild(other)) || !one.space.Overlaps(other.space),
                     other.owner + " and " + one.owner + " stand in each other");
            }
    }

    void CheckZones() {
        for (std::size_t i = 0; i < zones.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) {
                const Part &one = zones[i], &other = zones[j];
                const bool isFine = one.Name() == other.Name() || (IsShelf(one.owner) && IsShelf(other.owner)) ||
                                    IsGate(one.owner) || IsGate(other.owner) ||
                                    (BringsGold(one) && BringsGold(other)) ||
                                    Gap(one.space, other.space) >= 2 * body - 0.01f;
                Need(isFine, "the miner can stand in " + other.Name() + " and " + one.Name() + " at once");
            }
    }

    // Who stands on them is served.
    void CheckSoles() {
        town->Object().VisitTree([&](SceneObject& object) {
            if (object.name != "Soles") return;
            const Vector3 place = object.WorldPosition();
            const std::string owner = OwnerOf(object);
            Need(Map().Nearest(place, 0.3f).has_value(),
                 "nobody can stand on the soles of " + owner + " at " + Told(place));
            Need(std::ranges::any_of(
                     zones,
                     [&](const Part& zone) { return zone.owner == owner && Distance(zone.space, place) < body / 2; }),
                 "whoever stands on the soles of " + owner + " at " + Told(place) + " is served by nothing");
        });
    }

    // One point in the wrong place makes a wall through the town.
    void CheckEdge() {
        constexpr float sharpest = .7f;  // the cosine of 45 degrees
        const std::vector<Vector2>& edge = town->Plan().minerEdge;
        for (std::size_t i = 0; i < edge.size(); ++i) {
            const Vector2 corner = edge[i];
            const auto wayTo = [&](Vector2 other) { return Normalized({other.x - corner.x, 0, other.y - corner.y}); };
            const float bend =
                Dot(wayTo(edge[(i + edge.size() - 1) % edge.size()]), wayTo(edge[(i + 1) % edge.size()]));
            Need(bend < sharpest, "minerEdge turns back at " + Told({corner.x, 0, corner.y}));
        }
    }

    void CheckPad(UnlockBeacon id, const UnlockBeaconBase& pad) {
        const std::string name = "the pad " + ToText(id);
        const Shape plate = SpaceOf(*pad.Object().Find<Collider>());
        Need(IsInside(town->Plan().minerEdge, pad.Object().WorldPosition()),
             name + " lies beyond minerEdge, where the miner can't go");
        CheckOtherPads(id, pad, plate);
        CheckGifts(id, plate);
        CheckStops(id, pad);
        const auto opensIt = [&](const std::string& owner) {
            const auto opener = openers.find(owner);
            return opener != openers.end() && opener->second == id;
        };
        for (const Part& solid : solids) {
            if (ComesAfter(solid.owner, id)) continue;
            if (opensIt(solid.owner))
                Need(Gap(plate, solid.space) >= besidePad, solid.owner + " would land on the miner who pays for it");
            else
                Need(Gap(plate, solid.space) >= 0.1f, name + " lies under " + solid.owner);
        }
        for (const Part& zone : zones) {
            const bool isElsewhere = ComesAfter(zone.owner, id) || opensIt(zone.owner) || IsGate(zone.owner) ||
                                     zone.owner.starts_with("TrainingDummy") ||
                                     (IsShelf(zone.owner) && ToText(id).starts_with("Display"));
            Need(isElsewhere || Gap(plate, zone.space) >= besidePad,
                 "on " + name + " the miner also stands in " + zone.Name());
        }
        for (const CustomerLine* line : town->Object().FindInChildren<CustomerLine>())
            for (const auto& point : line->Object().Children())
                Need(ComesAfter(OwnerOf(line->Object()), id) || opensIt(OwnerOf(line->Object())) ||
                         Distance(plate, point->WorldPosition()) >= body,
                     "customers who wait stand on " + name);
        Need(Distance(plate, PointOf("PlayerSpawnPoint")) >= 2 * body, "the miner starts on " + name);
        Need(!IsHidden(plate, *town->Plan().layout.points.Find("SpecialCustomerOrderPointForOre")),
             "big buyers of ore hide " + name);
        CheckBuyersOfWeapons(id, plate);
        CheckFlowers(id, pad.Object());
    }

    // What one bumps into is told above.
    void CheckFlowers(UnlockBeacon id, const SceneObject& pad) {
        const std::vector<TownPlan::Dressing>& dressing = town->Plan().dressing;
        auto next = dressing.begin();
        for (const auto& group : town->Object().Children()) {
            if (!IsScenery(group->name)) continue;
            if (group->name == "Dressing" && !MeetsDressing(id, *next++)) continue;
            for (const auto& piece : group->Children())
                Need(!GrowsThrough(*piece, pad),
                     piece->name + " at " + Told(piece->WorldPosition()) + " grows through the pad " + ToText(id));
        }
    }
    static Shape FrameOf(const UnlockBeaconBase& pad) {
        const Placement& place = pad.Object().World();
        return Shape::Box(place.at, {2, 2, 2.66f}).Turned(place.forward);
    }
    // Whether both can be there at once.
    bool MeetsDressing(UnlockBeacon pad, const TownPlan::Dressing& dressing) const {
        const auto builder = builders.lower_bound({dressing.placeType, std::max(dressing.minState, 1)});
        if (builder == builders.end() || builder->first.first != dressing.placeType) return true;
        const bool isForNewTown = dressing.maxState == 0;
        return isForNewTown ? !IsBefore(builder->second, pad)
                            : builder->second != pad && !IsBefore(pad, builder->second);
    }
    static bool GrowsThrough(const SceneObject& piece, const SceneObject& pad) {
        constexpr float halfWidth = 1, halfDepth = 1.33f, height = 0.12f;  // m, of its frame
        const SceneObject* look = piece.FindChild("Look");
        auto* visual = look ? look->Find<Visual>() : nullptr;
        if (!visual || piece.Find<Collider>()) return false;
        const Figure& figure = visual->Current();
        for (std::size_t i = 0; i < figure.Joints().size(); ++i) {
            const auto& mesh = figure.GetLook().joints[i].mesh;
            const Placement joint = look->World() * figure.Joints()[i];
            if (mesh && std::ranges::any_of(mesh->vertices, [&](const Mesh::Vertex& vertex) {
                    const Vector3 place = pad.World().OwnPoint(joint.Point(vertex.place));
                    return std::abs(place.x) < halfWidth && std::abs(place.z) < halfDepth && place.y > height;
                }))
                return true;
        }
        return false;
    }

    // Whoever stands before a tool, or where he can press the button of a shelf or a dummy, touches no pad's frame.
    // What is dearer than the pad doesn't count: there he has gold enough.
    void CheckStops(UnlockBeacon id, const UnlockBeaconBase& pad) {
        const Shape frame = FrameOf(pad);
        const float near = std::sqrt(game.bootstrap->resources.GetGameConfig()->facilityUpgradeViewThreshold);
        for (const auto& [owner, opener] : openers) {
            const bool isTool = owner.starts_with("MineToolMockup");
            if (!isTool && !IsShelf(owner) && !owner.starts_with("TrainingDummy")) continue;
            const bool isElsewhere = opener == id || IsBefore(id, opener) || prices.at(opener) > prices.at(id) ||
                                     (isTool && id == UnlockBeacon::MineToolMockupHammer);
            Need(isElsewhere || Distance(frame, town->Object().FindChild(owner)->WorldPosition()) >= near,
                 "whoever stops at " + owner + " pays for the pad " + ToText(id));
        }
    }

    // Whoever stops for a gift pays for nothing, and whoever pays opens no gift. The cheapest pads are gone before the
    // first gift comes.
    void CheckGifts(UnlockBeacon id, const Shape& plate) {
        constexpr int cheap = 100;
        if (prices.at(id) >= cheap) KeepGiftsFrom("the pad " + ToText(id), plate.centre);
        for (const Vector3 gift : gifts)
            Need(prices.at(id) < cheap || Distance(plate, gift) >= 0.6f,
                 "whoever comes for the gift at " + Told(gift) + " pays for the pad " + ToText(id));
    }

    // Also of what is there only later.
    void KeepGiftsFromScenery() {
        constexpr float room = 1;  // m
        const TownPlan& plan = town->Plan();
        const auto check = [&](const TownPlan::Scenery& scenery) {
            for (const auto& [kind, pieces] : scenery)
                for (const std::vector<float>& piece : pieces)
                    for (const Vector3 gift : gifts)
                        Need(plan.kinds.Find(kind)->blocks.empty() ||
                                 std::hypot(piece.at(0) - gift.x, piece.at(1) - gift.z) >= room,
                             "a gift would lie in the " + kind + " at " + Told({piece.at(0), 0, piece.at(1)}));
        };
        check(plan.scenery);
        for (const TownPlan::Dressing& dressing : plan.dressing) check(dressing.scenery);
    }

    void KeepGiftsFrom(const std::string& name, Vector3 place) {
        constexpr float reach = 1.5f + body;  // m, of a gift
        for (const Vector3 gift : gifts)
            Need(std::hypot(gift.x - place.x, gift.z - place.z) >= reach,
                 "whoever stops at " + name + " opens the gift at " + Told(gift) + " unasked");
    }

    void CheckOtherPads(UnlockBeacon id, const UnlockBeaconBase& pad, const Shape& plate) {
        const std::string name = "the pad " + ToText(id);
        for (const auto& [otherID, other] : town->UnlockBeacons())
            Need(id >= otherID || IsBefore(id, otherID) || IsBefore(otherID, id) ||
                     Gap(FrameOf(pad), FrameOf(*other)) > 0.1f,
                 name + " and the pad " + ToText(otherID) + " touch, and can be there at the same time");
        for (const auto& [nextID, next] : town->UnlockBeacons())
            Need(!ShowsAfter(id, nextID) || Gap(plate, SpaceOf(*next->Object().Find<Collider>())) >= 2 * body,
                 "whoever pays for " + name + " stands on the pad " + ToText(nextID) + ", and pays for that unseen");
    }

    // With each new forge, they wait at another point.
    void CheckBuyersOfWeapons(UnlockBeacon id, const Shape& plate) {
        constexpr std::array forges{UnlockBeacon::CraftStandSword, UnlockBeacon::CraftStandAxe,
                                    UnlockBeacon::CraftStandHammer, UnlockBeacon::None};
        const auto& points = town->Plan().layout.specialCustomerOrderPoints;
        for (std::size_t i = 0; i < std::min(points.size(), forges.size() - 1); ++i) {
            const bool isGone = id == forges[i] || IsBefore(id, forges[i]);
            const bool isYetToCome = IsBefore(forges[i + 1], id);
            Need(isGone || isYetToCome || !IsHidden(plate, points[i]), "big buyers hide the pad " + ToText(id));
        }
    }

    Vector3 PointOf(const char* name) const { return town->GetPoint(name)->WorldPosition(); }

    // Somebody walks to each of them.
    void CheckPlaces() {
        Places places;
        for (const auto& [name, spot] : town->Plan().layout.points)
            if (name.find("Focus") == std::string::npos && name != "CustomerSpawnPoint" &&
                name != "CustomerFastSpawnPoint")
                places.emplace_back(name, spot.Place());
        for (const TownPlan::Spot& spot : town->Plan().layout.specialCustomerOrderPoints)
            places.emplace_back("the big buyers' point", spot.Place());
        for (const auto& [id, pad] : town->UnlockBeacons())
            places.emplace_back("the pad " + ToText(id), pad->Object().WorldPosition());
        const std::size_t firstOfWork = places.size();
        for (const OreStand* stand : town->Object().FindInChildren<OreStand>())
            places.emplace_back("the ore of " + stand->Object().name, stand->Dest4Worker());
        for (const auto* forge : town->Object().FindInChildren<CraftMakingStand>()) {
            const std::string& name = forge->Object().name;
            places.emplace_back("the tray of " + name, forge->MaterialStand().Dest4Worker());
            places.emplace_back("the table of " + name, forge->OutputStand().PickupPoint());
            places.emplace_back("the anvil of " + name, forge->MakerPosition());
        }
        const auto& counter = *town->Object().FindFirst<CashCounter>();
        places.emplace_back("the counter", counter.CashierPosition());
        places.emplace_back("the gold", counter.Gold().Object().WorldPosition());
        places.emplace_back("the gold of the yard",
                            town->Object().FindFirst<TrainingCenter>()->Gold().Object().WorldPosition());
        for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
            places.emplace_back("the door of the " + ToText(mine) + " mine",
                                town->GetTeleport(mine).Out().WorldPosition());
        KeepGiftsFromScenery();
        for (std::size_t i = firstOfWork; i < places.size(); ++i) KeepGiftsFrom(places[i].first, places[i].second);
        for (const auto* line : town->Object().FindInChildren<CustomerLine>())
            for (const auto& point : line->Object().Children())
                places.emplace_back("the line of " + OwnerOf(line->Object()), point->WorldPosition());
        for (const auto& [name, place] : places)
            Need(Map().Nearest(place, 0.3f) && !Map().Find(PointOf("ShopEntrancePoint"), place).empty(),
                 name + " is not on free ground, or can't be reached: " + Told(place));
    }

    WalkMap& Map() const { return game.scene.services.Get<WalkMap>(); }

    // On their whole way they keep out of the miner's work.
    void CheckCustomers() {
        const auto checkWay = [&](const std::string& to, Vector3 from, Vector3 target) {
            const std::vector<Vector3> way = Map().Find(from, target);
            Need(!way.empty(), "customers find no way to " + to);
            for (std::size_t i = 1; i < way.size(); ++i)
                for (float share = 0; share <= 1; share += 0.05f) {
                    const Vector3 place = way[i - 1] + (way[i] - way[i - 1]) * share;
                    for (const Part& zone : zones)
                        Need(IsShelf(zone.owner) || IsGate(zone.owner) || zone.owner.starts_with("TrainingDummy") ||
                                 Distance(zone.space, place) >= body,
                             "the customers' way to " + to + " runs through " + zone.Name());
                }
        };
        const Vector3 entrance = PointOf("ShopEntrancePoint");
        checkWay("the shop", PointOf("CustomerSpawnPoint"), entrance);
        const auto lines = town->Object().FindInChildren<CustomerLine>();
        for (auto* shelf : town->Object().FindInChildren<DisplayStand>())
            for (int i = 0; i < 5; ++i) {
                const Vector3 waiting = shelf->GetRandomWaitPosition();
                checkWay(shelf->Object().name, entrance, waiting);
                for (const CustomerLine* line : lines)
                    if (OwnerOf(line->Object()) == "CashCounter")
                        checkWay("the counter", waiting, line->Object().Children().back()->WorldPosition());
            }
        checkWay("the way home", PointOf("TrainingCenterExit"), PointOf("CustomerSpawnPoint"));
    }

    // He can go back into a mine without brushing a stand that fills his hands.
    void CheckHands() {
        const auto* counter = town->Object().FindFirst<CashCounter>();
        const auto* yard = town->Object().FindFirst<TrainingCenter>();
        SceneObject& walls = game.scene.Root().AddChild("Walls");
        const auto lengthOf = [&](Vector3 from, Vector3 to) {
            float length = 0;
            const std::vector<Vector3> way = Map().Find(from, to);
            for (std::size_t i = 1; i < way.size(); ++i) length += (way[i] - way[i - 1]).Length();
            return way.empty() ? INFINITY : length;
        };
        std::map<std::string, float> shortest;
        for (const bool isClosed : {false, true}) {
            if (isClosed)
                for (const Part& zone : zones)
                    if (zone.owner.starts_with("OreStand") || zone.name == "OutputStand") {
                        SceneObject& wall = walls.AddChild("Wall", zone.space.centre);
                        wall.SetRotation({0, Degrees(std::atan2(zone.space.sine, zone.space.cosine)), 0});
                        Collider::AddTo(wall, {.layer = "Furniture", .size = zone.space.half * 2});
                    }
            game.Frame(1 / 30.0f);
            for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
                for (const GoldBeacon* gold : {&counter->Gold(), &yard->Gold()}) {
                    const std::string way =
                        "from the gold of " + OwnerOf(gold->Object()) + " to the " + ToText(mine) + " mine";
                    const float length =
                        lengthOf(gold->Object().WorldPosition(), town->GetTeleport(mine).Out().WorldPosition());
                    if (!isClosed) shortest[way] = length;
                    Need(length <= shortest[way] + 6, way + ", the miner can't but brush a stand that fills his hands");
                }
        }
        walls.Destroy();
    }

    // A bin takes whatever he carries past it: from a stand, a table or a gift to whoever wants it.
    void CheckBins() {
        const auto carry = [&](const std::string& from, Vector3 start, const std::string& to, Vector3 end) {
            for (const Part& zone : zones)
                if (zone.owner == "TrashCan")
                    Need(!Touches(Map().Find(start, end), zone.space),
                         "from " + from + " to " + to + ", the miner loses his load to " + zone.Name());
        };
        const auto forges = town->Object().FindInChildren<CraftMakingStand>();
        const auto carryOre = [&](const std::string& from, Vector3 start) {
            carry(from, start, "the buyer of ore", PointOf("SpecialCustomerOrderPointForOre"));
            for (const auto* forge : forges)
                carry(from, start, "the tray of " + forge->Object().name, forge->MaterialStand().Dest4Worker());
        };
        const auto carryWeapons = [&](const std::string& from, Vector3 start, const std::string& kind) {
            for (const TownPlan::Spot& buyer : town->Plan().layout.specialCustomerOrderPoints)
                carry(from, start, "the big buyer", buyer.Place());
            for (const auto* shelf : town->Object().FindInChildren<DisplayStand>())
                if (kind.ends_with(ToText(shelf->Type())))
                    carry(from, start, shelf->Object().name, shelf->Object().WorldPosition());
        };
        for (const OreStand* stand : town->Object().FindInChildren<OreStand>())
            carryOre(stand->Object().name, stand->Dest4Worker());
        for (const auto* forge : forges)
            carryWeapons("the table of " + forge->Object().name, forge->OutputStand().PickupPoint(),
                         forge->Object().name);
        for (const Vector3 gift : gifts) carryWeapons("the gift at " + Told(gift), gift, "Sword");
    }

    // Whoever takes weapons for a big buyer is not hidden by him, from whatever side he came.
    void CheckTables() {
        for (const Part& table : zones)
            for (const TownPlan::Spot& buyer : town->Plan().layout.specialCustomerOrderPoints)
                Need(table.name != "OutputStand" || !IsHidden(table.space, buyer),
                     "the big buyer at " + Told(buyer.Place()) + " hides the miner at " + table.Name());
    }

    // Behind a big buyer and his parasol, or behind his donkey, which stands behind him.
    bool IsHidden(const Shape& place, const TownPlan::Spot& buyer) const {
        const Placement view =
            Placement::Turned({0, game.bootstrap->resources.GetGameConfig()->townCameraViewPreset.yaw, 0});
        const Vector3 back = Placement::Turned({0, buyer.yaw, 0}).forward * -1;
        const auto hides = [&](Vector3 thing, float tall, float wide) {
            for (const float x : {-1, 0, 1})
                for (const float z : {-1, 0, 1}) {
                    const Vector3 way =
                        place.centre + place.ToWorldDirection({place.half.x * x, 0, place.half.z * z}) - thing;
                    const float behind = Dot(way, view.forward), aside = Dot(way, view.right);
                    if (behind > -wide && behind < tall && std::abs(aside) < wide) return true;
                }
            return false;
        };
        return hides(buyer.Place(), 2.4f, 0.65f) || hides(buyer.Place() + back * 1.15f, 1, 0.5f);
    }

    // Whoever comes out of a mine, or goes there, may stop on his way and buys no ornament.
    void CheckOrnaments() {
        Places places = {{"the gold", town->Object().FindFirst<CashCounter>()->Gold().Object().WorldPosition()},
                         {"the yard", town->Object().FindFirst<TrainingCenter>()->Gold().Object().WorldPosition()},
                         {"the tools", World().FindPlaceObject(PlaceType::Workbench)->World().Point({0, 0, 1.5f})}};
        for (const OreStand* stand : town->Object().FindInChildren<OreStand>())
            places.emplace_back(stand->Object().name, stand->Dest4Worker());
        for (const auto& [id, pad] : town->UnlockBeacons()) {
            if (!ToText(id).ends_with("LiftUpgrade")) continue;
            const Shape plate = SpaceOf(*pad->Object().Find<Collider>());
            for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
                for (const auto& [name, place] : places)
                    Need(!Touches(Map().Find(town->GetTeleport(mine).Out().WorldPosition(), place), plate),
                         "from the " + ToText(mine) + " mine to " + name + ", the miner walks over the pad " +
                             ToText(id) + ", and pays for what is only nice to look at");
        }
    }
    static bool Touches(const std::vector<Vector3>& way, const Shape& zone) {
        for (std::size_t i = 1; i < way.size(); ++i)
            for (float share = 0; share <= 1; share += 0.05f)
                if (Distance(zone, way[i - 1] + (way[i] - way[i - 1]) * share) < body) return true;
        return false;
    }

    // In a new game, the next thing to do is always in the picture, or at its very edge.
    void CheckFirstSteps() {
        const auto padOf = [&](UnlockBeacon pad) {
            return (*town->UnlockBeacons().Find(pad))->Object().WorldPosition();
        };
        const auto& forge = *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
        const auto& counter = *town->Object().FindFirst<CashCounter>();
        const auto& yard = *town->Object().FindFirst<TrainingCenter>();
        const Places steps = {{"the start", PointOf("PlayerSpawnPoint")},
                              {"the pad of the forge", padOf(UnlockBeacon::CraftStandSword)},
                              {"the mine", town->GetTeleport(MineType::Bronze).Out().WorldPosition()},
                              {"the ore", World().GetTargetOreStand(OreType::Bronze)->Dest4Worker()},
                              {"the tray", forge.MaterialStand().Dest4Worker()},
                              {"the anvil", forge.MakerPosition()},
                              {"the pad of the shelf", padOf(UnlockBeacon::DisplayStandSword1)},
                              {"the table", forge.OutputStand().PickupPoint()},
                              {"the shelf", World().FindPlaceObject(PlaceType::DisplayStand_Sword_01)->WorldPosition()},
                              {"the pad of the counter", padOf(UnlockBeacon::CashCounter)},
                              {"the counter", counter.CashierPosition()},
                              {"the gold", counter.Gold().Object().WorldPosition()},
                              {"the pad of the yard", padOf(UnlockBeacon::TrainingCenter)},
                              {"the pad of the first dummy", padOf(UnlockBeacon::Dummy1)},
                              {"the gold of the yard", yard.Gold().Object().WorldPosition()},
                              {"the pad of the cashier", padOf(UnlockBeacon::CashierWorker)},
                              {"the pad of the carrier", padOf(UnlockBeacon::LoadWorker1)}};
        const CameraViewPreset& view = game.bootstrap->resources.GetGameConfig()->townCameraViewPreset;
        for (std::size_t i = 1; i < steps.size(); ++i) {
            const auto& [from, miner] = steps[i - 1];
            const auto& [to, target] = steps[i];
            const Camera camera = Camera::LookingAt(miner + Vector3{0, view.lookAtHeight, 0}, view.pitch, view.yaw,
                                                    view.distance, view.fieldOfView, 9 / 16.0f);
            const Vector3 seen = camera.placement.OwnPoint(target);
            Need(std::abs(seen.x) < 1.25f * seen.z * camera.HalfWidth() &&
                     std::abs(seen.y) < 1.05f * seen.z * camera.HalfHeight(),
                 "a new player at " + from + " does not see " + to);
        }
    }

    const Ref<TownLayout> town = World().Town;
    std::vector<Part> solids, zones;
    std::vector<Vector3> gifts;                                           // where one can appear
    std::map<std::string, UnlockBeacon> openers;                          // by the name of the thing
    std::map<std::pair<PlaceType, std::int64_t>, UnlockBeacon> builders;  // of a place in a state
    std::map<UnlockBeacon, UnlockBeacon> after;
    std::map<UnlockBeacon, int> prices;
};

}  // namespace

std::vector<std::string> FindTownFaults() { return TownCheck().Run(); }
