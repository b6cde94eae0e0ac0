#pragma once
#include "ingame/InGameParts.h"

class SceneObject;
class Upgrades;
enum class MineToolType;
enum class PlaceType;

// The popups in which the player buys upgrades and chooses tools, and the buttons of the HUD that open them.
class UpgradeMenus {
public:
    UpgradeMenus(const InGameParts& parts, Upgrades& upgrades) : parts(parts), upgrades(upgrades) {}

    // A quest's own shortcut opens them without the event: it must not count as the player's doing.
    void OpenPlayerUpgradeUI(bool sendOpenEvent = true, int unlockSlot = -1);
    void OpenWorkerUpgradeUI(bool sendOpenEvent = true);
    void OpenWeaponUpgradeUI(bool sendOpenEvent = true);

    // Of one stand or training dummy. The camera looks at it until the popup is closed.
    void OpenFacilityUpgradeUI(PlaceType place);

    // Of what the miner digs with. In a mine, the popup of dynamite also shows how much there is.
    void OpenDynamiteUpgradeUI();
    void OpenWorkbenchUI(MineToolType initialTool);
    void OpenMineToolUI();
    void OpenMineToolUnlockUI(MineToolType type);

private:
    void FocusFacility(SceneObject* facility);  // nullptr: back to the miner

    InGameParts parts;
    Upgrades& upgrades;
};
