/*
 * Turns a cheat command into a change of the running game, in two steps. EffectOf judges whether
 * the command is possible at this moment and, if so, returns a function that will do it; Execute
 * runs that function at once, while CanExecute only looks whether there is one. Building an effect
 * must therefore change nothing in the game. The effects hold bare pointers and references to
 * stands, mines and gold, so they are meant to be run right after they are built, not kept.
 */
#include "devtools/CheatActions.h"

#include "contract/InGameOrder.h"
#include "data/DesignData.h"
#include "data/tables/LevelData.h"
#include "goods/Product.h"
#include "ingame/BrannicManager.h"
#include "ingame/OreTransfer.h"
#include "ingame/TradeOrders.h"
#include "offers/FieldRewardOfferController.h"
#include "reports/AnalyticsService.h"
#include "reports/LogReports.h"
#include "save/AnalyticsUserState.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerManager.h"
#include "shop/TrainingDummy.h"

CheatActionResult CheatActions::Execute(const CheatCommand& command) {
    // A command can fail at two points: the effect is empty, or it runs and returns nothing. Both
    // end as Unavailable. An applied amount of 0 is still a value and so counts as success.
    const Effect effect = EffectOf(command);
    const std::optional<int> applied = effect ? effect() : std::nullopt;
    return applied ? CheatActionResult::Success(*applied) : CheatActionResult::Unavailable();
}

