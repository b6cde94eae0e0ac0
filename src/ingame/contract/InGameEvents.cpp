/*
 * Defines one static tuple for each group of events, holding a Registered object per event type.
 * The work lies in constructing them during static initialization, as nothing here reads the
 * tuples afterwards.
 */
#include <tuple>

#include "ingame/contract/GuidanceEvents.h"
#include "ingame/contract/MineEvents.h"
#include "ingame/contract/MinerEvents.h"
#include "ingame/contract/TownEvents.h"
#include "ingame/contract/TradeEvents.h"

// The pack expands inside the tuple: AllRegistered<A, B> is std::tuple<Registered<A>,
// Registered<B>>.
template <class... Events> using AllRegistered = std::tuple<Registered<Events>...>;

static const AllRegistered<MasterEvent, PlayerEvent, GetItemEvent, InteractionBlocked, CanNotDisplayProduct> ofMiner;

static const AllRegistered<OreStandEvent, CraftStand, DisplayStandEvent, FacilityEvent, WorkbenchEvent,
                           TrainingDummyEvent, PlaceActivateEvent, TownEvent>
    ofTown;

static const AllRegistered<MineEvent, MineToolEvent, DynamiteBoxEvent, MineRoomRemainRockEvent,
                           MineRoomRemainRockRatioEvent>
    ofMines;

static const AllRegistered<GlobalEvent, SpecialCustomerEvent, SpecialCustomerDealEvent, FieldRewardOfferTriggerEvent>
    ofTrade;

static const AllRegistered<UIEvent, UnlockBeaconEvent, CameraFocusEvent, FollowCustomerEvent, DelayCompleteEvent,
                           DialogEndEvent>
    ofGuidance;
