#pragma once
#include <array>

#include "engine/Ref.h"
#include "engine/physics/Layers.h"

class Collider;
class Physics;

// Whoever stops half a step before a thing means it. So while the miner stands and gets nothing, he is served by what
// lies close to him or a step ahead, as if he touched it. Where he pays, goes elsewhere or throws things away, he has
// to stand himself.
class PlayerReach {
public:
    PlayerReach(SceneObject& miner, const Physics& physics);

    // `isWaiting`: he stands, and neither works nor trades. Each place may end that; then it goes on serving him until
    // he walks.
    template <class IsWaiting> void Tick(bool isWalking, IsWaiting isWaiting) {
        const Places near = isWaiting() ? FindPlaces() : Places();
        if (isWaiting() || isWalking) LeaveAllBut(near);
        for (const Ref<Collider>& place : near)
            if (place && isWaiting()) Visit(*place);
    }

    // In the world: he stands beside the ore cart, or sees one that can be pressed.
    bool IsBesideButton() const;

private:
    using Places = std::array<Ref<Collider>, 8>;  // the rest is empty
    Places FindPlaces() const;
    void LeaveAllBut(const Places& near);
    void Visit(Collider& place);

    SceneObject& miner;
    const Physics& physics;
    LayerMask zones;
    Places visited;
};
