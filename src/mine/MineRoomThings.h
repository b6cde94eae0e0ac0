#pragma once
#include "engine/Event.h"
#include "engine/Ref.h"
#include "services/ResourceService.h"

// The things of one kind that stand in a room: rocks, barrels, tools to find.
template <class T> class MineRoomThings {
public:
    struct Thing {
        Ref<T> body;
        bool isNear = true;  // to the miner
        bool isGone = false;
        Subscription damaged = {}, dead = {};
    };

    Thing& operator[](const T& body) {
        return *std::ranges::find(all, &body, [](const Thing& thing) { return thing.body.Get(); });
    }

    // With the next tick: whoever broke it may still be busy with it.
    void ReleaseGone() {
        std::erase_if(all, [](const Thing& thing) {
            if (thing.isGone && thing.body) {
                thing.body->CleanUp();
                thing.body->template Service<ResourceService>().Release(thing.body.Get());
            }
            return thing.isGone;
        });
    }
    void ReleaseAll() {
        for (Thing& thing : all) thing.isGone = true;
        ReleaseGone();
    }

    std::vector<Thing> all;
};
