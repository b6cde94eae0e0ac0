#pragma once
#include "ingame/DeveloperAccess.h"
#include "mine/RailFollower.h"

// A railway with all that the straight rails of the mines never show: a bend, two rails that run against each other,
// and a locked one. A cart rides to and fro on it.
class RailTrack final : public Component {
public:
    // Behind the miner, for a minute.
    static RailTrack& Show(const DeveloperAccess& game);

    void OnCreate() override;
    void OnFrame(float seconds) override;

    const RailFollower& Cart() const { return *cart; }

private:
    MineRail& Lay(const std::string& key, const std::vector<Vector3>& points);
    Task<> LeaveAfter(float seconds);

    Ref<RailFollower> cart;
};
