/*
 * Animates what the beacon has already booked. Refresh is the base of it all: it stops incoming
 * coins and shows the right pile at once. PlayAdd then takes the pile back to its old size and
 * lets it grow with each coin that lands, while PlayGive empties it and sends coins to the target.
 * Both share movingGolds, which limits how many coins are in the air together.
 */
#include "beacons/GoldBeaconVisualController.h"

#include <algorithm>

#include "engine/Animate.h"
#include "engine/MathUtil.h"
#include "engine/Random.h"
#include "goods/CoinFlight.h"
#include "services/Instantiate.h"
#include "services/NeedSettings.h"

static const Registered<GoldBeaconVisualController> registeredGoldBeaconVisualController;

// A coin on its way. It goes back to the pool in the end, also if its way is cut short.
class GoldBeaconVisualController::BorrowedCoin {
public:
    BorrowedCoin(GoldBeaconVisualController& pile, Vector3 place, float size)
        : pile(pile),
          coin(Instantiate(pile.Service<ResourceService>(), pile.config->sourceGoldTemplate, pile.Object(), place,
                           Vector3{1, 1, 1} * size)) {
        // Counted even if no coin could be had, because the destructor always subtracts one.
        ++pile.movingGolds;
    }
    // A copy would release the coin and lower the count twice.
    BorrowedCoin(const BorrowedCoin&) = delete;
    ~BorrowedCoin() {
        --pile.movingGolds;
        if (coin) pile.Service<ResourceService>().Release(coin.Get());
    }

    explicit operator bool() const { return static_cast<bool>(coin); }
    SceneObject& operator*() const { return *coin; }
    SceneObject* operator->() const { return coin.Get(); }

private:
    GoldBeaconVisualController& pile;
    Ref<SceneObject> coin;
};

void GoldBeaconVisualController::Authored(Fields& field) {
    field("chunkRenderer", chunkRenderer, Required);
    field("config", configKey, Required, AnAsset);
}

void GoldBeaconVisualController::OnCreate() {
    config = &NeedSettings<GoldBeaconConfig>(Service<ResourceService>(), configKey);
    chunkRenderer->Configure(*config);
    // Shows what an earlier Refresh could only remember.
    Refresh(storedGold);
}

void GoldBeaconVisualController::Refresh(int gold) {
    storedGold = gold;
    if (!config) return;  // nobody has seen it yet
    // Must come before the pile is set, or a coin still on its way could change it again
    // afterwards.
    LandAll();
    chunkRenderer->SetVisibleVoxelCount(config->VisibleVoxels(storedGold));
}

// Coins that are still on their way in are at their place at once.
void GoldBeaconVisualController::LandAll() {
    for (Running& coin : std::exchange(addingGolds, {})) coin.Stop();
}

// So many of the slots from `first` to `end`, evenly spread.
static std::vector<int> Spread(int first, int end, int count) {
    std::vector<int> slots;
    for (int i = 0; i < count; ++i)
        slots.push_back(first + static_cast<int>((static_cast<float>(i) + 0.5f) * static_cast<float>(end - first) /
                                                 static_cast<float>(count)));
    return slots;
}

void GoldBeaconVisualController::PlayAdd(int storedGoldAfter) {
    // Refresh overwrites storedGold, so the old amount is saved first. Refresh also leaves the
    // whole new pile on show, which is right if the object is inactive or no coin is free.
    const int before = storedGold;
    Refresh(storedGoldAfter);
    if (!Object().IsActive()) return;
    const int end = chunkRenderer->VisibleVoxelCount();
    const int first = config->VisibleVoxels(before);
    const int count = std::min(end - first, FreeCoins());
    if (count <= 0) return;
    // Back to the old pile. From 4 to 9 gold at 2 per coin it goes from 2 to 5 coins: slots 2, 3
    // and 4 are filled, starting after 0, 0.08 and 0.156 s.
    chunkRenderer->SetVisibleVoxelCount(first);
    float delay = 0;
    float interval = config->emitStartInterval;
    for (const int slot : Spread(first, end, count)) {
        // Relies on Refresh having emptied addingGolds. The last coin brings the pile to `end`,
        // since the last slot that Spread picks may lie below it.
        const bool isLast = std::ssize(addingGolds) + 1 == count;
        addingGolds.push_back(Run(Land(slot, isLast ? end : slot + 1, delay)));
        delay += interval;
        interval = std::max(config->minEmitInterval, interval * (1 - config->emitIntervalDecrease));
    }
}

// Where it lands, the pile has grown up to there.
Task<> GoldBeaconVisualController::Land(int slot, int voxelsAfter, float delay) {
    const Vector2 aside = Service<Random>().InDisc() * config->addStartSpread;
    // Lives in the coroutine, so it is returned when that ends or is stopped. It is taken before
    // the delay and counts as moving while it waits.
    const BorrowedCoin coin(*this, config->addStartOffset + Vector3{aside.x, 0, aside.y}, config->addObjectScale);
    if (coin) {
        co_await Seconds(delay);
        co_await JumpTo(*coin, config->LocalCenter(slot), config->addJumpPower, config->addDuration, config->addEase);
        co_await Seconds(config->addSettleDuration);
    }
    // The pile never shrinks here, even if a later coin arrives first. Without a coin to show, it
    // grows right away.
    chunkRenderer->SetVisibleVoxelCount(std::max(chunkRenderer->VisibleVoxelCount(), voxelsAfter));
}

// Needs the config, so OnCreate must have run. With no coin to send, onComplete is called before
// this returns.
void GoldBeaconVisualController::PlayGive(SceneObject& target, std::function<void()> onComplete) {
    const int before = config->VisibleVoxels(storedGold);
    // Before FreeCoins, so that incoming coins that are stopped here can be used again.
    Refresh(0);
    const int count = std::min(before, FreeCoins());
    if (count <= 0) return onComplete();
    Run(Give(Spread(0, before, count), target, std::move(onComplete)));
}

Task<> GoldBeaconVisualController::Give(std::vector<int> slots, Ref<SceneObject> target,
                                        std::function<void()> onComplete) {
    // These flights are not in addingGolds: gold that comes in meanwhile doesn't stop them, but
    // they do use up free coins. `slots` is never empty, as PlayGive has checked the count.
    for (std::size_t i = 1; i < slots.size(); ++i) Run(Fly(slots[i], target));
    co_await Fly(slots.front(), target);  // all take the same time
    onComplete();
}

Task<> GoldBeaconVisualController::Fly(int slot, Ref<SceneObject> target) {
    const BorrowedCoin coin(*this, config->LocalCenter(slot), config->representativeCoinScale);
    // Then this flight is over at once, and if it was the one Give waits for, onComplete follows
    // without delay.
    if (!coin) co_return;
    coin->SetRotation(Service<Random>().Rotation());
    co_await FlyCoin(*coin, {.target = target,
                             .targetOffset = config->giveTargetOffset,
                             .duration = config->giveTotalDuration,
                             .scatterRadius = config->scatterRadius,
                             .scatterHeight = config->scatterHeight,
                             .crowd = MathUtil::Calc_Percent_Between_A_and_B(10, 16, static_cast<float>(movingGolds)),
                             .spinSpeed = config->giveSpinSpeed});
}
