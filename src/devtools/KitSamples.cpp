#include "devtools/KitSamples.h"

#include "data/ResourceKey.h"
#include "devtools/FrameHelper.h"
#include "devtools/NearestDot.h"
#include "devtools/ScreenLogPrinter.h"
#include "engine/Templates.h"
#include "engine/Waits.h"
#include "engine/graphics/Visuals.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "ingame/BrannicManager.h"
#include "kit/PropertyTweens.h"
#include "kit/SimpleTransformer.h"
#include "kit/VisibleFollower.h"
#include "save/UserCacheService.h"
#include "screens/InGameUIPresenter.h"
#include "services/ResourceService.h"
#include "services/UIService.h"
#include "uikit/CurrencyEffector.h"

static constexpr int inFront = 90;  // of all that a player sees

static SceneObject& AddLayer(const Scene& scene, const std::string& name) {
    SceneObject& layer = scene.services.Get<Ui>().Root().AddChild(name);
    layer.Add<Widget>().order = inFront;
    return layer;
}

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

void KitSamples::ShowOres() const {
    const Vector3 place = parts.world.Player->Transform().WorldPosition() + Vector3{2, 0, 0.8f};
    parts.scene.Run(
        Leave(parts.scene.services.Get<Templates>().Create("Object/AllOres", parts.scene.Root(), place), 60));
}

static Task<> Blink(SceneObject& lamp) {
    for (;; lamp.SetActive(!lamp.IsActiveSelf())) co_await Seconds(0.5f, Clock::Real);
}

void KitSamples::ShowFollower() const {
    SceneObject& layer = AddLayer(parts.scene, "Lamps");
    const auto addLamp = [&](float aside) -> SceneObject& {
        SceneObject& lamp = layer.AddChild("Lamp");
        auto& widget = lamp.Add<Widget>();
        widget.pos = {aside, 0};
        widget.size = {120, 120};
        lamp.Add<Image>().frame = "plain";
        return lamp;
    };
    SceneObject& first = addLamp(-200);
    first.Add<VisibleFollower>()._followers = {addLamp(200)};
    parts.scene.Run(Blink(first));
    parts.scene.Run(Leave(layer, 5));
}

void KitSamples::ShowFrames() const {
    if (auto* shown = parts.scene.services.Get<Ui>().Root().FindChild("Frames")) return shown->Destroy();
    SceneObject& layer = AddLayer(parts.scene, "Frames");
    layer.Need<Widget>().keepsClear = Widget::All;
    layer.Add<ScreenLogPrinter>();
    layer.Add<FrameHelper>();
}

void KitSamples::ThrowCoins(int amount) const {
    const Ref purse = parts.ui.Get<InGameUIPresenter>(UIType::InGameUI);
    if (!purse) return;
    CurrencyCounter& gold = *purse->View().gold;
    const Vector2 middle = parts.scene.services.Get<Ui>().Canvas().Center();
    SceneObject& layer = AddLayer(parts.scene, "Coins");
    auto& coins = layer.Add<CurrencyEffector>();
    coins.makeIcon = [&resources = parts.resources, &layer](const std::string& key) {
        return resources.Get(key, layer);
    };
    const CurrencyEffector::Style ring{.iconCount = CurrencyEffector::CountFor(amount),
                                       .spreadMinRadius = 120,
                                       .spreadRadius = 260,
                                       .absorbLonger = 0.6f};
    coins.Run(coins.Play(ring, {.icon = ResourceKey::UI__PARTS_COLLECTICONGOLD,
                                .from = {},
                                .to = gold.Icon().Place().Center() - middle,
                                .arrived = [&gold](int) { gold.OnAbsorbParticle(); }}));
    parts.scene.Run(Leave(layer, 5));
}

// In the beat of physics, and so in the same way on every machine.
static Task<> Fall(SceneObject& coin) {
    const float beat = coin.scene.physicsStep;
    for (float speed = 0; coin.WorldPosition().y > 0; speed += 9.81f * beat) {
        co_await NextPhysicsStep(coin.scene);
        coin.SetWorldPosition(coin.WorldPosition() - Vector3{0, speed * beat, 0});
    }
}

// From where the miner began to the shop in a bend, a shake, and straight back; there it leaps, turns twice and falls.
static Task<> Travel(SceneObject& coin) {
    auto& poses = coin.Need<SimpleTransformer>();
    const auto end = [](const Running& motion) { return Until([motion] { return !motion.IsRunning(); }); };
    co_await end(poses.ChangePositionBezier(
        coin, {.middleKey = "OreStandFocusPoint", .endKey = "ShopEntrancePoint", .curveKey = "soft", .duration = 3}));
    co_await end(poses.Shake(coin, 0.6f, 6, 0.4f, 0.7f));
    co_await end(poses.Change(coin, {.endKey = "PlayerSpawnPoint", .curveKey = "far", .duration = 2}));
    co_await LookAt(coin, coin.scene.services.Get<Visuals>().camera.placement.at, 0.3f);
    co_await All(MoveInWorld(coin, coin.WorldPosition() + Vector3{0, 3, 0}, 1), TurnBy(coin, {0, 720, 0}, 1));
    co_await Fall(coin);
    coin.Destroy();
}

void KitSamples::FlyCoin() const {
    if (!parts.world.Town) return;
    SceneObject* coin = parts.resources.Get(ResourceKey::OBJECT_GOLD, parts.world.Town->Object());
    if (!coin) return;
    auto& poses = coin->Add<SimpleTransformer>();
    for (const char* point : {"PlayerSpawnPoint", "OreStandFocusPoint", "ShopEntrancePoint"})
        poses.AddPose(point, *parts.world.Town->GetPoint(point));
    poses.AddCurve("soft", SmoothStep);
    poses.AddCurve("far", OutBack);
    poses.ChangeImmediate(*coin, "PlayerSpawnPoint");
    poses.Run(Travel(*coin));  // if it goes with the town, that is all
}
