/*
 * Builds the rooms of one mine, matches them to what is saved, and fills those around the miner.
 * Build comes first, as the rest works on its rooms; Initialize then sets the order that
 * InitializeRailSystem needs, and Load applies the saved states. States are read from the user
 * cache when needed, and changes go there as commands through Save. SetFocusRoom fills one room at
 * once and leaves its neighbours to a task that runs over several frames. Room numbers start at 1,
 * while the room list and the design count from 0.
 */
#include "mine/MineLayout.h"

#include "beacons/BeaconBase.h"
#include "contract/InGameOrder.h"
#include "contract/MineCommands.h"
#include "contract/TradeEvents.h"
#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/names/FieldRewardOfferTriggerType.h"
#include "data/names/MineOf.h"
#include "data/names/MineUnlockBeaconResolver.h"
#include "engine/Scene.h"
#include "mine/DynamiteBox.h"
#include "mine/ImmortalRock.h"
#include "mine/MineLooks.h"
#include "mine/MineRailJunctionSwitch.h"
#include "mine/PoolWarmupPredictor.h"
#include "mine/TeleportCave.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/Door.h"

static const Registered<MineLayout> registeredMineLayout;

static constexpr int thingsPerFrame = 4;

void MineLayout::Build(MineType mine, const MineLayoutDesignData& designData,
                       const std::function<UnlockPaymentType(UnlockBeacon)>& paymentOf) {
    mineType = mine;
    design = &designData;
    // Belongs to the layout and not to a box, so that Initialize can hand the same stock to each
    // room.
    dynamiteStock.emplace(mine, Service<UserCacheService>());
    const int count = static_cast<int>(designData.Rooms.size());
    for (int i = 0; i < count; ++i) {
        const Ref room = Service<ResourceService>().Get<MineRoom>(
            ResourceKey::LAYOUT_MINE_MINEROOM, Object(), MineRoomBuilder::GetRoomLocalPosition(designData.Rooms, i));
        room->Build(designData.Rooms[i], mine, i, count, [&](MineRoomBeaconRole role) {
            // The way goes from role to place to pad. If either step finds nothing, the payment
            // for None is asked.
            const auto place =
                MineUnlockBeaconResolver::TryGetPlaceType(i + 1, count, !designData.ImmortalRocks.empty(), role);
            const auto pad = place ? MineUnlockBeaconResolver::TryGetTarget(mine, *place) : std::nullopt;
            return paymentOf(pad.value_or(UnlockBeacon::None));
        });
        rooms.push_back(*room);
    }
    // All that follows needs a first and a last room.
    if (rooms.empty()) return;
    for (MineRail* rail : {rooms.front()->NormalRail(), rooms.front()->BrokenRail()})
        if (rail) rail->PrependVisualStartExtension(MineLayoutDesignData::GridUnitSize);
    ConnectRailJunctions();
    // Worked out in the layout's own space, where z runs along the rows, and turned back into
    // world space afterwards. Only z is replaced; x and y stay those of the container's start.
    Vector3 exit = Object().World().OwnPoint(rooms.front()->ContainerStartPoint());
    exit.z = MineRoomBuilder::GetContainerExitZ(designData.Rooms.front().Rows);
    containerExitPoint = Object().World().Point(exit);
    BuildImmortalRocks();
    const MineLook& look = Service<MineLooks>()[mineType];
    look.PutOn(railSystem->Object(), Object(), 0);
    for (const auto& room : rooms) look.PutOn(room->Object(), room->Object(), room->RoomIndex() + 1);
}

// Whole rails lead to whole ones, broken ones to broken ones.
void MineLayout::ConnectRailJunctions() {
    // Written as i + 1 < size because size - 1 would wrap around without rooms. Three rooms give
    // the pairs 0_1 and 1_2, once for each kind of rail.
    for (std::size_t i = 0; i + 1 < rooms.size(); ++i) {
        const std::string ends = "Junction_" + std::to_string(i) + "_" + std::to_string(i + 1);
        for (auto* junction : {MineRailJunctionSwitch::Connect(rooms[i]->NormalRail(), rooms[i + 1]->NormalRail(),
                                                               "NormalRail" + ends, Object()),
                               MineRailJunctionSwitch::Connect(rooms[i]->BrokenRail(), rooms[i + 1]->BrokenRail(),
                                                               "BrokenRail" + ends, Object())})
            junctions.emplace_back(junction);
    }
}

