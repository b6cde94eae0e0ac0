#pragma once
#include "engine/Ref.h"

// Others are seen as long as this is, wherever they are in the scene. They come one frame later, when this has found
// its place.
class VisibleFollower final : public Component {
public:
    void OnEnable() override { Run(Show()); }
    void OnDisable() override { SetFollowers(false); }

    std::vector<Ref<SceneObject>> _followers;

private:
    Task<> Show() {
        co_await NextFrame();
        SetFollowers(true);
    }
    void SetFollowers(bool active) const {
        for (const auto& follower : _followers)
            if (follower) follower->SetActive(active);
    }
};
