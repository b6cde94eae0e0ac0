#pragma once
#include "data/names/ProductType.h"

// Rules of the game that no designer changes. Times are in seconds.
struct ConstantValue {
    static constexpr float PLAYER_MOVE_CONST = 1.85f;

    static constexpr float CUSTOMER_SPAWN_INTERVAL = 3.5f;
    static constexpr float CUSTOMER_LOITER_INTERVAL = 8;
    static constexpr float CUSTOMER_PATIENCE_TIME = 30;
    static constexpr float CUSTOMER_FOLLOW_DURATION = 3;

    static constexpr float CASH_COUNTER_CHECKOUT_DURATION = 4;

    static constexpr float CRAFT_READY_DELAY = 0.2f;
    static constexpr float CRAFT_HOT_METAL_RATIO = 0.7f;  // shares of the crafting time
    static constexpr float CRAFT_DEFORM_STAGE1_RATIO = 0.12f;
    static constexpr float CRAFT_DEFORM_STAGE2_RATIO = 0.46f;

    static constexpr float TRAINING_DUMMY_HP_VIEW_DURATION = 3;

    static constexpr float DISPLAY_WORKER_TAKE_DELAY = 0.5f;  // that he waits for a second weapon
    static constexpr float DISPLAY_WORKER_GIVE_DELAY = 1.5f;  // that he waits for room on a shelf

    static constexpr int EquipSwordID = 1;
    static constexpr int EquipAxeID = 2;
    static constexpr int EquipHammerID = 3;

    // The id of a weapon's rows; 0 when it is none.
    static constexpr int EquipID(ProductType type) {
        switch (type) {
            case ProductType::Sword: return EquipSwordID;
            case ProductType::Axe: return EquipAxeID;
            case ProductType::Hammer: return EquipHammerID;
            default: return 0;
        }
    }

    // Nothing reads these: whoever changes them changes nothing. How long a dummy is mended, `RepairTime` says; what is
    // paid, the weapon; what the guide asks for, its steps in content.
    static constexpr float TRAINING_DUMMY_REPAIR_DURATION = 5;
    static constexpr int CASH_COUNTER_PAYMENT_AMOUNT = 6;
    static constexpr const char* CollectOreMessageKey = "UI_TEXT_ONBOARDING_12";
    static constexpr int CollectOreTargetCount = 10;
};
