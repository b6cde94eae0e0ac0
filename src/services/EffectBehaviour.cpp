/*
 * Places one effect, starts it after its delay, and moves it along with a target. Initialize sets
 * up a life from an EffectParam, Tick counts the delay and then follows, and Clear resets it for
 * the next one. Playing and stopping work by switching the object on and off, while particles come
 * from its own EffectPlayer and from children added for further effects.
 */
#include "services/EffectBehaviour.h"

#include "engine/Scene.h"
#include "engine/graphics/EffectPlayer.h"
#include "engine/graphics/Visuals.h"
#include "kit/SceneUtilities.h"

static const Registered<EffectBehaviour> registeredEffectBehaviour;

void EffectBehaviour::Initialize(const EffectParam& newParam) {
    key = newParam.Key;
    param = newParam;
    param.Key = key;
    ++life;
    const Vector3 place = param.Position + param.Offset;
    const Vector3 rotation = (Placement::Turned(param.Rotation) * Placement::Turned(param.OffsetRotation)).Rotation();
    Object().SetWorldPosition(place + PullToCamera(place));
    Object().SetRotation(rotation);
    Object().SetScale(param.Scale);

    followed = param.FollowTarget;
    // If the target has no such socket, the effect follows the target itself.
    if (followed && !param.FollowSocket.empty())
        if (SceneObject* socket = FindSocket(*followed, param.FollowSocket)) followed = *socket;
    // Following at once puts it in place before it is first seen, not only at the next Tick.
    Follow();

    auto& player = Object().Need<EffectPlayer>();
    player.speed = param.Speed > 0 ? param.Speed : 1;
    player.loops = param.IsLoop;
    elapsed = 0;
    isDelayed = param.Delay > 0;
    // It is switched off first so that Play switches it on afresh and it begins anew. With a delay
    // it stays off until Tick has counted it down.
    Stop();
    if (!isDelayed) Play();
}

void EffectBehaviour::Play() {
    isPlaying = true;
    Object().SetActive(true);  // which plays it from the beginning
}

void EffectBehaviour::Stop() {
    isPlaying = false;
    Object().SetActive(false);
}

void EffectBehaviour::Replay() {
    elapsed = 0;
    isDelayed = param.Delay > 0;
    Stop();
    if (!isDelayed) Play();
}

void EffectBehaviour::SetParticles(const std::vector<std::string>& effects) {
    for (const Ref<SceneObject>& other : std::exchange(added, {})) other->Destroy();
    auto& own = Object().Need<EffectPlayer>();
    // Of three effects, the first plays in its own player and the other two in added children. An
    // empty list brings back its own key.
    own.Play(effects.empty() ? own.key : effects[0]);
    isExchanged = !effects.empty();
    for (std::size_t i = 1; i < effects.size(); ++i) AddParticle(effects[i]);
}

void EffectBehaviour::AddParticle(const std::string& effect) {
    const auto& own = Object().Need<EffectPlayer>();
    auto& player = Object().AddChild(effect).Add<EffectPlayer>();
    player.speed = own.speed;
    player.loops = own.loops;
    player.Play(effect);
    added.emplace_back(player.Object());
    isExchanged = true;
}

const Effect::Emitter* EffectBehaviour::GetParticleMaterial(int index) const {
    for (const EffectPlayer* player : Object().FindInChildren<EffectPlayer>())
        for (const Effect::Emitter& particles : player->Playing()->emitters)
            if (index-- == 0) return &particles;
    return nullptr;
}

void EffectBehaviour::Clear() {
    Stop();
    // Its own particles must be back before the next life, which would otherwise show the
    // exchanged ones.
    if (std::exchange(isExchanged, false)) SetParticles({});
    key.clear();
    param = {};
    followed = {};
}

void EffectBehaviour::Tick(float deltaTime) {
    elapsed += deltaTime;
    if (!isDelayed) return Follow();
    if (elapsed < param.Delay) return;
    isDelayed = false;
    // The time starts again at 0, so Duration counts from the start of play: with a delay of 0.5
    // and a duration of 2, it is over 2 s after it appears.
    elapsed = 0;
    Play();
}

void EffectBehaviour::Follow() {
    // When the target is gone or inactive, the effect stays where it last was.
    if (!followed || !followed->IsActive()) return;
    const Placement& target = followed->World();
    if (param.IsFollowPosition) {
        // The offset turns with the target here, whereas Initialize adds it along the world's
        // axes.
        const Vector3 place = target.at + Placement::Turned(target.Rotation()).Direction(param.Offset);
        Object().SetWorldPosition(place + PullToCamera(place));
    }
    if (param.IsFollowRotation)
        Object().SetRotation(
            (Placement::Turned(target.Rotation()) * Placement::Turned(param.OffsetRotation)).Rotation());
    if (param.IsFollowScale) Object().SetScale(Times(param.Scale, target.Scale()));
}

Vector3 EffectBehaviour::PullToCamera(Vector3 point) const {
    if (param.CameraPullDistance <= 0) return {};
    const Placement& camera = Service<Visuals>().camera.placement;
    const Vector3 way = camera.at - point;
    // A point at the camera itself gives no direction to normalize, so it is pulled against the
    // camera's view instead.
    return Normalized(way.Length() > 0.00001f ? way : camera.forward * -1) * param.CameraPullDistance;
}
