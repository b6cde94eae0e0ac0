/*
 * Shows two outlines as rows of small cubes below the miner. Toggle creates the cubes once, or
 * destroys them if they are there; OnLateFrame then asks the miner for his current areas, builds a
 * closed path for each, and Draw spreads that area's cubes along it.
 */
#include "devtools/PlayerMineAreaGizmoDrawer.h"

#include "engine/Facing.h"
#include "engine/graphics/Visual.h"
#include "ingame/BrannicManager.h"

static constexpr int dots = 48;  // of each area
static constexpr const char* dotColours[] = {"cobalt", "scarf"};

void PlayerMineAreaGizmoDrawer::Toggle(const DeveloperAccess& game) {
    const PlayerEntity& miner = *game.parts.world.Player;
    if (SceneObject* drawn = miner.Transform().FindChild("MineArea")) return drawn->Destroy();
    auto& drawer = miner.Transform().AddChild("MineArea").Add<PlayerMineAreaGizmoDrawer>();
    drawer.miner = &miner;  // whose body takes this along when it goes
    // The order matters to Draw: children 0 to 47 belong to the first area, 48 to 95 to the
    // second.
    for (const char* colour : dotColours)
        for (int i = 0; i < dots; ++i)
            drawer.Object().AddChild("Dot").Add<Visual>().Show("ParticleCube", {.colours = {{"rock", colour}}});
}

static RailPath Slice(Vector3 centre, Vector3 forward, float angle, float range) {
    constexpr int steps = 24;
    RailPath outline{centre};
    for (int i = 0; i <= steps; ++i) {
        // `angle` counts to each side of the forward direction, so the slice is twice as wide.
        // With 60, the turn goes from -60 at i = 0 over 0 at i = 12 to 60 at i = 24.
        const float turn = LookAngle_OnlyYAxis(forward) + angle * (2.0f * i / steps - 1);
        outline.Add(centre + Placement::Turned({0, turn, 0}).forward * range);
    }
    outline.Add(centre);
    return outline;
}

static RailPath Strip(const MineAttackAreaInfo& area) {
    const Vector3 aside = area.Right() * (area.AttackWidth / 2), ahead = area.Forward * area.AttackHeight;
    const Vector3 begin = area.Centre();
    // The first corner is repeated to close the outline.
    return {begin - aside, begin - aside + ahead, begin + aside + ahead, begin + aside, begin - aside};
}

void PlayerMineAreaGizmoDrawer::OnLateFrame(float) {
    const MineAttackAreaInfo area = miner->GetAttackAreaInfo();
    Draw(Slice(area.Origin, area.Forward, area.DetectAngle, area.DetectRange), 0);
    const bool isStrip = area.ShapeType == MineAttackShapeType::Rect;
    Draw(isStrip ? Strip(area) : Slice(area.Centre(), area.Forward, area.AttackAngle, area.AttackRange), 1);
}

void PlayerMineAreaGizmoDrawer::Draw(const RailPath& outline, int area) {
    for (int i = 0; i < dots; ++i) {
        // An outline of 12 m gets a cube each 0.25 m. The end itself gets none, because it is also
        // the beginning.
        Vector3 place = outline.At(outline.Length() * i / dots);
        place.y = miner->Transform().WorldPosition().y + 0.05f;
        Object().Children()[area * dots + i]->SetWorldPosition(place);
    }
}
