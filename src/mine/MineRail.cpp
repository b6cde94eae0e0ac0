#include "mine/MineRail.h"

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Facing.h"
#include "engine/Rounding.h"
#include "engine/Scene.h"
#include "engine/graphics/Visual.h"
#include "mine/MineRailConfig.h"

static const Registered<MineRail> registered;

void MineRail::Authored(Fields& field) {
    field("model", model, Required);
    field("segmentLength", segmentLength, Required);
}

void MineRail::ApplyPoints(const std::vector<Vector3>& localPositions) {
    if (localPositions.size() < 2) return;
    path = {};
    for (const Vector3 position : localPositions) path.Add(position);
    routeStartIndex = 0;
    LaySegments();
}

void MineRail::ConfigureContainerPoints(int newStartIndex, int newCreateIndex) {
    startIndex = newStartIndex;
    createIndex = newCreateIndex;
}

void MineRail::PrependVisualStartExtension(float length) {
    if (length <= 0 || PointCount() < 2 || routeStartIndex > 0) return;
    RailPath longer{path.Points().front() - Vector3{0, 0, length}};
    for (const Vector3 point : path.Points()) longer.Add(point);
    path = longer;
    routeStartIndex = 1;
    LaySegments();
}

// As many pieces as fit, stretched a little so that no gap is left.
void MineRail::LaySegments() {
    const float length = path.Length();
    const int count = std::max(RoundHalfEven(length / segmentLength), 1);
    const float each = length / count;
    for (const auto& segment : segments) segment->Destroy();
    segments.clear();
    for (int i = 0; i < count; ++i) {
        const Vector3 from = path.At(i * each), to = path.At((i + 1) * each), way = to - from;
        SceneObject& segment = Object().AddChild("Segment", (from + to) * 0.5f);
        segment.SetRotation({0, LookAngle_OnlyYAxis(way), 0});
        segment.SetScale({1, 1, way.Length() / segmentLength});
        segment.Add<Visual>().Show(model);
        segments.push_back(segment);
    }
}

void MineRail::ShowUnlockedToCreate() {
    const int first = startIndex == 0 ? 0 : startIndex + routeStartIndex;
    ShowRange(std::min(first, CreatePointIndex()), std::max(first, CreatePointIndex()));
}

void MineRail::ShowRange(int from, int to) {
    const auto distanceTo = [&](int index) {
        const auto& points = path.Points();
        float distance = 0;
        for (int i = 1; i <= index && i < PointCount(); ++i) distance += (points[i] - points[i - 1]).Length();
        return distance;
    };
    const float begin = distanceTo(from), end = distanceTo(to),
                each = path.Length() / std::max(std::ssize(segments), 1L);
    for (std::size_t i = 0; i < segments.size(); ++i) {
        const float middle = (static_cast<float>(i) + 0.5f) * each;
        segments[i]->SetActive(middle > begin && middle < end);
    }
}

Task<> MineRail::PlayFallReveal(const MineRailConfig& config) {
    if (config.revealSpawnY <= 0 || config.revealDropDur <= 0) co_return;
    const Vector3 rest = Object().Position();
    const AtExit stop([&] { Object().SetPosition(rest); });
    Object().SetPosition(rest + Vector3{0, config.revealSpawnY, 0});
    co_await Bounce(-std::min(config.revealTopBounceY, config.revealSpawnY), config.revealTopBounceDur);
    co_await MoveTo(Object(), rest, config.revealDropDur, InQuad);
    co_await Bounce(config.revealLandBounceY, config.revealLandBounceDur);
}

Task<> MineRail::Bounce(float height, float seconds) {
    if (height == 0 || seconds <= 0) co_return;
    const Vector3 start = Object().Position();
    co_await MoveTo(Object(), start + Vector3{0, height, 0}, seconds, OutQuad);
    co_await MoveTo(Object(), start, seconds, InQuad);
}

RailPath MineRail::Route() const {
    RailPath route;
    for (int i = routeStartIndex; i < PointCount(); ++i) route.Add(Object().World().Point(path.Points()[i]));
    return route;
}
