/*
 * Holds the lists of what is in the world, ticks them, carries saved states over to them and looks
 * things up by place, mine or ore. Goods that leave are queued and struck from the lists at the
 * end of Tick, so nothing is erased while a list is walked. The load methods read the save and
 * then correct positions that depend on other furniture. Lookups by place try the town first and
 * the mines after it. CleanUp takes it all down again, holders before goods and goods before the
 * mines and the town.
 */
#include "ingame/BrannicManager.h"

#include <algorithm>

#include "data/names/MineOf.h"
#include "data/names/MineUnlockBeaconResolver.h"
#include "data/names/UnlockBeacon.h"
#include "data/names/WeaponPlaces.h"
#include "goods/Dynamite.h"
#include "goods/Product.h"
#include "mine/TeleportCave.h"
#include "player/PlayerHolder.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/CashCounter.h"
#include "shop/CashierWorker.h"
#include "shop/CraftMakingStand.h"
#include "shop/CraftWorker.h"
#include "shop/Door.h"
#include "shop/ExpansionArea.h"
#include "shop/OreStand.h"
#include "shop/TrainingCenter.h"

BrannicManager::~BrannicManager() = default;

// By index, because goods may come while their list is walked.
template <class T> static void TickActive(const std::vector<T*>& items, void (T::*tick)(float), float deltaTime) {
    // The size is read anew on each turn, so what is appended during the walk is ticked in the
    // same frame.
    for (std::size_t i = 0; i < items.size(); ++i)
        if (items[i]->Object().IsActive()) (items[i]->*tick)(deltaTime);
}

// Erases one entry for each queued one: from a, b, a with a queued once, b, a remains. Something
// queued that is not in the list is passed over.
template <class T> static void RemoveQueued(std::vector<T*>& items, std::vector<T*>& removed) {
    for (T* leaving : removed)
        if (const auto found = std::ranges::find(items, leaving); found != items.end()) items.erase(found);
    removed.clear();
}

void BrannicManager::Tick(float deltaTime) {
    if (Player) Player->Tick(deltaTime);
    for (const auto& mine : Mines)
        if (mine) mine->Tick(deltaTime);
    TickActive(FurnitureBases, &FurnitureBase::Tick, deltaTime);
    TickActive(Workers, &WorkerBase::Tick, deltaTime);
    TickActive(BeaconBases, &BeaconBase::Tick, deltaTime);
    TickActive<Ore>(Ores, &Ore::Tick, deltaTime);
    TickActive<Mineral>(Minerals, &Mineral::Tick, deltaTime);
    // Last of all, when no list is being walked any more.
    RemoveQueued(Ores, RemovedOres);
    RemoveQueued(Products, RemovedProducts);
    RemoveQueued(Minerals, RemovedMinerals);
}

// What still flies by itself, and nobody else knows.
template <class T> static void ReleaseLeft(std::vector<T*>& items, std::vector<T*>& removed) {
    // What has already left is struck out first, or it would be released a second time.
    RemoveQueued(items, removed);
    // The list is emptied before the walk, so a Release that changes it cannot disturb the loop.
    // Whatever is queued meanwhile is dropped below.
    for (T* left : std::exchange(items, {})) left->Release();
    removed.clear();
}

void BrannicManager::CleanUp(ResourceService& resources) {
    if (Player) Player->ReleaseSceneActor();
    for (const auto& mine : Mines)
        if (mine) mine->CleanUp();
    for (WorkerBase* worker : Workers) worker->CleanUp();  // they let go of what they have in hand
    for (FurnitureBase* furniture : FurnitureBases) furniture->CleanUp();
    for (BeaconBase* beacon : BeaconBases) beacon->CleanUp();
    ReleaseLeft(Ores, RemovedOres);
    ReleaseLeft(Products, RemovedProducts);
    ReleaseLeft(Minerals, RemovedMinerals);
    // No list here knows the dynamite, so the whole scene is searched for it. The scene is reached
    // through the town, which therefore has to be released later.
    for (auto* lit : Town->Object().scene.Root().FindInChildren<Dynamite>())
        if (lit->Object().IsActive()) resources.Release(lit);
    for (const auto& mine : Mines) resources.Release(mine.Get());
    resources.Release(Town.Get());

    if (Player) {
        // The holder is found through the player, so it has to be looked up before he is reset.
        SceneObject& miner = Player->Transform().FindInParents<PlayerHolder>()->Object();
        Player.reset();
        miner.Destroy();  // the next game makes another one
    }
    Town = {};
    Mines = {};
    // These pointers own nothing. Left here, they would be ticked and searched after their objects
    // had been given back.
    FurnitureBases.clear();
    Workers.clear();
    BeaconBases.clear();
}

void BrannicManager::LoadMines() {
    // Call this when all the mines are set; unlike Tick, it does not pass over an empty slot.
    for (const auto& mine : Mines) mine->Load();
}

void BrannicManager::LoadFurniture(const UserCacheService& user) {
    // The loop below applies the state of the shop once more, so ApplyState has to bear the same
    // state twice.
    RefreshCashCounterPlacement(user);
    for (FurnitureBase* furniture : FurnitureBases) furniture->ApplyState(user.GetPlace(furniture->Place()));
    // A cart has the place of its first cave, and may have been bought for another one.
    for (const auto& mine : Mines) mine->ApplyRailSystemState();
}

