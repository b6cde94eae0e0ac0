#include <malloc.h>

#include <map>

#include "FullTown.h"
#include "PlayTest.h"
#include "data/DesignData.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/WeaponUpgradeData.h"
#include "save/SnapshotEntries.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/CustomerEntity.h"
#include "shop/DisplayStand.h"
#include "shop/LoadWorker.h"
#include "shop/TrainingCenter.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
static std::size_t BytesInUse() { return __sanitizer_get_current_allocated_bytes(); }
#else
static std::size_t BytesInUse() { return mallinfo2().uordblks; }
#endif

// A town that runs by itself for an hour. The miner stands about; ore comes as if he dug. What comes in must come out.
class FullTown : public PlayTest {
protected:
    static constexpr ProductType weapons[] = {ProductType::Sword, ProductType::Axe, ProductType::Hammer};

    void SetUp() override {
        OwnEverything(User());
        Restart();
        BringMore();
    }
    void Restart() {
        Quit();
        Start();
    }

    void PlayMinutes(float minutes) {
        for (int second = 0; second < minutes * 60; ++second) {
            Play(1);
            if (second % 20 == 0) BringMore();
            WatchCustomers();
        }
    }
    // More than is forged, as in any late game: the finest goes first, and the rest waits. No stand gets more than it
    // holds.
    void BringMore() {
        constexpr int each = 20;
        const int capacity = World().GetTargetOreStand(OreType::Bronze)->Capacity();
        if (Sum<OreStand>([](const OreStand& stand) { return stand.Count(); }) > capacity - each) return;
        BringOre(Phase(), each);
        brought += 3 * each;
    }

    template <class Thing, class Count> int Sum(Count count) const {
        int sum = 0;
        for (FurnitureBase* furniture : World().FurnitureBases)
            if (const auto* thing = dynamic_cast<const Thing*>(furniture)) sum += count(*thing);
        return sum;
    }
    template <class Carrier> int InHands() const {
        int sum = 0;
        for (WorkerBase* worker : World().Workers)
            if (const auto* carrier = dynamic_cast<const Carrier*>(worker)) sum += carrier->HandCount();
        return sum;
    }
    int Forged(ProductType weapon) const {
        return static_cast<int>(User().GetUserProgressRecord(UserProgressRecordType::CraftCompleteCount, weapon));
    }
    int OreThere() const {
        return Sum<OreStand>([](const OreStand& stand) { return stand.Count(); }) + InHands<LoadWorker>() +
               Sum<CraftMakingStand>([](const CraftMakingStand& forge) {
                   return forge.MaterialStand().MaterialCount() + forge.HasOre();
               });
    }
    int ForSale(ProductType weapon) const {
        return Sum<CraftMakingStand>([&](const CraftMakingStand& forge) {
                   return forge.Type() == weapon ? forge.OutputStand().Count() : 0;
               }) +
               Sum<DisplayStand>([&](const DisplayStand& shelf) { return shelf.Type() == weapon ? shelf.Size() : 0; });
    }
    int PriceOf(ProductType weapon) const {
        return game->bootstrap->resources.TryGetWeaponUpgradeData(static_cast<int>(weapon) + 1, 0)->SellPrice;
    }

    // Nobody stays for ever, and few leave without anything.
    void WatchCustomers() {
        std::map<const CustomerEntity*, Visit> here;
        for (const CustomerEntity* customer : game->scene.Root().FindInChildren<CustomerEntity>()) {
            if (!customer->Object().IsActive()) continue;
            const auto before = visits.find(customer);
            if (before == visits.end()) ++visitors;
            Visit& visit = here[customer] = before == visits.end() ? Visit{MinutesPlayed()} : before->second;
            longestStay = std::max(longestStay, MinutesPlayed() - visit.since);
            const bool isAngry = customer->CurrentState() == CustomerEntity::State::AngryLeave;
            if (isAngry && !visit.isAngry) ++angry[WhyAngry(customer->Intent())];
            visit.isAngry = isAngry;
        }
        visits = std::move(here);
    }
    std::string WhyAngry(const CustomerIntent& wish) const {
        std::string instead = ", but the shelf was empty";
        for (FurnitureBase* furniture : World().FurnitureBases) {
            const auto* shelf = dynamic_cast<const DisplayStand*>(furniture);
            if (!shelf || shelf->Type() != wish.productType) continue;
            for (const DisplaySlotSnapshotEntry& weapon : shelf->CaptureDisplaySnapshot()) {
                if (ToBaseType(weapon.oreType) == wish.oreType) return ToText(wish.oreType) + ", and it was there";
                instead = ", but only other metals were there";
            }
        }
        return ToText(wish.oreType) + instead;
    }

    int brought = 0;
    float longestStay = 0;  // min

    struct Visit {
        float since;  // min
        bool isAngry = false;
    };
    std::map<const CustomerEntity*, Visit> visits;
    int visitors = 0;
    std::map<std::string, int> angry;  // how many left without anything, and why
};

// PLAY_MINUTES=60 plays the whole hour.
TEST_F(FullTown, NothingIsLostOrDoubledAndNobodyIsStuck) {
    const char* minutes = std::getenv("PLAY_MINUTES");
    const float half = (minutes ? std::stof(minutes) : 6) / 2;
    PlayMinutes(half);
    const std::size_t bytes = BytesInUse();
    const int oreBefore = OreThere();
    const int goldBefore = World().GetGoldBeacon(SaleType::CashCounter)->StoredGold();
    Restart();
    visits.clear();
    EXPECT_EQ(OreThere(), oreBefore);
    EXPECT_EQ(World().GetGoldBeacon(SaleType::CashCounter)->StoredGold(), goldBefore);
    PlayMinutes(half);

    int forged = 0;
    int expected = 0;
    for (const ProductType weapon : weapons) {
        EXPECT_GT(Forged(weapon), half) << ToText(weapon) << "s are hardly forged.";
        forged += Forged(weapon);
        expected += (Forged(weapon) - ForSale(weapon)) * PriceOf(weapon);
    }
    EXPECT_EQ(brought, OreThere() + forged) << "Ore was lost or doubled.";
    const int income = World().GetGoldBeacon(SaleType::CashCounter)->StoredGold();
    EXPECT_LE(income, expected) << "More was paid than was sold.";
    constexpr int onTheWay = 30;  // weapons in the hands of shelf keepers and customers
    EXPECT_GE(income, expected - onTheWay * PriceOf(ProductType::Hammer)) << "Weapons have vanished.";
    EXPECT_GT(World().GetGoldBeacon(SaleType::TrainingCenter)->StoredGold(), 0);
    EXPECT_LT(longestStay, 5) << "A customer never goes home.";
    int disappointed = 0;
    for (const auto& [why, count] : angry) {
        std::printf("%d of %d left angry: he wanted %s.\n", count, visitors, why.c_str());
        disappointed += count;
    }
    constexpr int whileShelvesFill = 20;
    EXPECT_LE(disappointed, whileShelvesFill + visitors / 50) << "See displayStandIntentThreshold in GameConfig.json.";
    std::printf("%d ores, %d weapons, %d of %d gold, longest stay %.1f min, %.1f MB after %.1f\n", brought, forged,
                income, expected, longestStay, BytesInUse() / 1e6, bytes / 1e6);
    EXPECT_LT(BytesInUse(), bytes * 1.05f);
}