// Tests go in the condition given to `when`, because CanExecute sees only those. What can be known
// only by trying is left to the effect, which then returns nothing.
CheatActions::Effect CheatActions::EffectOf(const CheatCommand& command) const {
    const int amount = command.amount;
    UserCacheService& user = game.parts.user;
    // The effect is already built when the condition is tested, even if it is then dropped. A
    // lambda below may therefore capture a null pointer, but it must not follow one until it is
    // called.
    const auto when = [](bool isPossible, Effect effect) { return isPossible ? std::move(effect) : Effect(); };
    // Does something that can't fail.
    const auto just = [](int applied, std::function<void()> act) {
        // The comma runs `act` first and then yields the amount fixed beforehand, so the reported
        // number is what was asked for, not something measured.
        return [applied, act = std::move(act)] { return act(), std::optional(applied); };
    };

    switch (command.action) {
        using enum CheatAction;
        case AddGold: return when(amount > 0, just(amount, [&user, amount] { user.AddGold(amount); }));
        case AddSpecialOre: return when(amount > 0, just(amount, [&user, amount] { user.AddSpecialOre(amount); }));
        case AddUserProgressRecord:
            // None names no record, so it is refused together with amounts of 0 or less.
            return when(command.userProgressRecord != UserProgressRecordType::None && amount > 0,
                        just(amount, [&user, command] {
                            user.AddUserProgressRecord(command.userProgressRecord, command.amount);
                        }));
        case ResetGuideQuest: return just(1, [&user] { user.ResetGuideQuestProgress(); });
        case SendAnalyticsUserState:
            return just(1, [this] {
                const Log& log = game.parts.scene.log;
                const AnalyticsUserState state = game.parts.order.GetAnalyticsUserState();
                log.Info(state.Text());
                LogReports(log).SendVerbose("analytics_user_state_cheat",
                                            AnalyticsService::CreateUserStateParameters(state));
            });

        case AddExp:
        case FillExpToNextLevel: {
            // Both actions ask this, so AddExp is refused at the end of the levels too, although
            // it gives its own amount rather than the missing one.
            const int missing = MissingExpToNextLevel();
            const int exp = command.action == AddExp ? amount : missing;
            // An amount of 0 or less passes the condition, since only `missing` is tested there,
            // and is refused when the effect runs.
            return when(missing >= 0, [this, exp]() -> std::optional<int> {
                if (exp <= 0) return {};
                game.trade.GiveExpToPlayer(exp, {});
                return exp;
            });
        }
        case AddGoldBeacon: {
            // Null for a target that is not a gold pile or whose pile is inactive; the condition
            // below then refuses before the pointer is used.
            GoldBeacon* gold = GoldOf(command.target);
            return when(amount > 0 && gold, just(amount, [gold, amount] { gold->AddGold(amount); }));
        }

        case BreakCurrentMineRocks:
        case ReleaseCurrentMineOres: {
            // Looked up by the playground the player is in now. Without a mine layout for it both
            // actions are refused.
            MineLayout* mine = game.parts.world.GetMineLayout(game.parts.order.CurrentPlaygroundType());
            if (command.action == ReleaseCurrentMineOres)
                return when(mine, just(1, [mine] { mine->ReleaseCurrentRoomDroppedOres(); }));
            return when(mine, [mine]() -> std::optional<int> {
                // The outcome is read from the mine's progress: if it is the same before and
                // after, no rock was broken and the command counts as refused.
                const float before = mine->GetProgress();
                mine->BreakFirstUnclearedRoomRocks();
                if (mine->GetProgress() == before) return {};  // near the miner, none are left
                return 1;
            });
        }
        case BreakAllDummies:
            // Needs only the town. If no dummy is active, the effect still succeeds, with 0
            // applied.
            return when(bool(game.parts.world.Town), [this] { return std::optional(this->BreakAllDummies()); });

        case AddOre:
        case AddProduct:
        case FillOreToMax:
        case FillProductToMax: {
            const Stand stand = StandOf(command.target);
            // A fill takes its count from the free room, an add from the command. With 3 places
            // free, a fill puts 3 goods, an add of 2 puts 2, and an add of 4 is refused whole
            // instead of being cut to 3.
            const bool fills = command.action == FillOreToMax || command.action == FillProductToMax;
            const int count = fills ? stand.space : amount;
            // An unknown or unbuilt stand has room 0, and no count is both above 0 and at most 0.
            // So the null holder that comes with it is never dereferenced in the effect.
            return when(count > 0 && count <= stand.space,
                        [this, command, stand, count] { return Put(command, *stand.holder, count); });
        }

        case ForceSpawnSpecialCustomerForProduct:
        case ForceSpawnSpecialCustomerForOre: {
            SpecialCustomerManager& buyers = game.specialCustomers;
            const bool ofOre = command.action == ForceSpawnSpecialCustomerForOre;
            // Products and ores have separate visits, and only the chosen one must be idle. The
            // ore visit must be enabled as well.
            const bool isIdle = buyers.Visits(ofOre).CurrentState() == SpecialCustomerLifecycleStateForProduct::Idle;
            return when(
                isIdle && (!ofOre || buyers.IsEnabledForOre()), [&buyers, command, ofOre]() -> std::optional<int> {
                    buyers.Start();
                    // The command's amount is 0 unless set, so a missing one becomes a single
                    // piece. The call for an ore of type None takes no quantity, so there the
                    // amount has no influence.
                    const int quantity = std::max(1, command.amount);
                    const bool comes = !ofOre ? buyers.TryForceSpawnFromIdleForProduct(command.productType, quantity)
                                       : command.oreType == OreType::None
                                           ? buyers.TryForceSpawnFromIdleForOre()
                                           : buyers.TryForceSpawnFromIdleForOre(command.oreType, quantity);
                    // The applied number counts the customer, not the pieces wanted: it is 1 for
                    // any quantity.
                    return comes ? std::optional(1) : std::nullopt;
                });
        }
        case DespawnSpecialCustomerForProduct:
        case DespawnSpecialCustomerForOre: {
            // The same lifecycle object is tested for a customer now and told to send it away
            // later, so product and ore visits can't be mixed up.
            SpecialCustomerLifecycle& visits =
                game.specialCustomers.Visits(command.action == DespawnSpecialCustomerForOre);
            return when(visits.Customer(), just(1, [&visits] { visits.SendAway(); }));
        }

        case Consume:
        case Receive: {
            // Both methods take an order and return the same kind of result, so a member pointer
            // picks one and the rest of the code is shared.
            const auto trade = command.action == Consume ? &TradeOrders::TryConsume : &TradeOrders::TryReceive;
            return when(command.itemOrder.IsValid(), [this, order = command.itemOrder, trade]() -> std::optional<int> {
                if ((game.trade.*trade)(order) != TradableOperationResult::Success) return {};
                // Value2 is reported as the amount, whatever the item type.
                return order.Value2;
            });
        }
        case SpawnFieldRewardOffer: {
            const int offer = command.fieldRewardOfferID;
            // The offer is asked twice: CanSpawnForCheat lets CanExecute answer without spawning,
            // and TrySpawnForCheat may still refuse when it comes to it.
            return when(offer > 0 && game.parts.world.Player && game.offers.CanSpawnForCheat(offer),
                        [this, offer]() -> std::optional<int> {
                            if (!game.offers.TrySpawnForCheat(offer)) return {};
                            return 1;
                        });
        }
    }
    // Reached only with a number that is no named action, as each named one returns above. The
    // empty effect means refusal.
    return {};
}

