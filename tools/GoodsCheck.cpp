#include "GoodsCheck.h"

#include "PlayCheck.h"
#include "data/ResourceKey.h"
#include "data/names/RockDestructionCause.h"
#include "data/tables/MineToolUnlockPickupData.h"
#include "data/tables/RockData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "engine/Format.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Collider.h"
#include "goods/Dynamite.h"
#include "goods/MergeProduct.h"
#include "goods/MineTool.h"
#include "goods/MineToolUnlockPickup.h"
#include "goods/OreVisual.h"
#include "goods/Product.h"
#include "goods/ProductVisual.h"
#include "goods/Rock.h"
#include "goods/RockVisual.h"
#include "mine/BombBarrel.h"
#include "mine/ImmortalRock.h"
#include "shop/Outfits.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/SpecialCustomerVisual.h"

namespace {

// What comes only while somebody plays would show only then what it lacks: at the first blow, or when the first axe is
// forged. So each is made here once, in all its looks, and does what it is there for.
class GoodsCheck : PlayCheck {
public:
    GoodsCheck() : PlayCheck(false) {}

    std::vector<std::string> Run() {
        MakeLoot();
        MakeRocks();
        MakeWeapons();
        MakeTools();
        MakePeople();
        for (int i = 0; i < 300 && faults.empty(); ++i) game.Frame(1 / 60.0f);
        return std::move(faults);
    }

private:
    void Try(const std::string& key, const std::function<void()>& make) {
        try {
            game.scene.MakeWhole(make);
        } catch (const std::exception& error) {
            Need(false, "content/templates/" + key.substr(0, key.find(".prefab")) + ".json: " + error.what());
        }
    }

    // One sees it, and whoever looks for it in its layer finds it.
    template <class T>
    void Make(const std::string& key, const std::function<void(T&)>& use, const std::string& layer = "") {
        Try(key, [&] {
            T* made = resources.Get<T>(key, phase.GetPlayerPosition());
            if (!made) throw std::runtime_error("it must be a " + NameOf(typeid(T)));
            if (!resources.IsPooled(key))
                throw std::runtime_error("catalogue.tsv must call it Pooled, or it never goes");
            use(*made);
            made->Object().template Need<Visual>();
            const auto isFound = [&](const Collider* collider) {
                return collider->Layer() & game.physics.layers.Mask({layer});
            };
            if (!layer.empty() && std::ranges::none_of(made->Object().template FindInChildren<Collider>(), isFound))
                throw std::runtime_error("it has no Collider in the layer " + layer);
        });
    }

    void MakeLoot() {
        const auto drop = [&](RockLoot& loot) { loot.Drop(phase.GetPlayerPosition(), {}); };
        for (const auto& [type, name] : NamesOf(OreType{})) {
            if (type == OreType::None) continue;
            Make<OreVisual>(GetResourceKey(type), [&](OreVisual& look) { look.Initialize(type); });
            Make<Ore>(
                ResourceKey::ORE_ORE, [&](Ore& ore) { ore.Initialize(phase, type, 1), drop(ore); }, "Pickup");
        }
        Make<Mineral>(
            ResourceKey::MINERAL_MINERAL, [&](Mineral& ore) { ore.Initialize(phase, 1), drop(ore); }, "Pickup");
    }

    void MakeRocks() {
        const MineAttacker miner(MineAttackerType::Player, World().Player->Transform(), MineToolType::Pickaxe,
                                 RockDestructionCause::Unknown);
        for (const RockData& data : sheets.GetAll<RockData>()) {
            for (const std::string& look : {GetSimpleRockKey(data.Visual), GetDetailRockKey(data.Visual)})
                Make<RockVisual>(look, [&](RockVisual& rock) { rock.OnHit(miner.transform); });
            Make<Rock>(
                ResourceKey::ROCK_ROCK,
                [&](Rock& rock) {
                    rock.Initialize(phase, data.ID);
                    for (const int damage : {1, 1'000'000'000}) rock.TakeDamage(damage, miner);
                },
                "Rock");
        }
        Make<ImmortalRock>(
            ResourceKey::ROCK_IMMORTALROCK,
            [&](ImmortalRock& rock) {
                rock.Initialize(MineType::Bronze, *World().GetMineLayout(MineType::Bronze)->GetRoom(1));
            },
            "Rock");
        Make<BombBarrel>(
            ResourceKey::BOMBBARREL_BOMBBARREL,
            [&](BombBarrel& barrel) {
                barrel.Initialize(phase, 2);
                for (int i = 0; i < 2; ++i) barrel.TakeDamage(1, miner);
            },
            "BombBarrel");
        Make<Dynamite>(
            ResourceKey::DYNAMITE_DYNAMITE,
            [&](Dynamite& dynamite) {
                dynamite.Initialize(phase);
                dynamite.Ignite();
            },
            "Pickup");
    }

    void MakeWeapons() {
        constexpr OreType metal = OreType::Bronze;
        for (const WeaponUpgradeData& step : sheets.GetAll<WeaponUpgradeData>())
            Make<ProductVisual>(
                Format(ResourceKey::PRODUCT_VISUAL_FORMAT, {ToText(ProductType(step.ID - 1)), step.Level}),
                [](ProductVisual& look) { look.Initialize(metal); });
        Make<Product>("Product/Product.prefab",
                      [&](Product& sword) { sword.Initialize(phase, ProductType::Sword, metal); });
        Make<MergeProduct>("Product/MergeProduct.prefab",
                           [](MergeProduct& sword) { sword.Initialize(ProductType::Sword, metal); });
    }

    void MakeTools() {
        for (const MineToolData& data : sheets.GetAll<MineToolData>())
            Make<MineTool>("MineTool/MineTool.prefab", [&](MineTool& tool) { tool.Initialize(data); });
        for (const MineToolUnlockPickupData& data : sheets.GetAll<MineToolUnlockPickupData>())
            Make<MineToolUnlockPickup>(
                ResourceKey::MINETOOL_UNLOCKPICKUP_MINETOOLUNLOCKPICKUP,
                [&](MineToolUnlockPickup& tool) { tool.Initialize(data.ID, phase); }, "Zone");
    }

    void MakePeople() {
        for (int i = 1; i <= 6; ++i)
            Make<CustomerEntity>(
                "Customer/Customer.prefab",
                [&](CustomerEntity& customer) {
                    const Ref body =
                        resources.Get(Format(ResourceKey::HUMAN_FORMAT, {i}), customer.Object(), Vector3{});
                    body->Need<Outfits>().Wear(1);
                    customer.Initialize(phase, *body, nullptr);
                },
                "People");
        Make<SpecialCustomerEntity>(
            "Customer/SpecialCustomer.prefab",
            [&](SpecialCustomerEntity& buyer) {
                const Ref body = resources.Get<SpecialCustomerVisual>("Human/Special/SpecialHuman1.prefab",
                                                                      buyer.Object(), Vector3{});
                buyer.Initialize(
                    phase, *body,
                    std::make_unique<SpecialCustomerIntentForOre>(std::vector<SpecialOreRequirement>(), 1.0f));
                buyer.ComeFrom(*phase.GetCustomerSpawnPoint());
            },
            "Zone");
    }

    InGamePhase& phase = Phase();
};

}  // namespace

std::vector<std::string> FindGoodsFaults() { return GoodsCheck().Run(); }
