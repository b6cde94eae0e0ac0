/*
 * Sends three events through the tracker into a real user cache and reads back what was counted
 * there, for crafted goods and for actions in the UI.
 */
#include <gtest/gtest.h>

#include "contract/GuidanceEvents.h"
#include "contract/TownEvents.h"
#include "data/DesignData.h"
#include "data/names/UserProgressRecordType.h"
#include "ingame/InGameRecordTracker.h"
#include "save/SaveSetup.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"

TEST(InGameRecordTracker, CountsWhatIsCraftedAndWhatIsPressed) {
    const DesignData design("content/journey", [](const std::string& problem) { ADD_FAILURE() << problem; });
    UserCacheService cache(design, {}, [] { return 0; });
    InGameRecordTracker tracker(cache);
    tracker.OnInGameEvent(CraftStand(CraftStandEventType::MakingEnd, ProductType::Axe));
    tracker.OnInGameEvent(CraftStand(CraftStandEventType::MakingStart, ProductType::Axe));
    tracker.OnInGameEvent(UIEvent(UIEventType::OpenWorkbench));
    using enum UserProgressRecordType;
    EXPECT_EQ(cache.GetUserProgressRecord(CraftCompleteCount), 1);
    EXPECT_EQ(cache.GetUserProgressRecord(CraftCompleteCount, ProductType::Axe), 1);
    // One entry serves both questions above: it is kept for the axe, and asking without a product
    // still finds it. The started piece has added nothing, and the opened workbench is counted
    // separately from these records.
    EXPECT_EQ(cache.Data().userProgressRecords.Size(), 1);
    EXPECT_EQ(cache.GetUserUiActionCount(UIEventType::OpenWorkbench), 1);
}
