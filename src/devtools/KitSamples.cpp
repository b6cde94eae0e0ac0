/*
 * Builds short demonstrations out of the services in `parts`: screen samples hang below the root
 * of the Ui, the ores below that of the scene, and the coin below the town. Where a sample ends by
 * time, the scene runs Leave beside it, which destroys the whole object; the purse and the frame
 * display are found by name and destroyed at the next call instead. The coin follows a script of
 * its own, Travel, which runs on the coin's SimpleTransformer and needs the points and curves that
 * FlyCoin registers there first.
 */
#include "devtools/KitSamples.h"

#include "data/ResourceKey.h"
#include "devtools/FrameHelper.h"
#include "devtools/NearestDot.h"
#include "devtools/ScreenLogPrinter.h"
#include "engine/Format.h"
#include "engine/Loop.h"
#include "engine/Templates.h"
#include "engine/Waits.h"
#include "engine/graphics/Visual.h"
#include "engine/graphics/Visuals.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "ingame/BrannicManager.h"
#include "kit/PositionGrid.h"
#include "kit/PropertyTweens.h"
#include "kit/SceneUtilities.h"
#include "kit/SimpleTransformer.h"
#include "save/UserCacheService.h"
#include "screens/InGameUIPresenter.h"
#include "services/ResourceService.h"
#include "services/UIService.h"
#include "uikit/CurrencyEffector.h"

static constexpr int inFront = 90;  // of all that a player sees

// ShowPurse and ShowFrames look for their layer below the same root by this name, so the name must
// be the same in both places.
static SceneObject& AddLayer(const Scene& scene, const std::string& name) {
    SceneObject& layer = scene.services.Get<Ui>().Root().AddChild(name);
    layer.Add<Widget>().order = inFront;
    return layer;
}

// Counts real seconds, so a change of the game's speed neither shortens nor prolongs a sample. The
// layer is held by reference during the wait and has to exist until then.
static Task<> Leave(SceneObject& layer, float seconds) {
    co_await Seconds(seconds, Clock::Real);
    layer.Destroy();
}

void KitSamples::ShowList() const {
    parts.scene.services.Get<ScreenTemplates>().Create("TestScrollView", parts.scene.services.Get<Ui>().Root());
}

void KitSamples::ShowPictures() const {
    parts.scene.services.Get<ScreenTemplates>().Create("TestPictures", parts.scene.services.Get<Ui>().Root());
}

void KitSamples::ShowPurse() const {
    if (auto* shown = parts.scene.services.Get<Ui>().Root().FindChild("Purse")) return shown->Destroy();
    SceneObject& purse = parts.scene.services.Get<ScreenTemplates>().Create("counter", AddLayer(parts.scene, "Purse"));
    purse.Need<CurrencyCounter>().Refresh(parts.user.GetGold());
}

void KitSamples::ShowDots() const {
    SceneObject& layer = AddLayer(parts.scene, "Dots");
    layer.Add<NearestDot>();
    parts.scene.Run(Leave(layer, 15));
}

// A wave goes through them, because each leaps a little later than the one before.
void KitSamples::ShowOres() const {
    const Vector3 place = parts.world.Player->Transform().WorldPosition() + Vector3{2, 0, 0.8f};
    SceneObject& ores = parts.scene.services.Get<Templates>().Create("Object/AllOres", parts.scene.Root(), place);
    float later = 0;
    // `later` is lowered before it is used: the first ore begins at -0.15, the second at -0.3, the
    // third at -0.45.
    for (const auto& ore : ores.Children())
        ores.Need<PositionGrid>().Run(Loop({.seconds = 2, .ease = InOutSine, .isYoyo = true, .begin = later -= 0.15f},
                                           [&ore = *ore, rest = ore->Position()](float share) {
                                               // Measured from `rest`, which was copied before the
                                               // loop began. Adding to the current position instead
                                               // would make the ore drift away.
                                               ore.SetPosition(rest + Vector3{0, 0.5f * share, 0});
                                           }));
    parts.scene.Run(Leave(ores, 60));
}

static Task<> Blink(SceneObject& lamp) {
    for (;; lamp.SetActive(!lamp.IsActiveSelf())) co_await Seconds(0.5f, Clock::Real);
}

void KitSamples::ShowFollower() const {
    SceneObject& lamps =
        parts.scene.services.Get<ScreenTemplates>().Create("TestLamps", parts.scene.services.Get<Ui>().Root());
    parts.scene.Run(Blink(*lamps.FindChild("lamp")));
    parts.scene.Run(Leave(lamps, 5));
}

static Task<> TellChanges(SceneObject& layer) {
    // The subscription is held by `heard`, a local of this coroutine. The wait below, for
    // something that is never true, keeps the coroutine and so the subscription alive until the
    // task itself is dropped.
    const auto heard = layer.Need<FrameHelper>().OnChangeFrame.Subscribe([&layer](float average) {
        const double now = layer.scene.Time().realNow;
        // With one key for all messages, each replaces the one before on the same line.
        layer.Need<ScreenLogPrinter>().Print("CHANGE", Format("{0:F0} since {1:F0} s", {average, now}));
    });
    co_await Until([] { return false; });
}

void KitSamples::ShowFrames() const {
    if (auto* shown = parts.scene.services.Get<Ui>().Root().FindChild("Frames")) return shown->Destroy();
    SceneObject& layer = AddLayer(parts.scene, "Frames");
    layer.Need<Widget>().keepsClear = Widget::All;
    layer.Add<ScreenLogPrinter>();
    // The helper is added before TellChanges is called, which asks the layer for it. As the task
    // runs on the helper, it belongs to the layer and needs no Leave.
    layer.Add<FrameHelper>().Run(TellChanges(layer));
}

