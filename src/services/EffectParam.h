#pragma once
#include "engine/Fields.h"
#include "engine/Ref.h"

// Asks for an effect. Rotations are in degrees.
struct EffectParam {
    std::string_view Key;  // "RockBreakEffect"; read at once
    Vector3 Position = {};
    Vector3 Offset = {};  // as whoever is followed sees it
    Vector3 OffsetRotation = {};
    float CameraPullDistance = 0;  // m towards the camera
    Vector3 Rotation = {};
    Vector3 Scale = {1, 1, 1};
    Ref<SceneObject> FollowTarget = {};
    float Duration = 0;  // s, after which it ends by itself unless it loops; 0: never
    float Delay = 0;     // s
    float Speed = 1;
    bool IsLoop = false;
    bool IsReplayOnPlay = false;    // starts the one that already plays anew instead of another one
    std::string FollowSocket = {};  // see FindSocket
    bool IsFollowPosition = false;
    bool IsFollowRotation = false;
    bool IsFollowScale = false;
};

// The same in the fields of an object.
struct EffectData {
    std::string key;
    Vector3 scale = {1, 1, 1};
    Vector3 offset;
    Vector3 offsetRotation;
    float cameraPullDistance = 0;
    float duration = 0;
    float delay = 0;
    float speed = 1;
    bool isLoop = false;
    bool isReplayOnPlay = false;
    std::string followSocket;
    bool isFollowPosition = false;
    bool isFollowRotation = false;
    bool isFollowScale = false;

    void Authored(Fields& field);
    bool IsValid() const { return !key.empty(); }
    EffectParam ToParam(Vector3 position, Vector3 rotation = {}, SceneObject* followTarget = nullptr) const;
};
