/*
 * Moves objects to named poses, along bends or in jolts, as tasks that outlast the call. The
 * public methods look up poses and curves first and start a task only if they are found; the tasks
 * hold Refs and test them again, because objects may vanish on the way. Where stopsLast is set,
 * running changes share their option bits through a list of pointers, and a newer change takes
 * away the bits it needs itself.
 */
#include "kit/SimpleTransformer.h"

#include <algorithm>

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/MathUtil.h"
#include "engine/Random.h"
#include "engine/Scene.h"

static const Registered<SimpleTransformer> registeredSimpleTransformer;

void SimpleTransformer::Authored(Fields& field) {
    field("_infos", poses);
    field("_curves", curves);
    field("stopsLast", stopsLast);
}

SceneObject* SimpleTransformer::PoseOf(const std::string& key) const {
    const Ref<SceneObject>* found = poses.Find(key);
    // A known key is not enough: its object may be gone, which is logged in the same way.
    if (found && *found) return found->Get();
    Object().scene.log("[SimpleTransformer] 해당 키의 정보를 찾을 수 없습니다. key: " + key);
    return nullptr;
}

const Curve* SimpleTransformer::CurveOf(const std::string& key) const {
    if (const Curve* found = curves.Find(key)) return found;
    Object().scene.log("[SimpleTransformer] 해당 키의 커브를 찾을 수 없습니다. key: " + key);
    return nullptr;
}

void SimpleTransformer::Take(int option) const {
    if (!stopsLast) return;
    // A running change of All (7) that loses Position (1) goes on with 6, turn and size. One left
    // with 0 moves nothing more but still reaches its end and calls done.
    for (int* moved : options) *moved &= ~option;
}

// How something stands, without its size.
static Placement StandOf(const SceneObject& object, bool isLocal) {
    return isLocal ? Placement::Turned(object.Rotation(), object.Position())
                   : Placement::Turned(object.World().Rotation(), object.WorldPosition());
}

static void Pose(SceneObject& target, int option, const Placement& placement, Vector3 scale, bool isLocal) {
    if (option & SimpleTransformer::Rotation) {
        if (isLocal)
            target.SetRotation(placement.Rotation());
        else
            target.SetWorld(Placement{placement.right, placement.up, placement.forward, target.WorldPosition()}.Sized(
                target.World().Scale()));
    }
    // The turn above keeps the old place, so the place is set separately and either can change
    // without the other.
    if (option & SimpleTransformer::Position)
        isLocal ? target.SetPosition(placement.at) : target.SetWorldPosition(placement.at);
    // The size is the object's own within its parent, even when place and turn are those of the
    // world.
    if (option & SimpleTransformer::Scale) target.SetScale(scale);
}

void SimpleTransformer::ChangeImmediate(SceneObject& target, const std::string& key, int option, bool isLocal) {
    const SceneObject* pose = PoseOf(key);
    if (!pose) return;
    // Comes after the lookup, so that an unknown key leaves the running changes alone.
    Take(option);
    Pose(target, option, StandOf(*pose, isLocal), pose->Scale(), isLocal);
}

Running SimpleTransformer::Change(SceneObject& target, const Motion& motion) {
    SceneObject* begin = motion.beginKey.empty() ? &target : PoseOf(motion.beginKey);
    SceneObject* end = PoseOf(motion.endKey);
    if (begin && end && CurveOf(motion.curveKey)) {
        // The new task enters its own option in the list only once it runs, so this takes nothing
        // from it.
        Take(motion.option);
        return Run(Co_Change(target, begin, end, motion));
    }
    // Whoever waits for done goes on even though nothing moves.
    if (motion.done) motion.done();
    return {};
}

Task<> SimpleTransformer::Co_Change(Ref<SceneObject> target, Ref<SceneObject> begin, Ref<SceneObject> end,
                                    Motion motion) {
    // The pointer leads to this task's own copy of the motion, which stays in place as long as the
    // task exists.
    options.push_back(&motion.option);
    // Also when the task is stopped, or the list would keep a pointer to memory that is gone.
    const AtExit leave([&] { std::erase(options, &motion.option); });
    co_await Seconds(motion.delay);
    if (!target || !begin) {  // somebody waits for the end all the same
        if (motion.done) motion.done();
        co_return;
    }
    // Change has already made sure that this key has a curve.
    const Curve& curve = *curves.Find(motion.curveKey);
    // The start is read once, after the delay. Without a beginKey it is thus where the target
    // stands at that moment.
    const Placement start = StandOf(*begin, motion.isLocal);
    const Vector3 scale = begin->Scale();
    const auto show = [&](float share) {
        if (!target || !end) return;
        // Read anew at each step, which is how it follows a moving pose.
        const Placement finish = StandOf(*end, motion.isLocal);
        Placement now = start.TurnedTowards(finish, share);
        // A share above 1 leads beyond the end: from 0 to 10, a share of 1.1 gives 11. Exactly 1
        // takes the pose's place without rounding.
        now.at = share == 1 ? finish.at : start.at + (finish.at - start.at) * share;
        Pose(*target, motion.option, now, scale + (end->Scale() - scale) * share, motion.isLocal);
    };
    if (motion.duration > 0)
        co_await Animate(motion.duration, Linear, Clock::Game, [&](float share) {
            // The last step is 1 whatever the curve says there, so the motion ends at the pose.
            const float way = share < 1 ? curve.At(share) : 1;
            show(motion.isClamped ? std::clamp(way, 0.0f, 1.0f) : way);
        });
    else
        show(1);
    if (motion.done) motion.done();
}