// Side by side in the last row.
void MineLayout::BuildImmortalRocks() {
    const int count = static_cast<int>(design->ImmortalRocks.size());
    const MineRoomDesignData& last = design->Rooms.back();
    // Rocks stand on grid points, so five columns span four units, two to each side of the middle.
    const float halfWidth = (last.Columns - 1) * MineLayoutDesignData::GridUnitSize / 2;
    for (int i = 0; i < count; ++i) {
        const Vector3 place{MineRoomBuilder::GetImmortalRockX(i, count, halfWidth), 0,
                            (last.Rows - 1) * MineLayoutDesignData::GridUnitSize};
        auto* rock =
            Service<ResourceService>().Get<ImmortalRock>(ResourceKey::ROCK_IMMORTALROCK, rooms.back()->Object(), place);
        // A rock that can't be had leaves its gap: the others keep the places their index gives
        // them.
        if (!rock) continue;
        rock->ApplyDesignData(design->ImmortalRocks[i]);
        rock->Initialize(mineType, *rooms.back());
        immortalRocks.push_back(*rock);
    }
    // Until they have been activated in the save, they stay hidden.
    ApplyImmortalRockState();
}

void MineLayout::Initialize(InGameOrder& inGameOrder) {
    order = &inGameOrder;
    // Old subscriptions go first, or a second Initialize would have each event sent twice.
    roomEvents.clear();
    for (const auto& room : rooms) {
        room->Initialize(inGameOrder, *dynamiteStock);
        for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{}))
            if (BeaconBase* beacon = room->Beacon(role)) beacon->Initialize(inGameOrder);
        const int roomNo = room->RoomIndex() + 1;
        if (auto place = TryGetTeleportPlaceType(mineType, roomNo); place && room->TeleportExit())
            room->TeleportExit()->Initialize(inGameOrder, *place);
        roomEvents.push_back(room->OnDroppedOre.Subscribe([this](MineRoom& where, int ores) {
            // Ore falling in a neighbouring room makes no offer; only the room in focus counts.
            if (where.RoomIndex() + 1 == focusRoomNo)
                order->SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::DroppedOre, ores));
        }));
        roomEvents.push_back(room->OnProgressThresholdReached.Subscribe([this](MineRoom& where) {
            // Here the miner's real position decides, not the focus.
            if (where.ContainsWorldPosition(order->GetMinePlayerPosition()))
                order->SendInGameEvent(
                    FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::MineRoomProgressThresholdReached));
        }));
    }
}

void MineLayout::InitializeRailSystem(OreStand& linkedStand) {
    // Relies on the mine having a container place in room 1, since the result is used without a
    // check.
    railSystem->Initialize(*order, linkedStand, *TryGetOreContainerPlaceType(mineType, 1), *this);
}

void MineLayout::Load() {
    // Begins with empty rooms, so a SetFocusRoom has to follow before any is filled again.
    ReleaseAllRoomVisuals();
    for (int roomNo = 1; roomNo <= RoomCount(); ++roomNo) GetRoom(roomNo)->ApplyOpenState(IsRoomUnlocked(roomNo));
    ApplyRailSystemState();
    ApplyCartSpectrumState();
    ApplyImmortalRockState();
    for (const auto& room : rooms)
        if (DynamiteBox* box = room->GetDynamiteBox()) box->ApplyState(GetState(box->Place()));
}

void MineLayout::Tick(float deltaTime) {
    for (std::size_t i = 0; i < rooms.size(); ++i) rooms[i]->Tick(deltaTime);
    const auto hasOpenBox = [](const auto& room) { return room->GetDynamiteBox() && room->GetDynamiteBox()->IsOpen(); };
    // Ticked once however many boxes are open; otherwise two open boxes would make sticks twice as
    // fast.
    if (std::ranges::any_of(rooms, hasOpenBox)) dynamiteStock->Tick(deltaTime);
}

void MineLayout::CleanUp() {
    // Stopped before anything is released, because the task still works on these rooms.
    focusLoading.Stop();
    focusRoomNo = -1;
    roomEvents.clear();
    railSystem->CleanUp();
    // Junctions are destroyed, while rocks and rooms go back to the resource service. An entry may
    // be empty where two rails weren't joined.
    for (const auto& junction : junctions)
        if (junction) junction->Object().Destroy();
    junctions.clear();
    // The rocks hang under the last room's object, so they are given back before it.
    for (const auto& rock : immortalRocks) Service<ResourceService>().Release(rock.Get());
    immortalRocks.clear();
    for (const auto& room : rooms) {
        room->CleanUp();
        Service<ResourceService>().Release(room.Get());
    }
    rooms.clear();
    order = nullptr;
}