void BrannicManager::RefreshCashCounterPlacement(const UserCacheService& user) {
    auto* shop = FindFurniture<ExpansionArea>(PlaceType::ExpansionArea);
    auto* counter = FindFurniture<CashCounter>(PlaceType::Facility_CashCounter);
    if (!shop || !counter) return;
    // The shop comes first, since it says where the counter stands, and the counter before the
    // cashier, whose post is derived from it.
    shop->ApplyState(user.GetPlace(PlaceType::ExpansionArea));
    counter->SetPosition(shop->GetCashCounterPos());
    if (auto* cashier = dynamic_cast<CashierWorker*>(FindWorker(PlaceType::Worker_Cashier)))
        cashier->SetPosition(counter->CashierPosition());
}

void BrannicManager::LoadWorkers(const UserCacheService& user) {
    // States first, posts second: each smith is then put where the stand for his weapon wants its
    // maker. If either of the two is missing, he stays where he is.
    for (WorkerBase* worker : Workers) worker->ApplyState(user.GetPlace(worker->Place()));
    for (const ProductType weapon : {ProductType::Sword, ProductType::Axe, ProductType::Hammer}) {
        auto* smith = dynamic_cast<CraftWorker*>(FindWorker(SmithOf(weapon)));
        const auto* stand = FindFurniture<CraftMakingStand>(ForgeOf(weapon));
        if (smith && stand) smith->SetPos(stand->MakerPosition(), stand->MakerRotation());
    }
}

void BrannicManager::ApplyTeleportBeaconStates(const UserCacheService& user) {
    for (BeaconBase* beacon : BeaconBases)
        if (auto* teleport = dynamic_cast<TeleportBeacon*>(beacon))
            teleport->ApplyState(user.GetPlace(teleport->GetPlaceType()));
}

void BrannicManager::ApplyTeleportBeaconState(PlaceType placeType, int state) {
    // Does not stop at the first match, so if several teleports share a place, all of them get the
    // state.
    for (BeaconBase* beacon : BeaconBases)
        if (auto* teleport = dynamic_cast<TeleportBeacon*>(beacon); teleport && teleport->GetPlaceType() == placeType)
            teleport->ApplyState(state);
}

bool BrannicManager::ApplyPlaceState(PlaceType placeType, int state) {
    const SceneObject* object = FindPlaceObject(placeType);
    if (!object) return false;
    // The first kind found on the object takes the state: furniture, then worker, then beacon.
    if (auto* furniture = object->Find<FurnitureBase>()) {
        furniture->ApplyState(state);
    } else if (auto* worker = object->Find<WorkerBase>()) {
        worker->ApplyState(state);
    } else if (auto* beacon = object->Find<BeaconBase>()) {
        beacon->ApplyState(state);
    } else {
        return false;
    }
    return true;
}

MineLayout* BrannicManager::GetMineLayout(MineType mine) const {
    // The value of the enum is the index, so None and undefined values are turned away before the
    // array is touched. A further mine would need its own slot in Mines.
    return mine != MineType::None && IsDefined(mine) ? Mines[static_cast<int>(mine)].Get() : nullptr;
}

MineLayout* BrannicManager::GetMineLayout(PlaygroundType playground) const { return GetMineLayout(MineOf(playground)); }

MineLayout* BrannicManager::GetMineLayout(OreType oreType) const { return GetMineLayout(MineOf(oreType)); }

TeleportCave* BrannicManager::ResolveDestinationCave(PlaygroundType from, PlaygroundType to) const {
    // From the town one arrives at the furthest exit that is open in the mine. From a mine the
    // only way is to its own cave in the town; from mine to mine there is none.
    if (from == PlaygroundType::OnGround) {
        const MineLayout* mine = GetMineLayout(to);
        return mine ? mine->GetHighestUnlockedTeleportExit() : nullptr;
    }
    const MineLayout* mine = GetMineLayout(from);
    return mine && to == PlaygroundType::OnGround ? &Town->GetTeleport(mine->GetMineType()) : nullptr;
}

PlaceType BrannicManager::GetCurrentMineExitPlaceType(PlaygroundType playground, int roomNo) const {
    const MineLayout* mine = GetMineLayout(playground);
    if (!mine) return PlaceType::None;
    // A room below 1 means the one where the player stands now.
    if (roomNo < 1 && Player) roomNo = mine->GetRoomNoAtWorldPosition(Player->Transform().WorldPosition());
    // A closed exit is replaced by the highest open one: asked for room 3 while only 1 and 2 are
    // open, it answers with the place of room 2.
    if (!mine->IsTeleportExitUnlocked(roomNo)) roomNo = mine->GetRoomNo(mine->GetHighestUnlockedTeleportExit());
    return MinePlaces::TryGetTeleportPlaceType(mine->GetMineType(), roomNo).value_or(PlaceType::None);
}

