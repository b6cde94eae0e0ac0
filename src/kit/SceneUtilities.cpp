/*
 * Finds attachment points, throws objects onto new parents and turns them towards places or the
 * camera. AttachTo changes the parent first and then runs Fly, which works in the new parent's
 * space and reports either arrival or interruption. LookAtCamera needs Initialize before its ticks
 * do anything.
 */
#include "kit/SceneUtilities.h"

#include <algorithm>

#include "engine/AtExit.h"
#include "engine/Facing.h"
#include "engine/Scene.h"
#include "engine/Templates.h"
#include "engine/graphics/PartAnchor.h"
#include "engine/graphics/Visual.h"
#include "engine/graphics/Visuals.h"
#include "kit/StringExtensions.h"

static SceneObject* FindObject(SceneObject& root, const std::string& name) {
    if (IsSameName(root.name, name)) return &root;
    for (const auto& child : root.Children())
        if (SceneObject* found = FindObject(*child, name)) return found;
    return nullptr;
}

SceneObject* FindSocket(SceneObject& root, const std::string& name) {
    if (name.empty()) return nullptr;
    // Objects go before model points. A socket made below becomes a child with the part's name, so
    // the next search finds it here and makes no second one.
    if (SceneObject* found = FindObject(root, name)) return found;
    for (Visual* visual : root.FindInChildren<Visual>()) {
        if (!visual->Object().IsActive()) continue;  // it has no shape yet
        for (const auto& [part, point] : visual->Current().GetLook().points) {
            if (!IsSameName(part, name)) continue;
            auto socket = std::make_unique<SceneObject>(root.scene, part);
            socket->Add<PartAnchor>().part = part;
            return &visual->Object().AddChild(std::move(socket));
        }
    }
    return nullptr;
}

void SetWorldScale(SceneObject& object, Vector3 scale) {
    // A scale of 3 below a parent of 1.5 becomes 2 of its own; without a parent it stays 3.
    const Vector3 around = object.Parent() ? object.Parent()->World().Scale() : Vector3{1, 1, 1};
    object.SetScale({scale.x / around.x, scale.y / around.y, scale.z / around.z});
}

static Task<> Fly(SceneObject& object, Jump jump) {
    bool hasArrived = false;
    // This also runs when the task is destroyed while it waits, so a jump stopped during its delay
    // is reported too.
    const AtExit tell([&] {
        if (!hasArrived && jump.onInterrupted) object.scene.Guard(jump.onInterrupted);
    });
    if (jump.delay > 0) co_await Seconds(jump.delay);
    // Read after the delay, since the object may have moved within its parent by then.
    const Vector3 start = object.Position();
    const Vector3 turn = object.Rotation();
    Vector3 way;
    if (jump.spin) {
        way = *jump.spin - turn;
        // Takes the short way round: from 10 to 350 degrees is 340, which becomes -20.
        for (float* angle : {&way.x, &way.y, &way.z}) *angle = std::remainder(*angle, 360.0f);
    }
    // The way up slows down and the way down speeds up, whatever the ease does to the way along.
    co_await Animate(jump.duration, Linear, Clock::Game, [&](float share) {
        const float along = OutCubic(share);
        // The factor 4 makes jumpPower the greatest height: halfway along, 4 * 0.5 * 0.5 is 1. At
        // both ends it is 0.
        const float height = jump.jumpPower * 4 * along * (1 - along);
        object.SetPosition(start + (jump.offset - start) * along + Vector3{0, height, 0});
        if (jump.spin) object.SetRotation(turn + way * OutQuad(share));
    });
    // Set before onArrived, so that whatever ends the task from there on no longer counts as an
    // interruption.
    hasArrived = true;
    object.SetPosition(jump.offset);
    if (jump.onArrived) jump.onArrived();
}

Running AttachTo(SceneObject& object, SceneObject& parent, Jump jump) {
    // It keeps its place in the world, so the flight begins where the object was seen last.
    object.SetParent(parent, SceneObject::Keep::World);
    return Templates::RunWhileOut(object, Fly(object, std::move(jump)));
}

void TurnTo(SceneObject& object, Vector3 place) {
    const Vector3 way = place - object.WorldPosition();
    // Closer than a centimetre on the ground, the direction would mean nothing, so the old
    // rotation stays.
    if (way.x * way.x + way.z * way.z > 1e-4f) object.SetRotation({0, LookAngle_OnlyYAxis(way), 0});
}

void LookAtCamera::Initialize(SceneObject& turned, Vector3 newOffset, bool onlyY) {
    camera = &turned.scene.services.Get<Visuals>().camera;
    target = turned;
    offset = newOffset;
    justY = onlyY;
}

void LookAtCamera::Tick() const {
    if (!camera || !target) return;
    const Placement& world = target->World();
    const Vector3 way = camera->placement.at - world.at;
    const float length = way.Length();
    // With the camera at the same place there is no direction, and the division below would be by
    // zero.
    if (length < 0.00001f) return;
    // Rounding could bring the quotient just beyond 1, where asin gives NaN.
    const float pitch = justY ? 0 : -Degrees(std::asin(std::clamp(way.y / length, -1.0f, 1.0f)));
    const float yaw = LookAngle_OnlyYAxis(way);
    target->SetWorld(Placement::Turned({pitch + offset.x, yaw + offset.y, offset.z}, world.at).Sized(world.Scale()));
}

void LookAtCamera::LateTick() const {
    if (!camera || !target) return;
    const Placement& world = target->World();
    const Placement& view = camera->placement;
    // Takes over the axes of the camera, so offset and justY have no effect here.
    target->SetWorld(Placement{view.right, view.up, view.forward, world.at}.Sized(world.Scale()));
}

// If the clock stands still or goes back, it counts on: after 100 at a clock of 100 comes 101, and
// at a clock of 50 then 102.
std::int64_t TimestampIDGenerator::Next() { return last = std::max(scene.Time().utc, last + 1); }