bool MineLayout::Save(const InGameCommand& done) {
    // The callers read false as nothing new: refused, or done before.
    return done.ApplyTo(Service<UserCacheService>(), Service<DesignData>());
}

int MineLayout::GetState(std::optional<PlaceType> place) const {
    // A place that doesn't exist counts as state 0, so the results of the TryGet functions can be
    // passed straight in.
    return place ? Service<UserCacheService>().GetPlace(*place) : 0;
}

// ---- Rooms

MineRoom* MineLayout::GetRoom(int roomNo) const {
    // Numbers out of range give null, so callers may ask for a room before the first or after the
    // last.
    return roomNo >= 1 && roomNo <= RoomCount() ? rooms[roomNo - 1].Get() : nullptr;
}

bool MineLayout::IsRoomUnlocked(int roomNo) const {
    // The first room is open without any entry in the save.
    return roomNo < 2 || (roomNo <= RoomCount() && GetState(TryGetRoomPlaceType(mineType, roomNo)) > 0);
}

int MineLayout::GetRoomNoAtWorldPosition(Vector3 worldPosition) const {
    for (int roomNo = 1; roomNo <= RoomCount(); ++roomNo)
        if (GetRoom(roomNo)->ContainsWorldPosition(worldPosition)) return roomNo;
    // Between or outside the rooms, the focus decides. Without a focus its -1 becomes 1, and the
    // inner max keeps the upper bound from falling below the lower one when there are no rooms.
    return std::clamp(focusRoomNo, 1, std::max(RoomCount(), 1));
}

float MineLayout::DepthAt(Vector3 worldPosition) const {
    // A single room gives no distance to divide by.
    if (RoomCount() < 2) return 0;
    const Vector3 first = rooms.front()->Object().WorldPosition();
    const Vector3 way = rooms.back()->Object().WorldPosition() - first;
    // Only the share along the line from first to last room counts: halfway gives 0.5, however far
    // to the side.
    return std::clamp(Dot(worldPosition - first, way) / Dot(way, way), 0.0f, 1.0f);
}

bool MineLayout::UnlockRoom(int roomNo) {
    MineRoom* room = GetRoom(roomNo);
    // If the save refuses, nothing changes on the scene either.
    if (!room || !Save(UnlockMineRoomCommand(OreOf(mineType), roomNo))) return false;
    // The newly opened room may be the first that still lacks a container.
    ApplyCartSpectrumState();
    room->OnUnlockBegin();
    return true;
}

SceneObject* MineLayout::FindRock(int roomNo, Vector3 from) const {
    const MineRoom* room = GetRoom(roomNo);
    // Comparing with exactly 1 works because a cleared room divides a number by itself.
    if (!room || !IsRoomUnlocked(roomNo) || GetRoomProgress(roomNo) == 1) return nullptr;
    if (SceneObject* rock = room->TryGetNearestMineableRock(from)) return rock;
    // Rocks are left but none can be found, as in a room that isn't filled, so the way leads to
    // its door.
    const Door* door = room->EntranceDoor();
    return door ? &door->Object() : nullptr;
}

float MineLayout::GetRoomProgress(int roomNo) const {
    // Counted from the save and not from standing rocks, so it also holds for empty rooms. With 40
    // rocks and 10 left it gives 0.75; a room designed without rocks stays at 0 and so doesn't
    // count as cleared.
    const int all = design->GetRoomRockCount(roomNo - 1);
    return all > 0
               ? static_cast<float>(all - Service<UserCacheService>().GetValidRocksCount(mineType, roomNo - 1)) / all
               : 0;
}

float MineLayout::GetCurrentRoomProgress() const {
    // Goes back from the end to the furthest open room, at the latest to the first.
    int last = RoomCount();
    while (last > 1 && !IsRoomUnlocked(last)) --last;
    return GetRoomProgress(last);
}

float MineLayout::GetProgress() const {
    const int all = design->TotalRockCount();
    return all > 0 ? static_cast<float>(all - Service<UserCacheService>().GetValidRocksCount(mineType)) / all : 0;
}

// Far from the miner, none stand.
void MineLayout::BreakFirstUnclearedRoomRocks() {
    // Stops after one room, the first that is open, filled and still has rocks in the save.
    for (int roomNo = 1; roomNo <= RoomCount(); ++roomNo)
        if (IsRoomUnlocked(roomNo) && GetRoom(roomNo)->IsLoaded() &&
            Service<UserCacheService>().GetValidRocksCount(mineType, roomNo - 1) > 0)
            return GetRoom(roomNo)->BreakAllRocks();
}

