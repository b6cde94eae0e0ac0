#include "Belongings.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "app/Game.h"
#include "beacons/GoldBeacon.h"
#include "data/names/ActiveCustomerState.h"
#include "goods/MergeProduct.h"
#include "ingame/InGamePhase.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"
#include "shop/CustomerEntity.h"
#include "shop/SpecialCustomerEntity.h"

static bool HasPaid(const CustomerEntity& customer) {
    using enum CustomerEntity::State;
    const auto saved = customer.TryCaptureActiveCustomer();
    const bool isInYard = saved && saved->second.state == ActiveCustomerState::TrainingWaiting;
    const auto state = customer.CurrentState();
    return isInYard || state == Training || state == TrainingExit || state == Leave;
}

// A big buyer is taking it home.
static bool IsSold(const Component& good) {
    const auto* buyer = good.Object().FindInParents<SpecialCustomerEntity>();
    return buyer && (buyer->CurrentState() == SpecialCustomerEntity::State::SatisfiedLeave ||
                     buyer->CurrentState() == SpecialCustomerEntity::State::DissatisfiedLeave);
}

Belongings BelongingsIn(const Game& game) {
    const auto& phase = static_cast<InGamePhase&>(game.scene.services.Get<InGameOrder>());
    const BrannicManager& world = phase.World();
    const UserCacheService& user = game.bootstrap->userCache;
    const UserDataRuntime& data = user.Data();
    Belongings all;

    const auto isLeaving = [](const auto& removed, const auto* goods) {
        return std::ranges::count(removed, goods) > 0;
    };
    for (const auto& [key, ore] : data.droppedOres) ++all["ore " + ToText(ore.oreType)];
    for (const Ore* ore : world.Ores) {
        const bool liesInMine = ore->Address().type == AddressType::MineRoom && !ore->TryCaptureMisplaced();
        if (!isLeaving(world.RemovedOres, ore) && !liesInMine && !IsSold(*ore)) ++all["ore " + ToText(ore->Type())];
    }
    const auto weapon = [](const ForgedGood& good) { return ToText(good.Type()) + " of " + ToText(good.Material()); };
    for (const Product* product : world.Products)
        if (!isLeaving(world.RemovedProducts, product) && !IsSold(*product)) ++all[weapon(*product)];
    for (const MergeProduct* bought : game.scene.Root().FindInChildren<MergeProduct>()) {
        const auto* owner = bought->Object().FindInParents<CustomerEntity>();
        if (bought->Object().IsActive() && !(owner && HasPaid(*owner))) all[weapon(*bought)] += bought->MergeLevel();
    }

    all["gold"] = user.GetGold();
    all["special ore"] = user.GetSpecialOre() + data.droppedMinerals.Size();
    all["gold at the counter"] = world.GetGoldBeacon(SaleType::CashCounter)->StoredGold();
    all["gold in the yard"] = world.GetGoldBeacon(SaleType::TrainingCenter)->StoredGold();
    all["experience"] = user.GetExp();
    for (const auto& [pad, paid] : data.unlockPaymentProgress) all["paid for " + ToText(pad)] = paid;
    for (const auto& [place, state] : data.places) all[ToText(place)] = state;
    for (const auto& [room, rocks] : data.rocksByRoom)
        for (const auto& [index, rock] : rocks)
            all["rocks of " + ToText(room.mineType) + " " + std::to_string(room.roomIndex + 1)] += rock.currentHp;
    return all;
}

void ExpectSame(const Belongings& before, const Belongings& after, const std::string& when) {
    const auto countIn = [](const Belongings& all, const std::string& what) {
        const auto found = all.find(what);
        return found == all.end() ? 0 : found->second;
    };
    for (const auto& [what, count] : before) EXPECT_EQ(countIn(after, what), count) << what << when;
    for (const auto& [what, count] : after)
        if (!before.contains(what)) EXPECT_EQ(count, 0) << "new: " << what << when;
}
