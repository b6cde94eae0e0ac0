#pragma once
#include "app/Game.h"
#include "contract/InGameOrder.h"
#include "contract/MineCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/PlaceType.h"
#include "data/names/UserProgressRecordType.h"
#include "save/UserCacheService.h"
#include "shop/OreStand.h"

// A player near the end of his journey: everything is built, everybody is hired, all mines are open, nothing is left to
// teach, and big buyers have come before. The world shows it after the next start.
inline void OwnEverything(UserCacheService& user) {
    for (const auto& [place, name] : NamesOf(PlaceType{})) user.SetPlace(place, 1);
    user.SetPlace(PlaceType::Facility_TrainingCenter, 3);
    for (const auto& [type, name] : NamesOf(ContentsUnlockType{})) user.SetContentsUnlocked(type, true);
    user.SetOnboardingMainStep(1000);
    for (const std::string& key : std::vector(user.GetActiveOnboardingSubSteps())) user.CompleteOnboardingSubStep(key);
    user.AddUserProgressRecord(UserProgressRecordType::FirstSpecialCustomerArrivedCount, 1);
    user.AddUserProgressRecord(UserProgressRecordType::FirstSpecialCustomerOfferSpawnedCount, 1);
}

// As if he dug: each mine's stand gets so many ores.
inline void BringOre(InGameOrder& order, int count) {
    for (const OreType ore : {OreType::Bronze, OreType::Silver, OreType::Gold})
        order.RequestInGameCommand(std::make_shared<EnqueueMineOreCommand>(ore, count, 1.0f));
}
