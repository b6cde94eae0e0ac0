#include "contract/GuidanceEvents.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TownEvents.h"
#include "contract/TradeEvents.h"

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
