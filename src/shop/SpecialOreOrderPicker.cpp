/*
 * Picks at random among the orders with the highest unlock level not above the player's, then
 * gathers the rows of the order picked.
 */
#include "shop/SpecialOreOrderPicker.h"

#include <algorithm>

#include "data/tables/SpecialOreOrderData.h"
#include "engine/AnyOf.h"

std::vector<SpecialOreRequirement> SpecialOreOrderPicker::Pick(std::span<const SpecialOreOrderData> rows, int level,
                                                               Random& random) {
    int best = 0;
    std::vector<int> candidates;
    for (const SpecialOreOrderData& row : rows) {
        const bool isFirst = &row == &*std::ranges::find(rows, row.ID, &SpecialOreOrderData::ID);
        // A lower level than the best so far is skipped and a higher one starts the list anew, so
        // rows may come in any order. At level 5, orders of levels 1, 3, 3 and 8 leave the two of
        // level 3.
        if (!isFirst || row.UnlockLevel > level || row.UnlockLevel < best) continue;
        if (row.UnlockLevel > best) candidates.clear();
        best = row.UnlockLevel;
        candidates.push_back(row.ID);
    }
    if (candidates.empty()) return {};

    const int picked = AnyOf(candidates, random);
    std::vector<SpecialOreRequirement> order;
    for (const SpecialOreOrderData& row : rows)
        if (row.ID == picked) order.push_back({row.OreType, row.Quantity, row.Price, row.BonusMultiplier});
    return order;
}
