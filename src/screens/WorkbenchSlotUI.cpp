/*
 * Fills one workbench slot with either the digging power or the digging speed of a tool. Open
 * looks up the player's level and takes the rows for that level and the one after it; Show merges
 * them into what LevelUpgradeSlot expects and passes them to SetOpenState.
 */
#include "screens/WorkbenchSlotUI.h"

#include "data/names/WorkbenchUpgradeType.h"
#include "data/tables/MineToolData.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "data/tables/MineToolDiggingSpeedData.h"
#include "engine/ui/CodeTexts.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<WorkbenchSlotUI> registeredWorkbenchSlotUI;

void WorkbenchSlotUI::Open(const MineToolData& tool, WorkbenchUpgradeType type, std::function<bool()> tryUpgrade) {
    const auto& resources = Service<ResourceService>();
    const auto& user = Service<UserCacheService>();
    // The ID is only the kind of upgrade, so it is the same for every tool; the name joins tool
    // and kind.
    SetID(static_cast<int>(type), ToText(tool.Type) + ToText(type));
    SetRequest(std::move(tryUpgrade));
    if (type == WorkbenchUpgradeType::DiggingPower) {
        const int level = user.GetMineToolDiggingPowerLevel(tool.ID);
        Show("UI_TEXT_UPGRADE_DIGGING_POWER"_text, tool.DiggingPowerIcon,
             resources.TryGetMineToolDiggingPowerData(tool.ID, level),
             resources.TryGetMineToolDiggingPowerData(tool.ID, level + 1));
    } else {
        const int level = user.GetMineToolDiggingSpeedLevel(tool.ID);
        Show("UI_TEXT_UPGRADE_DIGGING_SPEED"_text, tool.DiggingSpeedIcon,
             resources.TryGetMineToolDiggingSpeedData(tool.ID, level),
             resources.TryGetMineToolDiggingSpeedData(tool.ID, level + 1));
    }
}

// The tables of tools have each price in the row that it leads to.
template <class Level>
void WorkbenchSlotUI::Show(const char* nameKey, const std::string& icon, const Level* now, const Level* next) {
    // A copy, so that the table's row stays as it is. At level 3 the values come from row 3 and
    // the price from row 4: with costs of 100 and 150 there, the slot asks for 150. Without a next
    // row the present cost stays.
    Level offered = now ? *now : Level();
    if (next) offered.Cost = next->Cost, offered.CostSP = next->CostSP;
    // Without a row for the present level, nullptr goes on instead of the empty Level made above.
    SetOpenState(UpgradeTexts{.Name = nameKey}, Service<ResourceService>().GetSprite("MineToolIcon", icon),
                 now ? &offered : nullptr, next, [](auto value) { return TextValue(value).Write("0.##"); });
}