Running SimpleTransformer::ChangePositionBezier(SceneObject& target, const Bend& bend) {
    const SceneObject* middle = PoseOf(bend.middleKey);
    const SceneObject* end = PoseOf(bend.endKey);
    if (middle && end && CurveOf(bend.curveKey)) {
        const auto near = [this](const SceneObject& pose, Vector3 range) {
            // The range is a full width: 2 gives a number between -1 and 1.
            const auto aside = [&](float width) { return Service<Random>().Between(-width / 2, width / 2); };
            const float x = aside(range.x), y = aside(range.y), z = aside(range.z);
            return pose.WorldPosition() + Vector3{x, y, z};
        };
        // Drawn in a statement of its own, so the random numbers for the middle come before those
        // for the end.
        const Vector3 middlePlace = near(*middle, bend.middleRange);
        return Run(Co_Bend(target, middlePlace, near(*end, bend.endRange), bend));
    }
    if (bend.done) bend.done();
    return {};
}

Task<> SimpleTransformer::Co_Bend(Ref<SceneObject> target, Vector3 middle, Vector3 end, Bend bend) {
    // Start, middle and end stay fixed from here on, even if the poses move.
    const Vector3 start = target->WorldPosition();
    const Curve& curve = *curves.Find(bend.curveKey);
    const auto show = [&](float share) {
        if (target) target->SetWorldPosition(MathUtil::Calc_Bezier(start, middle, end, curve.At(share)));
    };
    if (bend.updateOption == EUpdateOption::FixedStep) {
        Scene& scene = Object().scene;
        float passed = 0;
        // Counts physics steps instead of frames. With a duration of 0.5 and steps of 0.25, the
        // first step shows half the way; the second shows nothing, and the end is set below.
        // Leaving this block ends the subscription.
        const Subscription stepping = scene.physicsStepped.Subscribe([&] {
            passed += scene.physicsStep;
            if (passed < bend.duration) show(passed / bend.duration);
        });
        co_await Until([&] { return passed >= bend.duration; });
    } else if (bend.duration > 0) {
        co_await Animate(bend.duration, Linear, Clock::Game, show);
    }
    // Sets the end exactly, whatever the curve gives at 1, and does the whole move if the duration
    // is 0.
    if (target) target->SetWorldPosition(end);
    if (bend.done) bend.done();
}

Running SimpleTransformer::Shake(SceneObject& target, float duration, int shakingCount, float maxRange,
                                 float rangeRatio, bool toSmall) {
    if (shakingCount <= 0) return {};
    std::vector<float> ranges;
    // For 3 jolts, a maxRange of 8 and a ratio of 0.5 the ranges are 8, 4, 2. Without toSmall they
    // begin at 4, 2, 1 and are turned round to 1, 2, 4.
    for (float range = toSmall ? maxRange : maxRange * rangeRatio; std::ssize(ranges) < shakingCount;
         range *= rangeRatio)
        ranges.push_back(range);
    if (!toSmall) std::ranges::reverse(ranges);
    ranges.push_back(0);  // back to its place
    return Run(Co_Shake(target, duration / static_cast<float>(shakingCount), std::move(ranges)));
}

Task<> SimpleTransformer::Co_Shake(Ref<SceneObject> target, float interval, std::vector<float> ranges) {
    // The jolts are measured from this place, not from the last one, so they don't add up to a
    // drift.
    const Vector3 rest = target->WorldPosition();
    for (const float range : ranges) {
        if (!target) co_return;
        const Vector3 from = target->WorldPosition();
        const float angle = Radians(Service<Random>().Between(0, 360));
        // Any direction on the ground; the height stays that of the resting place. The last range
        // of 0 leads back to it.
        const Vector3 to = rest + Vector3{std::cos(angle), 0, -std::sin(angle)} * range;
        if (interval > 0)
            co_await Animate(interval, Linear, Clock::Game, [&](float share) {
                if (target) target->SetWorldPosition(from + (to - from) * share);
            });
    }
    if (target) target->SetWorldPosition(rest);
}
