/*
 * Binds single keys to shortcuts for developers: ore, gold, sales, experience, game speed and
 * hiding the developer buttons. The constructor builds a list of keys with their actions, and
 * Check, called in each frame, runs those whose key has just gone down. The actions call the game
 * directly and do not go through CheatActions.
 */
#include "devtools/CheatKeys.h"

#include "contract/InGameOrder.h"
#include "data/names/OreType.h"
#include "data/names/SaleType.h"
#include "devtools/GameSpeed.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/ui/Keyboard.h"
#include "ingame/InGameScreens.h"
#include "ingame/OreTransfer.h"
#include "save/UserCacheService.h"
#include "services/UIService.h"

CheatKeys::CheatKeys(const DeveloperAccess& game) : game(game) {
    // The actions keep references into this access object, so it must outlive the keys.
    const InGameParts& parts = game.parts;
    const auto mine = [&parts](OreType type) {
        return [&parts, type] {
            // If no ore could be made, the key does nothing.
            if (Ore* ore = OreTransfer::CreateOre(parts, type)) parts.order.TransferOreToStand(*ore);
        };
    };
    const auto addGold = [&parts](int amount) { return [&parts, amount] { parts.user.AddGold(amount); }; };
    keys = {{"Q", mine(OreType::Bronze)},
            {"W", mine(OreType::Silver)},
            {"E", mine(OreType::Gold)},
            {"-", [&parts] { parts.order.ReportSale(SaleType::CashCounter, 6, true); }},
            {"=",
             [&parts] {
                 // Doubled below, so that the sale is always an even number: 10 becomes 20.
                 const int half = parts.scene.services.Get<Random>().From(10, 21);
                 parts.order.ReportSale(SaleType::TrainingCenter, 2 * half, true);
             }},
            {"R", addGold(100)},
            {"T", addGold(1000)},
            {"X", [&parts] { parts.order.GiveExpToPlayer(10, {}); }},
            {"Z", [&parts] { GameSpeed::Change(parts.scene); }},
            {"Escape", [&game] {  // for pictures
                 InGameScreens& screens = game.screens;
                 screens.ShowDeveloperButtons(!screens.AreDeveloperButtonsVisible());
                 // Asked again after the switch: the popup closes only when the buttons have just
                 // been hidden, and showing them does not open it.
                 if (!screens.AreDeveloperButtonsVisible()) game.parts.ui.Close(UIType::PopupCheatUI);
             }}};
}

void CheatKeys::Check() const {
    const auto& keyboard = game.parts.scene.services.Get<Keyboard>();
    // Reacts to the press and not to holding. Several keys pressed in one frame all act, in the
    // order of the list.
    for (const auto& [key, act] : keys)
        if (keyboard.WentDown(key)) act();
}
