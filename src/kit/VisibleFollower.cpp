#include "engine/Fields.h"
#include "engine/Ref.h"

// Others are seen as long as this is, wherever they are in the scene. They come one frame later, when this has found
// its place.
class VisibleFollower final : public Component {
public:
    void Authored(Fields& field) override;
    void OnEnable() override { Run(Show()); }
    void OnDisable() override { SetFollowers(false); }

private:
    Task<> Show();
    void SetFollowers(bool active) const;

    std::vector<Ref<SceneObject>> _followers;
};

static const Registered<VisibleFollower> registeredVisibleFollower;

void VisibleFollower::Authored(Fields& field) { field("_followers", _followers, Required); }

Task<> VisibleFollower::Show() {
    co_await NextFrame();
    SetFollowers(true);
}

void VisibleFollower::SetFollowers(bool active) const {
    for (const auto& follower : _followers)
        if (follower) follower->SetActive(active);
}