// What is not built has no room.
CheatActions::Stand CheatActions::StandOf(CheatTarget target) const {
    using enum PlaceType;
    // Indexed by the number of the CheatTarget, so both must keep the same order. The workbenches
    // stand here twice, for their material and for their output: AxeMaterial is 5 and AxeOutput is
    // 8, and both lead to Workbench_Axe.
    static constexpr PlaceType places[] = {None,
                                           OreStand_Bronze,
                                           OreStand_Silver,
                                           OreStand_Gold,
                                           Workbench_Sword,
                                           Workbench_Axe,
                                           Workbench_Hammer,
                                           Workbench_Sword,
                                           Workbench_Axe,
                                           Workbench_Hammer,
                                           DisplayStand_Sword_01,
                                           DisplayStand_Sword_02,
                                           DisplayStand_Axe_01,
                                           DisplayStand_Axe_02,
                                           DisplayStand_Hammer_01,
                                           DisplayStand_Hammer_02};
    const auto index = static_cast<std::size_t>(target);
    // The gold piles, 16 and 17, lie beyond the 16 entries and are no stands. A negative number
    // becomes huge in the cast and ends here too.
    if (index >= std::size(places)) return {};
    const BrannicManager& world = game.parts.world;
    // The place alone does not tell the class of what is built there, so each kind is tried in
    // turn; each also measures its free room in its own way.
    if (auto* ores = world.FindBuilt<OreStand>(places[index])) return {ores, ores->Capacity() - ores->Count()};
    if (auto* shelf = world.FindBuilt<DisplayStand>(places[index]))
        return {shelf, shelf->FocusCapacity() - shelf->Size()};
    const auto* forge = world.FindBuilt<CraftMakingStand>(places[index]);
    if (!forge) return {};
    // Separates the two halves of the workbench entries: 4 to 6 mean the material stand, 7 to 9
    // the output.
    if (target <= CheatTarget::HammerMaterial) return {&forge->MaterialStand(), forge->MaterialStand().Space()};
    return {&forge->OutputStand(), forge->OutputStand().Space()};
}

// Makes the goods one at a time and hands each to the stand. The caller has compared the count
// with the free room, yet making or taking a good can still fail, and then nothing is returned
// instead of a partial count.
std::optional<int> CheatActions::Put(const CheatCommand& command, IObjectHolder& stand, int count) const {
    const bool isOre = command.action == CheatAction::AddOre || command.action == CheatAction::FillOreToMax;
    const auto create = [&]() -> IObject* {
        if (isOre) return OreTransfer::CreateOre(game.parts, command.oreType);
        auto* weapon = game.parts.resources.Get<Product>("Product/Product.prefab");
        // A product is given its weapon type and its ore before any stand sees it.
        if (weapon) weapon->Initialize(game.parts.order, command.productType, command.oreType);
        return weapon;
    };
    for (int i = 0; i < count; ++i) {
        IObject* good = create();
        if (!good) return {};
        if (stand.TryTake(*good, nullptr)) continue;
        // The stand did not take this one, so nothing else holds it and it has to be released
        // here.
        good->Release();
        return {};
    }
    return count;
}

// Relies on the two gold piles being the last targets: lower numbers are refused, 16 is the
// counter, and what is above it counts as the training center. An inactive pile is treated like a
// missing one.
GoldBeacon* CheatActions::GoldOf(CheatTarget target) const {
    if (target < CheatTarget::CashCounterGoldBeacon) return nullptr;
    const bool isOfCounter = target == CheatTarget::CashCounterGoldBeacon;
    GoldBeacon* gold = game.parts.world.GetGoldBeacon(isOfCounter ? SaleType::CashCounter : SaleType::TrainingCenter);
    return gold && gold->Object().IsActive() ? gold : nullptr;
}

int CheatActions::BreakAllDummies() const {
    int count = 0;
    // Dummies are picked out of all furniture by their class; inactive ones are neither hit nor
    // counted.
    for (FurnitureBase* furniture : game.parts.world.FurnitureBases)
        if (auto* dummy = dynamic_cast<TrainingDummy*>(furniture); dummy && dummy->Object().IsActive()) {
            dummy->TakeDamage(dummy->Hp());  // that number is seen over it
            ++count;
        }
    return count;
}

// RequireTotalExp is a total, so what the player already has is taken off: 500 required and 420
// owned leave 80. Having more than required gives 0, which stays distinct from -1.
int CheatActions::MissingExpToNextLevel() const {
    const int level = game.parts.user.GetLevel();
    const LevelData* next = game.parts.design.GetLevelData(level + 1);
    // Data must exist for the next level and for the one after it. With data up to level 10, a
    // player at level 8 gets a number and one at level 9 gets -1.
    if (!next || !game.parts.design.GetLevelData(level + 2)) return -1;
    return std::max(0, next->RequireTotalExp - game.parts.user.GetExp());
}
