#include "shop/SpecialOreOrderPicker.h"

#include "data/tables/SpecialOreOrderData.h"
#include "engine/AnyOf.h"
#include "engine/OrderedMap.h"

std::vector<SpecialOreRequirement> SpecialOreOrderPicker::Pick(std::span<const SpecialOreOrderData> rows, int level,
                                                               Random& random) {
    OrderedMap<int, int> unlockLevels;  // by order
    for (const SpecialOreOrderData& row : rows)
        if (!unlockLevels.Contains(row.ID)) unlockLevels[row.ID] = row.UnlockLevel;

    int best = -1;
    for (const auto& [id, unlockLevel] : unlockLevels)
        if (unlockLevel <= level) best = std::max(best, unlockLevel);
    std::vector<int> candidates;
    for (const auto& [id, unlockLevel] : unlockLevels)
        if (best >= 0 && unlockLevel == best) candidates.push_back(id);
    if (candidates.empty()) return {};

    const int picked = AnyOf(candidates, random);
    std::vector<SpecialOreRequirement> order;
    for (const SpecialOreOrderData& row : rows)
        if (row.ID == picked) order.push_back({row.OreType, row.Quantity, row.Price, row.BonusMultiplier});
    return order;
}