static SceneObject* FindPlaceObject(const MineLayout& mine, PlaceType placeType) {
    const MineType type = mine.GetMineType();
    if (placeType == MinePlaces::GetImmortalRockPlaceType(type)) return mine.GetImmortalRockObject();
    for (int roomNo = 1; roomNo <= mine.RoomCount(); ++roomNo) {
        const TeleportCave* exit = mine.GetTeleportExit(roomNo);
        const Door* door = mine.GetRoom(roomNo)->EntranceDoor();
        // A room without such a place gives an empty optional, which equals no place type. Once
        // the place matches, the search ends here, even with nullptr if the exit is missing.
        if (placeType == MinePlaces::TryGetTeleportPlaceType(type, roomNo)) return exit ? &exit->Out() : nullptr;
        if (placeType == MinePlaces::TryGetRoomPlaceType(type, roomNo)) return door ? &door->Object() : nullptr;
        // A mine has one cart for all its rooms, so the container place of any room leads to the
        // same point.
        if (placeType == MinePlaces::TryGetOreContainerPlaceType(type, roomNo))
            return &mine.GetOreContainer().GoPos4Onboarding();
    }
    return nullptr;
}

SceneObject* BrannicManager::FindPlaceObject(PlaceType placeType) const {
    if (SceneObject* inTown = Town ? Town->GetPlaceObject(placeType) : nullptr) return inTown;
    // This point exists only in the first room of the bronze mine, which must be there when it is
    // asked for.
    if (placeType == PlaceType::MiningOnBoardingPoint)
        return &GetMineLayout(MineType::Bronze)->GetRoom(1)->MiningOnBoardingPoint();
    for (const auto& mine : Mines)
        if (SceneObject* found = mine ? ::FindPlaceObject(*mine, placeType) : nullptr) return found;
    return nullptr;
}

static PlaceType EntranceOf(const std::string& name) {
    // These names carry a metal but are no places in a mine. OreStand_Gold contains Gold and would
    // otherwise lead to the gold mine. As the answer rests on the text of the name, renaming a
    // value can change it.
    if (name.find("OreStand") != std::string::npos || name.find("GoldBeacon") != std::string::npos)
        return PlaceType::None;
    if (name.find("Bronze") != std::string::npos) return PlaceType::Entrance_Bronze;
    if (name.find("Silver") != std::string::npos) return PlaceType::Entrance_Silver;
    if (name.find("Gold") != std::string::npos) return PlaceType::Entrance_Gold;
    return PlaceType::None;
}

PlaceType BrannicManager::GetMineEntrancePlaceType(PlaceType placeType) {
    // Its name has no metal in it, so it is answered here by hand.
    return placeType == PlaceType::MiningOnBoardingPoint ? PlaceType::Entrance_Bronze : EntranceOf(ToText(placeType));
}

PlaceType BrannicManager::GetMineEntrancePlaceType(UnlockBeacon beacon) { return EntranceOf(ToText(beacon)); }

WorkerBase* BrannicManager::FindWorker(PlaceType placeType) const {
    const auto found = std::ranges::find(Workers, placeType, &WorkerBase::Place);
    return found == Workers.end() ? nullptr : *found;
}

GoldBeacon* BrannicManager::GetGoldBeacon(SaleType place) const {
    if (place == SaleType::CashCounter) {
        const auto* counter = FindFurniture<CashCounter>(PlaceType::Facility_CashCounter);
        return counter ? &counter->Gold() : nullptr;
    }
    // Any place but the cash counter is taken for the training center.
    const auto* center = FindFurniture<TrainingCenter>(PlaceType::Facility_TrainingCenter);
    return center ? &center->Gold() : nullptr;
}

OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> BrannicManager::GetUnlockBeacons() const {
    // Starts from a copy of the town's pads and adds those of the mines. A beacon that is no
    // unlock pad, or that has no id, is left out; with an equal id the later one replaces the
    // earlier.
    OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> pads = Town->UnlockBeacons();
    for (const auto& mine : Mines)
        for (const auto& [place, beacon] : mine->Beacons())
            if (auto* pad = dynamic_cast<UnlockBeaconBase*>(beacon))
                if (const auto id = MineUnlockBeaconResolver::TryGetTarget(mine->GetMineType(), place)) pads[*id] = pad;
    return pads;
}

OreStand* BrannicManager::GetTargetOreStand(OreType oreType) const {
    switch (ToBaseType(oreType)) {
        case OreType::Gold: return FindFurniture<OreStand>(PlaceType::OreStand_Gold);
        case OreType::Silver: return FindFurniture<OreStand>(PlaceType::OreStand_Silver);
        // All that is neither gold nor silver ends here, so nullptr means that the stand is
        // missing, not that the ore is unknown.
        default: return FindFurniture<OreStand>(PlaceType::OreStand_Bronze);
    }
}

OreStand* BrannicManager::GetBestTakableOreStand() const {
    // From gold down to bronze, so the first stand that has something to take is also the best.
    for (const OreType ore : {OreType::Gold, OreType::Silver, OreType::Bronze})
        if (OreStand* stand = GetTargetOreStand(ore); stand && stand->HasTakableMaterial()) return stand;
    return nullptr;
}
