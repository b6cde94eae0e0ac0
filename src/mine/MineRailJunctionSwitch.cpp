/*
 * Joins two rails at a point of each and tells on which rail the way goes on. Connect places the
 * junction halfway between the two points and enters it in the lists of both rails. WayOn looks up
 * the rail one comes from and follows an active bridge to the other side. The rails need their
 * points first, since applying points empties their lists.
 */
#include "mine/MineRailJunctionSwitch.h"

#include <algorithm>

MineRailJunctionSwitch* MineRailJunctionSwitch::Connect(MineRail* a, MineRail* b, const std::string& name,
                                                        SceneObject& parent) {
    if (!a || !b || a->PointCount() == 0 || b->PointCount() == 0) return nullptr;
    // From the last point of a to the first of b that belongs to the route; an extension is passed
    // over.
    return &Connect({*a, a->PointCount() - 1}, {*b, b->RouteStartPointIndex()}, {}, name, parent);
}

MineRailJunctionSwitch& MineRailJunctionSwitch::Connect(const Connection& a, const Connection& b, const Bridge& bridge,
                                                        const std::string& name, SceneObject& parent) {
    SceneObject& object = parent.AddChild(name);
    const auto placeOf = [](const Connection& one) { return one.rail->WorldAt(one.rail->DistanceTo(one.point)); };
    object.SetWorldPosition((placeOf(a) + placeOf(b)) * 0.5f);
    auto& junction = object.Add<MineRailJunctionSwitch>();
    // a becomes number 0 and b number 1; the bridge names its sides by these numbers.
    junction.connections = {a, b};
    junction.bridges = {bridge};
    for (const Connection* one : {&a, &b}) one->rail->junctions.emplace_back(junction);
    return junction;
}

// Compares addresses, and the first connection of a rail counts. The pointer leads into
// connections and holds only while that list stays unchanged.
const MineRailJunctionSwitch::Connection* MineRailJunctionSwitch::ConnectionOf(const MineRail& rail) const {
    const auto found = std::ranges::find(connections, &rail, [](const Connection& one) { return one.rail.Get(); });
    return found == connections.end() ? nullptr : &*found;
}

const MineRailJunctionSwitch::Connection* MineRailJunctionSwitch::WayOn(const MineRail& rail,
                                                                        Direction direction) const {
    const Connection* here = ConnectionOf(rail);
    for (const Bridge& bridge : bridges) {
        if (!here || !bridge.active || bridge.a == bridge.b) continue;
        const Connection &a = connections.at(bridge.a), &b = connections.at(bridge.b);
        // One crosses only in the direction that the bridge gives for the far side. The first
        // bridge that fits wins, and null means that the way ends here.
        if (here == &a && direction == bridge.bDirection) return &b;
        if (here == &b && direction == bridge.aDirection) return &a;
    }
    return nullptr;
}
