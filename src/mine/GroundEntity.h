#pragma once
#include "engine/Fields.h"

NAMED_ENUM(EGroundType, OnGround = 0, UnGround = 1, OnGround_Rock = 2, OnGround_Wood = 3);

// Says of a floor how steps sound on it. It stands beside the floor's collider, or above it.
class GroundEntity final : public Component {
public:
    void Authored(Fields& field) override { field("groundType", groundType); }

    std::string GetFootstepKey() const;

    EGroundType groundType = EGroundType::OnGround;
};
