#pragma once
#include "TestGame.h"
#include "data/DesignData.h"
#include "data/names/OreType.h"
#include "data/tables/BuffDetailData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/PlayerUpgradeLevelData.h"
#include "engine/graphics/Animator.h"
#include "goods/Ore.h"
#include "mine/GroundEntity.h"
#include "player/PlayerEntity.h"
#include "player/PlayerHolder.h"
#include "save/UserCacheService.h"
#include "shop/FurnitureBase.h"

// Something to dig at.
class TestRock final : public Component, public IMineTarget, public IDynamiteTarget {
public:
    SceneObject& Transform() const override { return Object(); }
    bool CanBeMined() const override { return hp > 0; }
    void TakeDamage(int damage, const MineAttacker&) override {
        hp -= damage;
        ++hits;
    }
    SceneObject& GetIgnitePosition() const override { return Object(); }
    // High enough that a rock outlasts the digging in a test. At 0 or below it could no longer be
    // mined, and the hits would stop for the wrong reason.
    int hp = 1000000;
    int hits = 0;
};

// Ticks the miner, then the facilities, as the world does.
class TestWorld final : public Component {
public:
    void OnFrame(float seconds) override {
        miner->Tick(seconds);
        for (FurnitureBase* facility : facilities) facility->Tick(seconds);
    }
    // Not owned, and used unchecked in each frame, so it must be set before time first passes.
    PlayerEntity* miner = nullptr;
    std::vector<FurnitureBase*> facilities;
};

// The miner at the beginning of the game, on a wide floor that he sees from behind. His hands and his backpack hold
// what the first upgrades let them hold.
class MinerTest : public TestGame {
protected:
    MinerTest() {
        SceneObject& floor = scene.Root().AddChild("Floor");
        // The box is 1 high with its centre at -0.5, so its top lies at height 0 and the miner can
        // stand at the origin. It reaches 50 to each side.
        Collider::AddTo(floor, {.layer = "Ground", .centre = {0, -0.5f, 0}, .size = {100, 1, 100}});
        floor.Add<GroundEntity>();
        world.miner = &miner;
        visuals.camera.placement = {};
        miner.WakeUp();
    }

    void EnterMine() {
        // CurrentPlaygroundType goes by this saved tool alone, while the miner has a playground
        // and a tool of his own. Both sides must change together. He sleeps during the change and
        // wakes with the new state.
        user.SetEquippedMineTool(1);
        miner.Sleep();
        miner.SetPlayground(PlaygroundType::UnGround_Bronze);
        miner.EquipMineTool(1);
        miner.WakeUp();
    }

    PlaygroundType CurrentPlaygroundType() override {
        return user.GetEquippedMineToolID() > 0 ? PlaygroundType::UnGround_Bronze : PlaygroundType::OnGround;
    }

    // A facility of the town that the miner can use.
    template <class T> T& Build(const std::string& key, PlaceType place, Vector3 where) {
        T& facility = Create<T>(key, where);
        facility.Initialize(*this, place);
        facility.ApplyState(1);
        // Without this the facility would stand in the scene but never be ticked by the world. The
        // list holds plain pointers, so a facility has to outlive the frames that are still
        // played.
        world.facilities.push_back(&facility);
        return facility;
    }

    Ore& MakeOre(OreType type = OreType::Bronze) {
        auto& ore = *resources.Get<Ore>("Ore/Ore.prefab");
        ore.Initialize(*this, type, ids.Next());
        ore.ToIdle();
        return ore;
    }

    TestRock& AddRock(Vector3 place) {
        SceneObject& object = scene.Root().AddChild("Rock", place);
        // Seen from above, the rock reaches 0.7 from its place. One placed 1.5 ahead of him thus
        // begins 0.8 from his middle.
        Collider::AddTo(object, {.layer = "Rock", .centre = {0, 0.5f, 0}, .radius = 0.7f});
        return object.Add<TestRock>();
    }

    Ore& AddOre(Vector3 place) {
        Ore& ore = MakeOre();
        ore.Restore(place);
        return ore;
    }

    float GetPlayerUpgradeValue(PlayerUpgradeType type) override {
        return design.TryGetPlayerUpgradeLevelData(design.GetPlayerUpgradeData(type)->ID, 1)->Value;
    }

    // One buff at a time.
    void BeginBuff(BuffEffectType type, BuffValueMode mode, int value) {
        // The buff is stored before anyone is told, so a listener that asks for its details at
        // once finds the new one.
        buff = {1, type, mode, value};
        buffChanged.Raise(type);
    }
    // The exchange runs before Raise does: listeners hear the type of the buff that ended, and by
    // then it has already been cleared.
    void EndBuff() { buffChanged.Raise(std::exchange(buff, {}).EffectType); }

    Subscription SubscribeBuff(BuffEffectType type, std::function<void(bool isActive)> handler) override {
        return buffChanged.Subscribe([=](BuffEffectType which) {
            if (which == type) handler(true);
        });
    }
    const BuffDetailData* TryGetBuffDetailData(BuffEffectType type) override {
        // Points at the one buff of the fixture, so what it shows changes with the next BeginBuff
        // or EndBuff.
        return buff.EffectType == type ? &buff : nullptr;
    }

    Vector3 Place() const { return miner.Transform().WorldPosition(); }
    float Heading() const { return miner.Transform().Rotation().y; }
    const std::string& Movement() const { return holder.Visual().Movements().State(); }

    Event<BuffEffectType> buffChanged;
    BuffDetailData buff;
    const DesignData& design = scene.services.Get<DesignData>();
    UserCacheService& user = scene.services.Get<UserCacheService>();
    PlayerHolder& holder = Create<PlayerHolder>("Player/Player");
    Vector2 stick;
    // Declared after the event, the tables, the holder and the stick. Members are built in order
    // and destroyed in reverse, so all of these exist for as long as he does.
    PlayerEntity miner{holder, *this, [this] { return stick; }};
    TestWorld& world = scene.Root().AddChild("World").Add<TestWorld>();
};
