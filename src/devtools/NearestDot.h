#pragma once
#include "engine/Component.h"
#include "kit/PointTree.h"

// Hundreds of dots all over the screen. The one that is nearest to the finger lights up, and goes when one lets go.
class NearestDot final : public Component {
public:
    void OnCreate() override;
    void OnFrame(float) override;

private:
    void Light(int dot, const char* colour) const;

    std::optional<PointTree<int>> dots;
    std::optional<int> lit;
};
