#pragma once
#include "engine/Fields.h"

// Moves things between named poses: objects that stand where something shall stand, turned and as large as it shall be.
// Curves have names, too, and may lead beyond the end. A key that nobody knows is an error in the log, and nothing
// moves.
class SimpleTransformer final : public Component {
public:
    void Authored(Fields& field) override;

    void AddPose(const std::string& key, SceneObject& pose) { poses[key] = pose; }
    void AddCurve(const std::string& key, Curve curve) { curves[key] = std::move(curve); }

    enum EOption { Position = 1, Rotation = 2, Scale = 4, All = 7 };

    struct Motion {
        std::string endKey;
        std::string curveKey;
        float duration = 0;         // s; 0: inside the call
        int option = All;           // what of the pose
        std::string beginKey = {};  // none: as it is now
        float delay = 0;            // s
        bool isClamped = false;     // it never goes beyond the end
        bool isLocal = false;       // place and turn are those within the parents, of the pose and of the thing
        std::function<void()> done = {};
    };

    // It follows a pose that moves meanwhile.
    Running Change(SceneObject& target, const Motion& motion);
    void ChangeImmediate(SceneObject& target, const std::string& key, int option = All, bool isLocal = false);

    enum class EUpdateOption { Frame, FixedStep };  // it moves in each frame, or in each step of the physics

    // In a bend towards one pose to another. Each range is how far around its pose a point may lie, from side to side.
    struct Bend {
        std::string middleKey;
        std::string endKey;
        std::string curveKey;
        float duration = 0;
        Vector3 middleRange = {};
        Vector3 endRange = {};
        EUpdateOption updateOption = EUpdateOption::Frame;
        std::function<void()> done = {};
    };
    Running ChangePositionBezier(SceneObject& target, const Bend& bend);

    // Jolts it to all sides, each time by a ratio less far or, without toSmall, the other way round, and puts it back.
    Running Shake(SceneObject& target, float duration, int shakingCount, float maxRange, float rangeRatio,
                  bool toSmall = true);

    // For whoever moves one thing: its place, its turn and its size each obey only the last change of them.
    bool stopsLast = false;

private:
    SceneObject* PoseOf(const std::string& key) const;
    const Curve* CurveOf(const std::string& key) const;
    void Take(int option) const;
    Task<> Co_Change(Ref<SceneObject> target, Ref<SceneObject> begin, Ref<SceneObject> end, Motion motion);
    Task<> Co_Bend(Ref<SceneObject> target, Vector3 middle, Vector3 end, Bend bend);
    Task<> Co_Shake(Ref<SceneObject> target, float interval, std::vector<float> ranges);

    OrderedMap<std::string, Ref<SceneObject>> poses;
    OrderedMap<std::string, Curve> curves;
    std::vector<int*> options;  // what each change under way still moves
};
