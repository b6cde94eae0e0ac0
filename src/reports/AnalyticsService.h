#pragma once
#include "engine/EnumNames.h"
#include "reports/AnalyticsManager.h"

enum class FacilityUpgradeType;
enum class MineType;
enum class PlaceType;
enum class PlayerUpgradeType;
enum class ProductType;
enum class UnlockBeacon;
struct AnalyticsStepRecordState;
struct AnalyticsUserState;

NAMED_ENUM(SpecialCustomerCompletionType, Manual = 0, GetAds = 1, Timeout = 2);

// What a big buyer of weapons wanted, and how it ended.
struct SpecialCustomerCompletion {
    ProductType orderedWeaponType;
    int requiredQuantity;
    int suppliedQuantity;
    int acquiredGold;
    SpecialCustomerCompletionType completionType;
};

// What happens in the game, as reports tell it. Nearly all of them are told once for each installation, so whoever has
// something to report need not remember whether he did.
class AnalyticsService {
public:
    explicit AnalyticsService(AnalyticsManager& manager) : manager(manager) {}

    void TrackOnboardingMainStart(int step);
    void TrackOnboardingMainComplete(int step);
    void TrackOnboardingMainStepCompleted(int step, const AnalyticsUserState& userState);
    void TrackOnboardingMainRecord(int step, const AnalyticsStepRecordState& recordState);
    void TrackOnboardingSubStart(const std::string& key, int step);
    void TrackOnboardingSubComplete(const std::string& key, int step);

    void TrackUnlockBeacon(UnlockBeacon beaconType);
    void TrackMineRoomHalfCleared(MineType mineType, int roomIndex);  // from 0
    void TrackMineRoomCleared(MineType mineType, int roomIndex);

    void TrackPlayerUpgrade(PlayerUpgradeType upgradeType, int level);  // every third level
    void TrackWorkerUpgrade(PlaceType placeType, int level);
    void TrackWeaponUpgrade(int weaponId, int step);
    void TrackFurnitureUpgrade(FacilityUpgradeType upgradeType, int level);

    // Of a mine: "mine" itself, "mine_room", "mine_exit" or "mine_cart".
    void TrackMineUnlocked(MineType mineType, const std::string& what, const AnalyticsUserState& userState);

    void TrackSpecialCustomerSpawned(ProductType orderedWeaponType, int requiredQuantity);
    void TrackSpecialCustomerDealCompleted(const SpecialCustomerCompletion& completion);
    void TrackSpecialCustomerTimeoutFullyCompleted(const SpecialCustomerCompletion& completion);
    void TrackSpecialCustomerTimeoutPartiallyCompleted(const SpecialCustomerCompletion& completion);

    // Some hundred values, in the order in which the readers of reports expect them.
    static AnalyticsParams CreateUserStateParameters(const AnalyticsUserState& userState);

private:
    void TrackUpgrade(const std::string& action, const std::string& upgrade, const std::string& levelLabel, int level);
    void TrackCompletion(const std::string& eventKey, const SpecialCustomerCompletion& completion);

    AnalyticsManager& manager;
};
