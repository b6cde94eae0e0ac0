#pragma once
#include <array>

#include "engine/Ref.h"
#include "engine/Vector3.h"
#include "engine/physics/Layers.h"

class Collider;
class Physics;

// Whoever stops half a step before a thing means it. So while the miner stands and gets nothing, he is served by what
// lies close to him or a step ahead, as if he touched it. Where he pays or goes elsewhere, he has to stand himself.
class PlayerReach {
public:
    PlayerReach(SceneObject& miner, const Physics& physics);

    // `standsFor` counts the seconds, 0 while he walks. `isWaiting`: he neither works nor trades. Each place may end
    // that; then it goes on serving him until he walks.
    template <class IsWaiting> void Tick(float standsFor, IsWaiting isWaiting) {
        const Places near = isWaiting() ? FindPlaces(standsFor) : Places();
        if (isWaiting() || standsFor == 0) LeaveAllBut(near);
        for (const Ref<Collider>& place : near)
            if (place && isWaiting()) Visit(*place);
    }

    bool IsBeforeDynamite() const;  // that he could take

    // In the world: he stands beside the ore cart, or sees one that can be pressed.
    bool IsBesideButton() const;

    // His next step would be on a pad or in a doorway.
    bool IsBeaconAhead(Vector3 direction) const;

private:
    using Places = std::array<Ref<Collider>, 8>;  // the rest is empty
    Places FindPlaces(float standsFor = 0) const;
    template <class Thing> bool Finds() const;
    void LeaveAllBut(const Places& near);
    void Visit(Collider& place);

    SceneObject& miner;
    const Physics& physics;
    LayerMask zones;
    Places visited;
};
