#pragma once
#include "engine/Scene.h"
#include "install/FileSaveUtil.h"
#include "install/UserData.h"

// Keeps the record of this installation's player: reads it at the start, and writes it when told to. His gold, levels
// and places are in UserCacheService.
class User {
public:
    User(const Scene& scene, SmallFiles& files);

    const UserData& Data() const { return data; }
    UserData& Change() {
        isDirty = true;
        return data;
    }
    void Save();  // if anything has changed

    // These have rules. None of the coins can become a debt.
    void SetCoin(int coin);
    void SetRoundCoin(int coin) { Change().roundCoin = std::max(coin, 0); }
    void SetKey(int key) { Change().key = std::max(key, 0); }
    const std::string& BigCoin() const { return bigCoin; }  // a whole number of any length
    void SetBigCoin(const std::string& coin);
    void SetAPP_ANALYTICS_UID(const std::string& id);  // only the first one counts
    void SetIsOnOpenAppAds(bool isOn);
    Event<int> OnChangedCoinEvent;
    Event<const std::string&> OnChangeBigCoinEvent;
    int LastLoseCoin = 0;  // not kept

    // A skin that the record doesn't know yet gets its place.
    int GetSkinCnt(int skinID) const { return At(data.skin_piece_cnt, skinID); }
    bool IsSkinFound(int skinID) const { return At(data.skin_find, skinID); }
    bool IsSkinUnlocked(int skinID) const { return At(data.skin_unlock, skinID); }
    void IncreaseSkinCnt(int skinID, int val);
    void SetSkinFound(int skinID);
    void SetSkinUnlocked(int skinID);
    void SetSkinUnlockedAll();

    // Banners that the record doesn't know are ignored.
    int GetBannerCount(int bannerID) const { return At(data.banner_total_cnt, bannerID); }
    int GetDailyBannerCount(int bannerID);
    void IncreaseBannerCount(int bannerID);

    std::int64_t UtcNow() const { return scene.Time().utc; }
    std::int64_t LocalNow() const;  // in the time zone of the first start

    std::int64_t LastAdTime;  // UTC; whoever shows ads moves it

private:
    template <class T> static T At(const std::vector<T>& all, int id) {
        return id >= 0 && id < std::ssize(all) ? all[static_cast<std::size_t>(id)] : T{};
    }
    void LoadFromLocal();
    void SaveToLocal();
    std::string TimeHere() const;

    const Scene& scene;
    FileSaveUtil files;
    UserData data;
    std::string bigCoin;
    bool isDirty = false;
};
