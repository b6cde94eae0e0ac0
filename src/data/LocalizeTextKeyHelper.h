#pragma once
#include <string>

enum class ConditionType;
enum class DynamiteUpgradeType;
enum class MineToolType;
enum class ProductType;

// Which text of the game says something that has no row of its own.
struct LocalizeTextKeyHelper {
    // What the player must do before an upgrade opens. Empty if there is nothing that he could do.
    static std::string GetUnlockConditionKey(ConditionType condition);

    // Names; None has none, and throws.
    static std::string GetDynamiteUpgradeTypeKey(DynamiteUpgradeType upgradeType);
    static std::string GetMineToolTypeKey(MineToolType toolType);
    static std::string GetWeaponNameKey(ProductType productType);
};