void MineLayout::ReleaseCurrentRoomDroppedOres() {
    if (MineRoom* room = GetRoom(focusRoomNo)) room->Loot().ReleaseDroppedOres();
}

// ---- The cart and its rails

int MineLayout::GetHighestUnlockedOreContainerRoom() const {
    // Counts down from the largest number supported; places this mine lacks have state 0 and are
    // passed over. The result is 0 if no container is bought.
    int roomNo = MineLayoutDesignData::MaxSupportedRoomCount;
    while (roomNo > 0 && GetState(TryGetOreContainerPlaceType(mineType, roomNo)) <= 0) --roomNo;
    return roomNo;
}

int MineLayout::GetOreContainerState() const {
    int best = 0;
    // The cart has a place in several rooms, so its state is the best of them: 0, 2 and 1 give 2.
    for (int roomNo = 1; roomNo <= MineLayoutDesignData::MaxSupportedRoomCount; ++roomNo)
        best = std::max(best, GetState(TryGetOreContainerPlaceType(mineType, roomNo)));
    return best;
}

void MineLayout::ApplyRailSystemState() {
    ApplyRailRenderState();
    // Before any container is bought, the cart's place is that of room 1.
    railSystem->SnapToRoomCreate(std::max(GetHighestUnlockedOreContainerRoom(), 1));
    railSystem->ApplyState(GetOreContainerState());
}

// Whole rails lead to the cart. Beyond it there are only broken ones.
void MineLayout::ApplyRailRenderState() {
    const int last = GetHighestUnlockedOreContainerRoom();
    for (int roomNo = 1; roomNo <= RoomCount(); ++roomNo) {
        MineRail* normal = GetRoom(roomNo)->NormalRail();
        MineRail* broken = GetRoom(roomNo)->BrokenRail();
        if (!normal || !broken) continue;
        // With the highest container in room 2 of 4, room 1 is whole, room 2 changes at the
        // container, and rooms 3 and 4 are broken. With none bought, last is 0 and all are broken.
        if (roomNo < last) {
            normal->ShowFullUnlocked();
            broken->HideVisual();
        } else if (roomNo == last) {
            normal->ShowUnlockedToCreate();
            broken->ShowCreateToEnd();
        } else {
            normal->HideVisual();
            broken->ShowFullUnlocked();
        }
    }
}

void MineLayout::ApplyCartSpectrumState() {
    // Only the first open room without a container gets it, and the search starts at room 2.
    for (int roomNo = 2; roomNo <= RoomCount(); ++roomNo)
        if (IsRoomUnlocked(roomNo) && GetState(TryGetOreContainerPlaceType(mineType, roomNo)) <= 0)
            return railSystem->ShowCartSpectrum(GetRoom(roomNo)->ContainerCreatePoint());
    railSystem->HideCartSpectrum();
}

// ---- The rocks that never break

bool MineLayout::ActivateImmortalRocks() {
    const bool isFirstTime = Save(ActivateImmortalRockCommand(OreOf(mineType)));
    // Applied whatever Save says, so that the rocks match the save even when they were activated
    // before.
    ApplyImmortalRockState();
    return isFirstTime;
}

void MineLayout::ApplyImmortalRockState() {
    const bool isThere = GetState(GetImmortalRockPlaceType(mineType)) > 0;
    for (const auto& rock : immortalRocks) rock->Object().SetActive(isThere);
}

SceneObject* MineLayout::GetImmortalRockObject() const {
    return immortalRocks.empty() ? nullptr : &immortalRocks.front()->Object();
}

bool MineLayout::HasOnlyImmortalRocks(int roomNo) const {
    // Tells that the last room has nothing left but these: its ordinary rocks must all be gone in
    // the save.
    return roomNo == RoomCount() && GetState(GetImmortalRockPlaceType(mineType)) > 0 && GetRoomProgress(roomNo) == 1;
}

// ---- Dynamite

bool MineLayout::BuildDynamiteBox(int roomNo) {
    const bool isFirstTime = Save(BuildDynamiteBoxCommand(OreOf(mineType), roomNo));
    const MineRoom* room = GetRoom(roomNo);
    // A box that is already open is left alone, so its state isn't applied twice.
    if (DynamiteBox* box = room ? room->GetDynamiteBox() : nullptr; box && !box->IsOpen()) box->ApplyState(1);
    return isFirstTime;
}

// ---- Pads

