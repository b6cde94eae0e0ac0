#pragma once
#include "engine/Animate.h"
#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/Ref.h"

struct Camera;

// Small things that objects of many kinds do.

// A place to put something: the nearest object of this name below `root`, itself included, or else the part of its
// model that is called so. Capitals don't count. Nullptr if there is none.
SceneObject* FindSocket(SceneObject& root, const std::string& name);

void SetWorldScale(SceneObject& object, Vector3 scale);

// Onto another parent and at once to its place there.
inline void SnapTo(SceneObject& object, SceneObject& parent, Vector3 place, Vector3 rotation = {}) {
    object.SetParent(parent);
    object.SetPosition(place);
    object.SetRotation(rotation);
}

// Upright, towards a place, unless the object stands there already.
void TurnTo(SceneObject& object, Vector3 place);

// How something jumps into a hand or onto a pile, and stays there.
struct Jump {
    Vector3 offset = {};               // where it lands, relative to its new parent
    float duration = 0;                // s
    float jumpPower = 0;               // m
    std::optional<Vector3> spin = {};  // degrees that it has in the end, relative to the new parent
    float delay = 0;                   // s; it has its new parent at once
    std::function<void()> onArrived = {};
    std::function<void()> onInterrupted = {};  // stopped or destroyed on its way
};
Running AttachTo(SceneObject& object, SceneObject& parent, Jump jump);

// Turns something towards the camera of the world.
class LookAtCamera {
public:
    // With `justY` it stays upright. `offset` is added in degrees.
    void Initialize(SceneObject& turned, Vector3 offset = {}, bool justY = true);

    void Tick() const;      // faces the camera
    void LateTick() const;  // is parallel to the picture
    void CleanUp() { *this = {}; }

private:
    const Camera* camera = nullptr;
    Ref<SceneObject> target;
    Vector3 offset;
    bool justY = true;
};

// A range to take a number from.
struct MinMaxFloat {
    float min = 0;
    float max = 0;

    MinMaxFloat() = default;
    MinMaxFloat(float min, float max) : min(min), max(std::max(min, max)) {}
    void Authored(Fields& field) {
        field("min", min, Required);
        field("max", max, Required);
        *this = Validated();
    }
    MinMaxFloat Validated() const { return {min, max}; }  // the greatest is never below the least
    float RandomValue(Random& random) const { return random.Between(min, max); }
};

// Unique numbers for things that are saved. They grow, and are close to the wall clock.
class TimestampIDGenerator {
public:
    explicit TimestampIDGenerator(const Scene& scene) : scene(scene) {}
    std::int64_t Next();

private:
    const Scene& scene;
    std::int64_t last = 0;
};
