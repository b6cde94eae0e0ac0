#pragma once
#include "player/PlayerActor.h"
#include "player/PlayerFeedbackView.h"
#include "player/PlayerMineCarryActor.h"
#include "player/PlayerVisual.h"
#include "shop/StackLayout.h"

// The top of the miner's template: everything that his mind needs of his body. See PlayerEntity.
class PlayerHolder final : public Component {
public:
    void Authored(Fields& field) override;

    PlayerActor& Actor() const { return *actor; }
    PlayerVisual& Visual() const { return *visual; }

    // These two hang over his head. They are a part of the interface, which makes its own objects.
    PlayerFeedbackView& FeedbackView() const { return Object().Need<PlayerFeedbackView>(); }
    PlayerMineCarryActor& MineCarryActor() const { return Object().Need<PlayerMineCarryActor>(); }

    int statusID = 1;              // his row in the table of stats
    StackLayout backpack;          // how ore lies in it
    Ref<SceneObject> expUpEffect;  // bursts
    Ref<SceneObject> buffEffect;
    Ref<SceneObject> buffAura;  // as long as any buff lasts

private:
    Ref<PlayerActor> actor;
    Ref<PlayerVisual> visual;
};
