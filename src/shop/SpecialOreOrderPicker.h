#pragma once
#include <span>
#include <vector>

class Random;
enum class OreType;
struct SpecialOreOrderData;

// One kind of ore that a big buyer wants, and what he pays for each of it; for a complete order, so many times that.
struct SpecialOreRequirement {
    OreType oreType{};
    int quantity = 0;
    int price = 0;
    int bonusMultiplier = 1;
};

// Chooses what the next big buyer of ore wants.
class SpecialOreOrderPicker {
public:
    // One of the orders that came with the highest level that the player has reached. Empty: there is none yet. The
    // first row of an order says when it comes.
    static std::vector<SpecialOreRequirement> Pick(std::span<const SpecialOreOrderData> rows, int level,
                                                   Random& random);
};
