/*
 * Keeps the way of the rails as points and as a smooth curve, lays pieces of a model along it and
 * shows a stretch of them. New points go through SetPath, which makes the curve and lays new
 * pieces; ShowRange then only moves, scales and hides these. Laying shows the whole way again, so
 * a choice of stretch has to be made after it.
 */
#include "mine/MineRail.h"

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Facing.h"
#include "engine/Rounding.h"
#include "engine/Scene.h"
#include "engine/graphics/Visual.h"
#include "mine/MineRailConfig.h"

static const Registered<MineRail> registeredMineRail;

void MineRail::Authored(Fields& field) {
    field("model", model, Required, AModel);
    field("segmentLength", segmentLength, Required, MoreThan(0));
}

// Fewer than two points change nothing. New points drop the extension and the junctions, so both
// have to be added after this.
void MineRail::ApplyPoints(const std::vector<Vector3>& localPositions) {
    if (localPositions.size() < 2) return;
    RailPath points;
    for (const Vector3 position : localPositions) points.Add(position);
    routeStartIndex = 0;
    junctions.clear();
    SetPath(points);
}

void MineRail::SetPath(RailPath newPath) {
    path = std::move(newPath);
    curve = path.Curved();
    LaySegments();
}

void MineRail::ConfigureContainerPoints(int newStartIndex, int newCreateIndex) {
    startIndex = newStartIndex;
    createIndex = newCreateIndex;
}

// The new point comes first and moves the others up by one. Junctions remember point numbers, so
// extend before connecting them. A second call does nothing.
void MineRail::PrependVisualStartExtension(float length) {
    if (length <= 0 || PointCount() < 2 || routeStartIndex > 0) return;
    RailPath longer{path.Points().front() - Vector3{0, 0, length}};
    for (const Vector3 point : path.Points()) longer.Add(point);
    routeStartIndex = 1;
    SetPath(longer);
}

// As many pieces as fit, stretched a little so that no gap is left.
void MineRail::LaySegments() {
    for (const auto& segment : segments) segment->Destroy();
    segments.clear();
    // 9.6 m with pieces of 2 m are 4.8, so 5 pieces of 1.92 m. There is at least one, as ShowRange
    // divides by their number.
    for (int i = std::max(RoundHalfEven(Length() / segmentLength), 1); i > 0; --i) {
        SceneObject& segment = Object().AddChild("Segment");
        segment.Add<Visual>().Show(model);
        segments.push_back(segment);
    }
    ShowFullUnlocked();
}

void MineRail::ShowUnlockedToCreate() {
    // Start 0 takes in the extension; any other start is shifted past it. With an extension, start
    // 2 and create 5 show points 3 to 6.
    const int first = startIndex == 0 ? 0 : startIndex + routeStartIndex;
    ShowRange(std::min(first, CreatePointIndex()), std::max(first, CreatePointIndex()));
}

// The pieces at its ends become shorter, so that it ends where it should.
void MineRail::ShowRange(int from, int to) {
    const float begin = DistanceTo(from), end = DistanceTo(to), each = Length() / static_cast<float>(segments.size());
    // With pieces of 2 m and a stretch from 3 to 7 m, the second piece runs from 3 to 4, the third
    // is whole, the fourth runs from 6 to 7, and the others are off.
    for (std::size_t i = 0; i < segments.size(); ++i) {
        const float first = std::max(static_cast<float>(i) * each, begin);
        const float last = std::min(static_cast<float>(i + 1) * each, end);
        SceneObject& segment = *segments[i];
        segment.SetActive(last - first > 0.01f);
        if (!segment.IsActive()) continue;
        const Vector3 near = curve.At(first), far = curve.At(last), way = far - near;
        segment.SetPosition((near + far) * 0.5f);
        segment.SetRotation({0, LookAngle_OnlyYAxis(way), 0});
        segment.SetScale({1, 1, way.Length() / segmentLength});
    }
}

float MineRail::DistanceTo(int pointIndex) const {
    return pointIndex < PointCount() ? curve.LengthTo(curve.IndexNear(path.Points()[pointIndex])) : 0;
}

// Looks 0.1 m ahead and so stops that far before the end: on 5 m of rail, everything from 4.9 on
// has the direction of the last stretch.
Vector3 MineRail::ForwardAt(float distance) const {
    const float from = std::clamp(distance, 0.0f, Length() - 0.1f);
    const Vector3 way = WorldAt(from + 0.1f) - WorldAt(from);
    return way * (1 / way.Length());
}

Task<> MineRail::PlayFallReveal(const MineRailConfig& config) {
    if (config.revealSpawnY <= 0 || config.revealDropDur <= 0) co_return;
    const Vector3 rest = Object().Position();
    // Puts the rails back in their place on leaving, even if the fall ends early.
    const AtExit stop([&] { Object().SetPosition(rest); });
    Object().SetPosition(rest + Vector3{0, config.revealSpawnY, 0});
    // Dips first, at most down to the place of rest. From 2 m with a bounce of 0.25 it goes to
    // 1.75, back to 2, and then falls.
    co_await Bounce(-std::min(config.revealTopBounceY, config.revealSpawnY), config.revealTopBounceDur);
    co_await MoveTo(Object(), rest, config.revealDropDur, InQuad);
    co_await Bounce(config.revealLandBounceY, config.revealLandBounceDur);
}

// There and back take the given seconds each, so 0.1 lasts 0.2 s.
Task<> MineRail::Bounce(float height, float seconds) {
    if (height == 0 || seconds <= 0) co_return;
    const Vector3 start = Object().Position();
    co_await MoveTo(Object(), start + Vector3{0, height, 0}, seconds, OutQuad);
    co_await MoveTo(Object(), start, seconds, InQuad);
}

RailPath MineRail::Route() const {
    if (PointCount() == 0) return {};
    // The small step back keeps the first point: an index of 4.0004 would otherwise be rounded up
    // to 5.
    const float first = curve.IndexNear(path.Points().at(routeStartIndex)) - 0.001f;
    RailPath route;
    for (int i = std::max(static_cast<int>(std::ceil(first)), 0); i < std::ssize(curve.Points()); ++i)
        route.Add(Object().World().Point(curve.Points()[i]));
    return route;
}
