#pragma once
#include "engine/Fields.h"
#include "mine/RailPath.h"

class MineRailJunctionSwitch;
struct MineRailConfig;

// The rails in one room. One end is towards the mine's exit. There are two on the same way, whole ones and broken ones,
// and one sees a stretch of each.
class MineRail final : public Component {
public:
    void Authored(Fields& field) override;

    void ApplyPoints(const std::vector<Vector3>& localPositions);
    void ConfigureContainerPoints(int startIndex, int createIndex);
    void PrependVisualStartExtension(float length);  // m, once: they come from outside

    void ShowFullUnlocked() { ShowRange(0, PointCount() - 1); }
    void ShowLocked() { ShowFullUnlocked(); }
    void ShowUnlockedToCreate();
    void ShowCreateToEnd() { ShowRange(CreatePointIndex(), PointCount() - 1); }
    void HideVisual() { ShowRange(0, 0); }

    Task<> PlayFallReveal(const MineRailConfig& config);  // they fall into place

    // In the world, from the exit inwards. The extension does not count: it is only seen.
    RailPath Route() const;
    int PointCount() const { return static_cast<int>(path.Points().size()); }
    int RouteStartPointIndex() const { return routeStartIndex; }

    // As one sees it: a smooth way past the points, in metres from its beginning.
    float Length() const { return curve.Length(); }
    float DistanceTo(int pointIndex) const;
    Vector3 WorldAt(float distance) const { return Object().World().Point(curve.At(distance)); }
    Vector3 ForwardAt(float distance) const;

    std::vector<Ref<MineRailJunctionSwitch>> junctions;  // with other rails

private:
    Task<> Bounce(float height, float seconds);
    void SetPath(RailPath newPath);
    void LaySegments();
    void ShowRange(int from, int to);
    int CreatePointIndex() const { return std::clamp(createIndex + routeStartIndex, 0, PointCount() - 1); }

    std::string model;
    float segmentLength = 1;  // m of the model, along z

    RailPath path;
    RailPath curve;
    int startIndex = 0;
    int createIndex = 0;
    int routeStartIndex = 0;  // 1 with an extension
    std::vector<Ref<SceneObject>> segments;
};
