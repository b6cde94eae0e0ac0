#include "data/tuning/TerrainTextureRuleBlendSettings.h"

#include "engine/Fields.h"

using Blend = TerrainTextureRuleBlendSettings;

static constexpr std::pair<const char*, float Blend::*> members[] = {
    {"GrassStrength", &Blend::GrassStrength},
    {"OutdoorStrength", &Blend::OutdoorStrength},
    {"IndoorStrength", &Blend::IndoorStrength},
    {"RoadStrength", &Blend::RoadStrength},
    {"CurrentCellBoost", &Blend::CurrentCellBoost},
    {"NeighborBlend", &Blend::NeighborBlend},
    {"NeighborBlendRadius", &Blend::NeighborBlendRadius},
    {"RoadFadeCells", &Blend::RoadFadeCells},
    {"RoadCenterSidewalk", &Blend::RoadCenterSidewalk},
    {"RoadCenterGround", &Blend::RoadCenterGround},
    {"RoadEdgeSidewalk", &Blend::RoadEdgeSidewalk},
    {"RoadEdgeGround", &Blend::RoadEdgeGround},
};

void Blend::Authored(Fields& field) {
    for (const auto& [name, member] : members) field(name, this->*member);
    EnsureValid();
}

std::vector<float> Blend::Values() const {
    std::vector<float> values;
    for (const auto& [name, member] : members) values.push_back(this->*member);
    return values;
}

bool Blend::IsUnset() const {
    return std::ranges::all_of(Values(), [](float value) { return value <= 0; });
}

void Blend::EnsureValid() {
    if (IsUnset()) *this = {};
    for (float* strength : {&GrassStrength, &OutdoorStrength, &IndoorStrength, &RoadStrength, &CurrentCellBoost})
        *strength = std::max(*strength, 0.01f);
    NeighborBlend = std::clamp(NeighborBlend, 0.0f, 1.0f);
    NeighborBlendRadius = std::clamp(NeighborBlendRadius, 0.5f, 4.0f);
    RoadFadeCells = std::clamp(RoadFadeCells, 0.5f, 4.0f);
    NormalizePair(RoadCenterSidewalk, RoadCenterGround, 0.7f, 0.3f);
    NormalizePair(RoadEdgeSidewalk, RoadEdgeGround, 0.18f, 0.82f);
}

void Blend::NormalizePair(float& a, float& b, float fallbackA, float fallbackB) {
    a = std::max(a, 0.0f);
    b = std::max(b, 0.0f);
    const float sum = a + b;
    if (sum <= 0.0001f) {
        a = fallbackA;
        b = fallbackB;
    } else {
        a /= sum;
        b /= sum;
    }
}
