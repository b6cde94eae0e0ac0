#pragma once
#include "TestGame.h"
#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/names/PlaygroundType.h"
#include "kit/SceneUtilities.h"
#include "mine/MineLayout.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/OreStand.h"

// The bronze mine as a new player finds it, except that its cart stands in the first room. The miner is a point.
class MineTest : public TestGame {
protected:
    MineTest() {
        stand.Initialize(*this, PlaceType::OreStand_Bronze);
        user.SetPlace(PlaceType::OreContainer_Bronze_Room01, 1);
        Start();
    }

    // As when the phase begins.
    void Start() {
        mine = resources.Get<MineLayout>(ResourceKey::LAYOUT_MINE_MINELAYOUT);
        mine->Build(MineType::Bronze, *design.GetMineLayoutDesignData(MineType::Bronze),
                    [](UnlockBeacon) { return UnlockPaymentType::Gold; });
        mine->Initialize(*this);
        mine->InitializeRailSystem(stand);
        mine->Load();
    }

    void PlayMine(float seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            mine->Tick(1 / 60.0f);
            mine->GetOreContainer().Tick(1 / 60.0f);
            for (std::size_t j = 0; j < ores.size(); ++j) ores[j]->Tick(1 / 60.0f);
            Frame(1 / 60.0f);
        }
    }

    Ore& NewOre() {
        auto& ore = *resources.Get<Ore>(ResourceKey::ORE_ORE);
        ore.Initialize(*this, OreType::Bronze, scene.services.Get<TimestampIDGenerator>().Next());
        return ore;
    }

    Vector3 GetMinePlayerPosition() override { return miner; }
    PlaygroundType CurrentPlaygroundType() override { return PlaygroundType::UnGround_Bronze; }
    void RegisterOre(Ore& ore) override { ores.push_back(&ore); }
    void UnRegisterOre(Ore& ore) override { std::erase(ores, &ore); }

    ResourceService& resources = scene.services.Get<ResourceService>();
    const DesignData& design = resources;
    UserCacheService& user = scene.services.Get<UserCacheService>();
    OreStand& stand = Create<OreStand>("Furniture/OreStand");
    MineLayout* mine = nullptr;
    Vector3 miner;
    std::vector<Ore*> ores;
};
