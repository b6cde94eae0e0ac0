/*
 * Hands ores over to a stand, spread over a duration, and leaves none behind. The constructor
 * marks the ores as on their way, Play stores them from the front, and StoreRest settles what is
 * left, at the end of Play or on destruction. Ores that have gone meanwhile are skipped.
 */
#include "ingame/OreTransfer.h"

#include "engine/Animate.h"
#include "engine/Scene.h"
#include "goods/Ore.h"
#include "kit/SceneUtilities.h"
#include "services/ResourceService.h"
#include "shop/OreStand.h"

// Should the game end before they are there, they are on the stand the next time.
OreTransfer::OreTransfer(OreStand* stand, std::span<Ore* const> ores) : stand(stand) {
    for (Ore* ore : ores) {
        ore->SetMisplaced(MisplacedOreState::PlayerTownCarry, stand ? stand->Place() : PlaceType::None);
        this->ores.push_back(ore);
    }
}

// Several in one frame, if there are more than frames: he can't go on before the last one.
Task<> OreTransfer::Play(float duration) {
    const auto all = static_cast<float>(ores.size());
    const auto storeUntil = [&](float share) {
        // Of 10 ores at share 0.25, no more than 7.5 may remain, so three go and 7 stay; at share
        // 1 none stays.
        while (static_cast<float>(ores.size()) > all * (1 - share)) {
            if (!stand || stand->IsVisualFull()) return StoreRest();
            const Ref<Ore> ore = ores.front();
            ores.erase(ores.begin());
            if (ore) Store(*ore, *stand, true);
        }
    };
    if (duration > 0 && !ores.empty()) co_await Animate(duration, Linear, Clock::Real, storeUntil);
    StoreRest();
}

void OreTransfer::Store(Ore& ore, OreStand& stand, bool animate) {
    ore.SetCarryStackVisible(true);
    ore.ToIdle();
    stand.Store(ore, animate);
}

void OreTransfer::StoreRest() {
    std::vector<Ore*> rest;
    // The list is emptied first, so a later call, as by the destructor after Play, finds nothing
    // to do.
    for (const Ref<Ore>& ore : std::exchange(ores, {})) {
        if (!ore) continue;
        ore->SetCarryStackVisible(true);
        ore->ToIdle();
        if (stand) {
            rest.push_back(ore.Get());
        } else {
            ore->Release();
        }
    }
    if (stand) stand->StoreRange(rest);
}

Ore* OreTransfer::CreateOre(const InGameParts& parts, OreType oreType) {
    auto* ore = parts.resources.Get<Ore>("Ore/Ore.prefab");
    if (!ore) return nullptr;
    ore->Initialize(parts.order, oreType, parts.scene.services.Get<TimestampIDGenerator>().Next());
    ore->ToIdle();
    return ore;
}
