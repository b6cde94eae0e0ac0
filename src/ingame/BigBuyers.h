#pragma once
#include "engine/Event.h"
#include "engine/Ref.h"
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"

class PlaceShots;
class SpecialCustomerManager;
class TradeOrders;
class Widget;
enum class UserProgressRecordType;

// What big buyers are for the player: a button that shows where one waits, a popup with his order, and his gold. All of
// it exists twice, for the one who wants weapons and for the one who wants ore.
class BigBuyers {
public:
    BigBuyers(const InGameParts& parts, SpecialCustomerManager& customers, TradeOrders& trade, PlaceShots& places);
    ~BigBuyers() { CleanUp(); }
    void CleanUp() { claim.Stop(); }

    // The buttons of the HUD.
    bool IsServed(bool ofOre) const;           // only then there is a button
    std::string WantedGood(bool ofOre) const;  // the weapon, or the metal that he named first
    float RemainingTime(bool ofOre) const;
    bool HasRedDot(bool ofOre) const;
    void Show(bool ofOre);

    Event<> OnServedChanged;

    void OpenOrder(bool ofOre);

private:
    void CloseOrder();
    void ReleaseCamera();
    bool CanCollect(bool ofOre, int multiplier) const;
    void TryCollect(bool ofOre, int multiplier, Widget& source, UserProgressRecordType record);
    Task<> CollectWithAd(bool ofOre, Ref<Widget> source);

    InGameParts parts;
    SpecialCustomerManager& customers;
    TradeOrders& trade;
    PlaceShots& places;
    bool isNew[2] = {};         // by ofOre: the player has not pressed his button yet
    bool isOrderOfOre = false;  // the one that the popup shows
    std::vector<Subscription> changes;
    Running claim;  // of more gold for a video
};
