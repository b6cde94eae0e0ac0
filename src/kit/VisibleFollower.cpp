#include "kit/VisibleFollower.h"

#include "engine/Fields.h"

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
