#include <malloc.h>

#include <map>

#include "FullTown.h"
#include "PlayTest.h"
#include "data/DesignData.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/WeaponUpgradeData.h"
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
    void BringMore() {
        if (Sum<OreStand>([](const OreStand& stand) { return stand.Count(); }) > 60) return;
        BringOre(Phase(), 20);
        brought += 60;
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

    // Nobody stays for ever.
    void WatchCustomers() {
        std::map<const CustomerEntity*, float> here;
        for (CustomerEntity* customer : game->scene.Root().FindInChildren<CustomerEntity>()) {
            if (!customer->Object().IsActive()) continue;
            const auto before = cameAt.find(customer);
            here[customer] = before == cameAt.end() ? MinutesPlayed() : before->second;
            longestStay = std::max(longestStay, MinutesPlayed() - here[customer]);
        }
        cameAt = std::move(here);
    }

    int brought = 0;
    float longestStay = 0;  // min
    std::map<const CustomerEntity*, float> cameAt;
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
    cameAt.clear();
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
    std::printf("%d ores, %d weapons, %d of %d gold, longest stay %.1f min, %.1f MB after %.1f\n", brought, forged,
                income, expected, longestStay, BytesInUse() / 1e6, bytes / 1e6);
    EXPECT_LT(BytesInUse(), bytes * 1.05f);
}
