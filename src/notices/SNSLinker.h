#pragma once
#include "engine/EnumNames.h"
#include "engine/Scene.h"

// Social networks.
NAMED_ENUM(ESNSType, Instagram = 0, Youtube = 1, TikTok = 2);

// Opens the maker's pages. Where they are, and what a visit earns, comes from a distance.
class SNSLinker {
public:
    explicit SNSLinker(const Scene& scene) : scene(scene) {}

    bool Enabled() const;
    bool TryOpenSNS(ESNSType type) const;
    int GetRewardAmount(ESNSType type) const;

private:
    const Scene& scene;
};
