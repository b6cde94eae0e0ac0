#pragma once
#include <vector>

#include "engine/Ref.h"
#include "player/PlayerServices.h"

class Ore;
class OreContainer;
class PlayerCarryInventory;
class PlayerHands;
class PlayerMineCarryActor;
class PlayerVisual;
struct PlayerMiningConfig;
struct StackLayout;

// Fills the miner's backpack in a mine, and empties it into the ore cart. Ore that he reaches flies into it; when it is
// full, he kicks what lies in his way.
class PlayerMineCarryController {
public:
    // `layout` says where the ore lies in the backpack.
    PlayerMineCarryController(PlayerVisual& visual, PlayerMineCarryActor& view, const StackLayout& layout,
                              const PlayerMiningConfig& config, PlayerCarryInventory& inventory, PlayerHands& hands,
                              PlayerServices services);

    ~PlayerMineCarryController();

    bool PickUpInteraction(Ore& ore);  // his hands reach it; false: he leaves it
    void Interaction(Ore& ore);        // his feet touch it

    // He stands at the cart: his backpack empties itself, faster and faster, even if he walks away.
    void InteractionOreContainer(OreContainer& oreContainer);

    // The backpack's load, for whoever puts it elsewhere; what still flies to it is in it.
    std::vector<Ore*> ReturnCarriedOreList();

    void RefreshView(bool immediate);
    void AlignLoad();  // all ore to its place in it, at once
    void EndOreTransfer();

    bool isAwake = false;

private:
    struct Flight {
        Ore* ore;
        Running run;
    };
    void Receive(Ore& ore);
    void ContinueOreTransfer();
    bool CanAutoCollect() const;
    bool HasRoom() const;
    void TryKick(Ore& ore);
    void PlayCollectSound() const;

    PlayerVisual& visual;
    PlayerMineCarryActor& view;
    const StackLayout& layout;
    const PlayerMiningConfig& config;
    PlayerCarryInventory& inventory;
    PlayerHands& hands;
    PlayerServices services;

    std::vector<Flight> flights;  // to the backpack, whose places there are taken already
    Ref<OreContainer> transferTarget;
    int transferRemain = 0;
    int transferIndex = 0;  // ores thrown so far
};
