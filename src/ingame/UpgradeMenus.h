#pragma once
#include "ingame/InGameParts.h"

class Upgrades;
struct UICommand;

// The popups in which the player buys upgrades, and the buttons of the HUD that open them.
class UpgradeMenus {
public:
    UpgradeMenus(const InGameParts& parts, Upgrades& upgrades) : parts(parts), upgrades(upgrades) {}

    // A quest's own shortcut opens them without the event: it must not count as the player's doing.
    void OpenPlayerUpgradeUI(bool sendOpenEvent = true);
    void OpenWorkerUpgradeUI(bool sendOpenEvent = true);
    void OpenWeaponUpgradeUI(bool sendOpenEvent = true);

    bool TryControl(const UICommand& command);  // false: it is about something else

private:
    InGameParts parts;
    Upgrades& upgrades;
};