OrderedMap<EMinePlaceType, BeaconBase*> MineLayout::Beacons() const {
    OrderedMap<EMinePlaceType, BeaconBase*> beacons;
    // Rooms without a pad for a role, and roles without a place, are left out of the map.
    for (int roomNo = 1; roomNo <= RoomCount(); ++roomNo)
        for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{}))
            if (BeaconBase* beacon = GetRoom(roomNo)->Beacon(role))
                if (const auto place =
                        MineUnlockBeaconResolver::TryGetPlaceType(roomNo, RoomCount(), !immortalRocks.empty(), role))
                    beacons[*place] = beacon;
    return beacons;
}

// ---- Ways out

TeleportCave* MineLayout::GetTeleportExit(int roomNo) const {
    const MineRoom* room = GetRoom(roomNo);
    return room ? room->TeleportExit() : nullptr;
}

bool MineLayout::IsTeleportExitUnlocked(int roomNo) const {
    return GetState(TryGetTeleportPlaceType(mineType, roomNo)) > 0;
}

TeleportCave* MineLayout::GetHighestUnlockedTeleportExit() const {
    // Room 1 ends the search without being asked whether its exit is unlocked, and its exit may be
    // null.
    int roomNo = RoomCount();
    while (roomNo > 1 && !IsTeleportExitUnlocked(roomNo)) --roomNo;
    return GetTeleportExit(roomNo);
}

int MineLayout::GetRoomNo(const TeleportCave* cave) const {
    // Null skips the loop, and a cave from elsewhere matches nothing; both give room 1.
    for (int roomNo = 1; cave && roomNo <= RoomCount(); ++roomNo)
        if (GetTeleportExit(roomNo) == cave) return roomNo;
    return 1;
}

// ---- Filling and emptying rooms

void MineLayout::SetFocusRoom(int roomNo) {
    if (rooms.empty()) return;
    const int target = std::clamp(roomNo, 1, RoomCount());
    const int previous = std::exchange(focusRoomNo, target);
    if (target != previous) {
        // Stopped before unloading, or the old task could fill a room that has just been emptied.
        // Rooms in both the old and the new range keep their contents.
        focusLoading.Stop();
        for (int other = 1; other <= RoomCount(); ++other)
            if (IsInFocusRange(other, previous) && !IsInFocusRange(other, target)) GetRoom(other)->Unload();
    }
    Run(GetRoom(target)->Load(0));  // all of it within this call
    // Called again with the same focus, this lets the running task finish instead of starting a
    // second one.
    if (focusLoading.IsRunning()) return;
    std::vector<int> neighbours;
    // At either end of the mine one of the two doesn't exist, and GetRoom sorts it out.
    for (const int other : {target - 1, target + 1})
        if (const MineRoom* room = GetRoom(other); room && !room->IsLoaded()) neighbours.push_back(other);
    if (!neighbours.empty()) focusLoading = Run(LoadNewAdjacentRooms(std::move(neighbours)));
}

// The list is taken by value, since the task outlives the call that started it.
Task<> MineLayout::LoadNewAdjacentRooms(std::vector<int> roomNos) {
    // The pools are filled first, a few things per frame, so that loading finds them ready.
    co_await Service<ResourceService>().EnsurePoolCapacityBatchAsync(CollectFocusPoolRequirements(focusRoomNo),
                                                                     thingsPerFrame);
    for (const int roomNo : roomNos) co_await GetRoom(roomNo)->Load(thingsPerFrame);
}

Task<> MineLayout::PrepareFocusRoomsAsync(int roomNo) {
    // Has to be finished before the focus is set, because SetFocusRoom loads its room in a single
    // call and would otherwise have to make everything in that frame.
    co_await Service<ResourceService>().EnsurePoolCapacityBatchAsync(CollectFocusPoolRequirements(roomNo),
                                                                     2 * thingsPerFrame);
    SetFocusRoom(roomNo);
}

PoolTargets MineLayout::CollectFocusPoolRequirements(int roomNo) const {
    RoomPoolRequirements requirements(Service<DesignData>(), Service<UserCacheService>());
    // Clamped as in SetFocusRoom, so that both speak of the same room.
    for (int other = 1; other <= RoomCount(); ++other)
        if (IsInFocusRange(other, std::clamp(roomNo, 1, RoomCount()))) requirements.Add(mineType, *design, other - 1);
    return requirements.Total();
}

void MineLayout::ReleaseAllRoomVisuals() {
    // Otherwise the task would go on filling the rooms emptied here.
    focusLoading.Stop();
    for (const auto& room : rooms) room->Unload();
    // Stands for no focus; as targets start at 1, the next SetFocusRoom counts as a change.
    focusRoomNo = -1;
}