void KitSamples::ThrowCoins(int amount) const {
    // Without the in-game screen there is no purse to fly to, and nothing is shown.
    const Ref purse = parts.ui.Get<InGameUIPresenter>(UIType::InGameUI);
    if (!purse) return;
    CurrencyCounter& gold = *purse->View().gold;
    const Vector2 middle = parts.scene.services.Get<Ui>().Canvas().Center();
    SceneObject& layer = AddLayer(parts.scene, "Coins");
    auto& coins = layer.Add<CurrencyEffector>();
    coins.makeIcon = [&resources = parts.resources, &layer](const std::string& key) {
        return resources.Get(key, layer);
    };
    // The amount decides only how many icons fly; no gold is added anywhere.
    const CurrencyEffector::Style ring{.iconCount = CurrencyEffector::CountFor(amount),
                                       .spreadMinRadius = 120,
                                       .spreadRadius = 260,
                                       .absorbLonger = 0.6f};
    // Places count from the middle of the canvas, so an empty `from` is the middle itself. With
    // the middle at (960, 540) and the icon at (1700, 1000), `to` is (740, 460).
    coins.Run(coins.Play(ring, {.icon = ResourceKey::UI__PARTS_COLLECTICONGOLD,
                                .from = {},
                                .to = gold.Icon().Place().Center() - middle,
                                .arrived = [&gold](int) {
                                    // The purse may have been hidden while the coins were in the
                                    // air.
                                    if (gold.Object().IsActive()) gold.OnAbsorbParticle();
                                }}));
    parts.scene.Run(Leave(layer, 5));
}

// In the beat of physics, and so in the same way on every machine.
static Task<> Fall(SceneObject& coin) {
    const float beat = coin.scene.physicsStep;
    // The speed grows after each move, so the first step moves nothing. With a beat of 0.02 s the
    // second falls by 0.196 * 0.02, about 0.004 m. The last step may end a little below 0, as the
    // height is tested only between steps.
    for (float speed = 0; coin.WorldPosition().y > 0; speed += 9.81f * beat) {
        co_await NextPhysicsStep(coin.scene);
        coin.SetWorldPosition(coin.WorldPosition() - Vector3{0, speed * beat, 0});
    }
}

// Like a label, whatever the camera does.
static Task<> FaceCamera(SceneObject& coin, float seconds) {
    // Not a component of the coin but a local of this coroutine, so it has to be ticked by hand,
    // and it stops turning the coin when the time is up.
    LookAtCamera face;
    face.Initialize(coin);
    co_await Animate(seconds, Linear, Clock::Game, [&face](float) { face.LateTick(); });
}

// From where the miner began to the shop, each time in another bend, and a shake. On its way back it changes its mind.
// Where it ends, it leaps, turns twice, swells and reddens for a moment, falls and trembles.
static Task<> Travel(SceneObject& coin) {
    auto& poses = coin.Need<SimpleTransformer>();
    co_await EndOf(poses.ChangePositionBezier(coin, {.middleKey = "OreStandFocusPoint",
                                                     .endKey = "ShopEntrancePoint",
                                                     .curveKey = "soft",
                                                     .duration = 3,
                                                     .middleRange = {10, 0, 10}}));
    co_await EndOf(poses.Shake(coin, 0.6f, 6, 0.4f, 0.7f));
    // The next Change is not awaited: after one of its two seconds the second Change takes over
    // from it, which is what this flag is for.
    poses.stopsLast = true;
    // The size is left out so that the coin keeps the one that FlyCoin gave it, whatever the
    // points have.
    constexpr int allButSize = SimpleTransformer::Position | SimpleTransformer::Rotation;
    poses.Change(coin, {.endKey = "OreStandFocusPoint", .curveKey = "far", .duration = 2, .option = allButSize});
    co_await Seconds(1);
    co_await EndOf(poses.Change(
        coin, {.endKey = "PlayerSpawnPoint", .curveKey = "far", .duration = 2, .option = allButSize, .delay = 0.5f}));

    co_await LookAt(coin, coin.scene.services.Get<Visuals>().camera.placement.at, 0.3f);
    // Both last one second, so the coin faces the camera just as long as it rises.
    co_await All(MoveInWorld(coin, coin.WorldPosition() + Vector3{0, 3, 0}, 1), FaceCamera(coin, 1));
    co_await TurnBy(coin, {0, 720, 0}, 1);
    co_await All(ScaleTo(coin, coin.Scale() * 1.5f, 1, Yoyo<OutQuad>),
                 ColourTo(coin.Need<Visual>(), {1, 0, 0}, 1, Yoyo<>));
    co_await Fall(coin);
    co_await All(PunchPosition(coin, {{0, 0.3f, 0}, 0.5f}), PunchRotation(coin, {{0, 0, 20}, 0.5f}));
    // Has to come last, since this task runs on a component of the coin.
    coin.Destroy();
}

void KitSamples::FlyCoin() const {
    if (!parts.world.Town) return;
    SceneObject* coin = parts.resources.Get(ResourceKey::OBJECT_GOLD, parts.world.Town->Object());
    if (!coin) return;
    auto& poses = coin->Add<SimpleTransformer>();
    // Travel refers to these points by the same names. Each result is dereferenced, so the town
    // must have all three.
    for (const char* point : {"PlayerSpawnPoint", "OreStandFocusPoint", "ShopEntrancePoint"})
        poses.AddPose(point, *parts.world.Town->GetPoint(point));
    poses.AddCurve("soft", SmoothStep);
    poses.AddCurve("far", OutBack);
    poses.ChangeImmediate(*coin, "PlayerSpawnPoint");
    // Set after the first pose has been taken, so that the pose can't replace it.
    SetWorldScale(*coin, {3, 3, 3});
    poses.Run(Travel(*coin));  // if it goes with the town, that is all
}
