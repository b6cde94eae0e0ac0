#pragma once
#include "engine/Fields.h"

NAMED_ENUM(EGroundType, OnGround = 0, UnGround = 1, OnGround_Rock = 2, OnGround_Wood = 3);

// Says of a floor how steps sound on it. It stands beside the floor's collider, or above it.
class GroundEntity final : public Component {
public:
    void Authored(Fields& field) override {
        field("groundType", groundType);
        field("isWalkable", isWalkable);
    }

    EGroundType TypeAt(Vector3 place) const {
        return isPaved && isPaved(place) ? EGroundType::OnGround_Rock : groundType;
    }
    static std::string GetFootstepKey(EGroundType type);
    static bool IsFootstepKey(std::string_view key) { return key.starts_with("Footstep_"); }
    static constexpr float footstepVolume = 0.1f;  // nothing is heard so often

    EGroundType groundType = EGroundType::OnGround;
    bool isWalkable = true;                      // else nobody hears steps on it
    std::function<bool(Vector3 place)> isPaved;  // parts of the floor may be
};
