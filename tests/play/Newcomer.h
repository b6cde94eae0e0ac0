#pragma once
#include "Spectator.h"
#include "data/names/MineType.h"
#include "data/names/ProductType.h"
#include "data/names/UIType.h"

class CraftMakingStand;
class DisplayStand;
class SpecialCustomerEntity;
class UnlockBeaconBase;

// A new player who has only a thumb. What a hand on the screen shows him, he presses. He goes where the card with his
// quest leads, and buys what it asks for; else what he likes most. What is too dear he saves for; then he does the most
// urgent chore of his shop; and if there is none, he digs.
class Newcomer : public Spectator {
protected:
    struct Purchase {
        std::string name;
        int price;
        float minute;
        float income;  // gold a minute, over the last half hour
    };

    void PlayOn();
    std::string Situation() const;  // for messages
    int Earned() const;             // gold, since his first day

    std::vector<Purchase> purchases;
    float firstGold = INFINITY;    // min
    bool lovesDearThings = false;  // he buys the dearest that he can pay, and saves for nothing
    bool obeysCard = false;        // he buys nothing before what it asks for

private:
    // Something that he could buy now, as far as the rules go.
    struct Wish {
        std::string name;
        int price;
        float appeal;   // the smaller, the sooner he wants it; nothing is better than what is free
        MineType mine;  // where it is for sale; None: in the town
        std::function<bool()> buy;
    };

    const DesignData& Design() const { return game->bootstrap->resources; }
    bool IsInTown() const { return Phase().CurrentPlaygroundType() == PlaygroundType::OnGround; }
    bool HasFullHands() const { return World().Player->HasCarriedObject(); }
    bool IsThere(PlaceType place) const { return User().GetPlace(place) > 0; }
    MineLayout& Mine(MineType mine) const { return *World().GetMineLayout(mine); }
    void GoTo(Vector3 place);
    void GoTo(const SceneObject& thing) { GoTo(thing.WorldPosition()); }
    bool Walk(Vector3 place, float seconds);

    // The screen
    bool PressWhatIsShown();
    const Button* ShownButton() const;
    const Button* FindClose(UIType popup) const;
    const Button* FindOffer(UIType popup, int id) const;
    bool BuyInMenu(const Button& menu, UIType popup, int id);

    // Shopping
    void Remember(const std::string& name, int price);
    std::vector<Wish> Wishes();
    void WishForPads(std::vector<Wish>& wishes);
    void WishForUpgrades(std::vector<Wish>& wishes);
    void WishForFacilities(std::vector<Wish>& wishes);
    void WishForTools(std::vector<Wish>& wishes);
    std::optional<Wish> NextPurchase(MineType here);
    bool Shop(MineType here);
    bool Pay(UnlockBeaconBase& pad, MineType mine);
    bool BuyAtFacility(PlaceType place, int id);
    bool BuyAtWorkbench(int toolID, int row);
    void TakeBestTool();

    bool TakeGift();

    // The card with his quest
    void FollowCard();

    // Chores, the most urgent first; false: there is nothing to do.
    bool TakeGold();
    bool ServeBigBuyer();
    bool Mend();
    bool Serve();
    bool FillShelf();
    bool Forge();
    bool FetchOre();
    void EmptyHands();
    SpecialCustomerEntity* WaitingBuyer() const;
    const SceneObject* FindGoodsFor(const SpecialCustomerEntity& buyer) const;
    std::vector<CraftMakingStand*> Forges() const;
    DisplayStand* ShelfWithSpace(ProductType weapon) const;

    // The mine
    MineType ChooseMine();
    void Dig(MineType mine);
    void WorkInMine(MineType mine);  // and come home
    int RoomToDig(MineType mine) const;
    const SceneObject* FindRock(MineType mine) const;
    void BreakRocks(MineType mine);
    void FetchTool(MineType mine);
    bool IsBackpackFull() const;
    void GoToRoom(MineType mine, int room);
    void WalkRound(
        Vector3 place, const std::function<bool()>& isTrue = [] { return false; });
    void PayWithOre(MineType mine);
    bool EmptyBackpack(MineType mine);

    int followed = 0;                   // the quest on his card when he last looked
    float looksAgain = 0;               // min
    std::string asked;                  // what he shall buy
    MineType leadsTo = MineType::None;  // where he shall look on

    std::vector<std::pair<float, int>> curve;        // minute, gold earned by then
    float lastVisit = 0;                             // to the piles of gold, min
    Ref<const SpecialCustomerEntity> hopelessBuyer;  // who wants nothing of what there is
};
