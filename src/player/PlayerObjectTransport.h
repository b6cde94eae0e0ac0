#pragma once
#include <functional>
#include <span>
#include <vector>

#include "contract/IObjectHolder.h"
#include "engine/Ref.h"
#include "player/PlayerServices.h"

class IObject;
class PlayerActor;
class PlayerCarryInventory;
class PlayerHands;
class PlayerStackSway;
class Product;
struct PlayerObjectTransportConfig;
struct TakeFlight;

// Moves goods between the miner's arms and the stands of the town, one after another: he fills his arms where goods
// come from, and gives each stand what it wants.
class PlayerObjectTransport {
public:
    PlayerObjectTransport(PlayerActor& actor, const PlayerObjectTransportConfig& config,
                          PlayerCarryInventory& inventory, PlayerStackSway& sway, PlayerHands& hands,
                          PlayerServices services, std::function<void()> showLoad);

    ~PlayerObjectTransport();

    // These three only in town, and while he is awake.
    void InteractionEnter(IObjectHolder& holder);  // he has come to it
    void Interaction(IObjectHolder& holder);       // in every physics step in which he touches it
    void Tick(float deltaTime);

    // Puts products straight into his hands, however many.
    void ReceiveProducts(std::span<Product* const> products);

private:
    bool TradeWith(IObjectHolder& holder);  // one thing; false: there is nothing more to do here
    bool Take(IObjectHolder& holder, const TakeFlight& flight);
    bool Give(IObjectHolder& holder);
    void FlyOntoPile(IObject& object, const TakeFlight& flight);
    void EndFlight(const IObject& object);
    void AlignCarryStack();
    void TickCanNotDisplayProduct(float deltaTime);

    PlayerActor& actor;
    const PlayerObjectTransportConfig& config;
    PlayerCarryInventory& inventory;
    PlayerStackSway& sway;
    PlayerHands& hands;
    PlayerServices services;
    std::function<void()> showLoad;  // he carries more now, or less

    struct Flight {
        const IObject* object;
        Running run;
    };
    std::vector<Flight> flights;  // onto the pile
    Ref<IObjectHolder> interactedHolder;

    // He stands before a full stand with goods for it. After a moment he is told, once for each load.
    std::optional<float> canNotDisplayTimer;  // s
    bool isCanNotDisplayEventSent = false;
};
