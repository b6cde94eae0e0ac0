#pragma once
#include <functional>
#include <span>
#include <vector>

#include "contract/IObjectHolder.h"
#include "engine/Ref.h"
#include "player/PlayerServices.h"

class DisplayStand;
class IObject;
class OreStand;
class PlayerActor;
class PlayerCarryInventory;
class PlayerHands;
class PlayerStackSway;
class Product;
struct PlayerObjectTransportConfig;
struct TakeFlight;

// Moves goods between the miner's arms and the stands of the town, one after another: he fills his arms where goods
// come from, once he has stopped there, and gives each stand what it wants, also in passing; only what a big buyer
// waits for is kept for him then. He goes on with the stand at which he last began until there is nothing more to do
// there. Ore that he doesn't want he brings back to its table.
class PlayerObjectTransport {
public:
    // What he needs of the rest of his mind.
    struct Mind {
        std::function<bool()> hasStopped;  // the thumb is off, and not only to pull anew
        std::function<void(bool show)> setCarryFullNoti;
        std::function<void()> refreshLocomotionAnimation;  // his arms are full or empty now
    };

    PlayerObjectTransport(PlayerActor& actor, const PlayerObjectTransportConfig& config,
                          PlayerCarryInventory& inventory, PlayerStackSway& sway, PlayerHands& hands,
                          PlayerServices services, Mind mind);

    ~PlayerObjectTransport();

    void InteractionEnter(IObjectHolder& holder);
    void Interaction(IObjectHolder& holder);
    void Tick(float deltaTime);

    bool HasSomethingFor(const IObjectHolder& holder) const;  // who has room for it

    // He takes or gives something here, or would as soon as he stands.
    bool HasBusiness() const { return interactedHolder || offered > 0; }
    bool WouldBeStuckWith(const IObjectHolder& source) const;
    void Offer();  // He is beside something at which he could work.

    // Puts products straight into his hands, however many.
    void ReceiveProducts(std::span<Product* const> products);

private:
    void WatchPace(float deltaTime);
    bool BringsBack(const OreStand& table) const;
    float RestBefore(const IObjectHolder& source) const;  // s, until it gives him anything
    bool IsCarriedByOthers(const IObjectHolder& source) const;
    bool LooksAt(const IObjectHolder& holder) const;
    bool TradeWith(IObjectHolder& holder);  // one thing; false: there is nothing more to do here
    bool Take(IObjectHolder& holder, const TakeFlight& flight);
    bool IsOnHisWayToBuyer() const;
    int CountForBuyer(const IObjectHolder& holder) const;  // what a big buyer still lacks of what lies there
    bool HasAllForBuyer(const IObjectHolder& holder) const;
    bool Give(IObjectHolder& holder);
    void FlyOntoPile(IObject& object, const TakeFlight& flight);
    void EndFlight(const IObject& object);
    void AlignCarryStack();
    void RefuseAt(DisplayStand& shelf);
    void TickRefusal(float deltaTime);

    PlayerActor& actor;
    const PlayerObjectTransportConfig& config;
    PlayerCarryInventory& inventory;
    PlayerStackSway& sway;
    PlayerHands& hands;
    PlayerServices services;
    Mind mind;

    struct Flight {
        const IObject* object;
        Running run;
    };
    std::vector<Flight> flights;  // onto the pile
    Ref<IObjectHolder> interactedHolder;
    Vector3 lastPlace;
    bool isPassing = false;       // he runs, so he wants nothing of what he touches
    float restsFor = 0;           // s since he ran or read a window
    bool hasServedBuyer = false;  // who stands beside a table; he needs no more of that until he moves

    // He doesn't put back what he has just taken, nor take it again, until he has left the table.
    enum class OreDeal { None, Takes, PutsBack };
    OreDeal oreDeal = OreDeal::None;
    float atOreTable = 0;       // s for which he still counts as being there
    bool wantsMoreOre = false;  // he took all that there was, and has given none of it away

    float offered = 0;  // s for which he is still beside goods that he could take

    bool hasLoad = true;  // so whoever begins with free hands tells it

    // He has goods for a full shelf. After a moment he is told, once for each load, and also when that is over.
    enum class Refusal { None, Begins, IsTold, IsOver };
    Refusal refusal = Refusal::IsTold;  // by the last game, perhaps
    Ref<DisplayStand> fullShelf;
    float refusedSince = 0;  // s; once he is told, since he last stood there
};
