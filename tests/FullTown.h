#pragma once
#include "app/Game.h"
#include "contract/InGameOrder.h"
#include "contract/MineCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/PlaceType.h"
#include "save/UserCacheService.h"
#include "shop/OreStand.h"

// A player near the end of his journey: everything is built, everybody is hired, all mines are open, and nothing is
// left to teach. The world shows it after the next start.
inline void OwnEverything(UserCacheService& user) {
    for (const auto& [place, name] : NamesOf(PlaceType{})) user.SetPlace(place, 1);
    user.SetPlace(PlaceType::Facility_TrainingCenter, 3);
    for (const auto& [type, name] : NamesOf(ContentsUnlockType{})) user.SetContentsUnlocked(type, true);
    user.SetOnboardingMainStep(1000);
    for (const std::string& key : std::vector(user.GetActiveOnboardingSubSteps())) user.CompleteOnboardingSubStep(key);
}

// As if he dug: each mine's stand gets so many ores.
inline void BringOre(InGameOrder& order, int count) {
    for (const OreType ore : {OreType::Bronze, OreType::Silver, OreType::Gold})
        order.RequestInGameCommand(std::make_shared<EnqueueMineOreCommand>(ore, count, 1.0f));
}
