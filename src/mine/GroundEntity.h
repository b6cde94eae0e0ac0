#pragma once
#include "engine/Fields.h"

NAMED_ENUM(EGroundType, OnGround = 0, UnGround = 1, OnGround_Rock = 2, OnGround_Wood = 3);

// Says of a floor how steps sound on it. It stands beside the floor's collider, or above it.
class GroundEntity final : public Component {
public:
    void Authored(Fields& field) override { field("groundType", groundType); }

    EGroundType TypeAt(Vector3 place) const {
        return isPaved && isPaved(place) ? EGroundType::OnGround_Rock : groundType;
    }
    static std::string GetFootstepKey(EGroundType type);

    EGroundType groundType = EGroundType::OnGround;
    std::function<bool(Vector3 place)> isPaved;  // parts of the floor may be
};
