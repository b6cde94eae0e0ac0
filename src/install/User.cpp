/*
 * Reads the player's record at the start, applies the rules of its setters and writes it back. The
 * constructor loads the record first, then the big coin, which has a file of its own. Setters
 * raise a flag through Change(), and Save() writes both files only if it finds that flag up.
 */
#include "install/User.h"

#include "engine/Format.h"
#include "kit/CollectionExtensions.h"
#include "kit/TimeUtil.h"

static const std::string recordFile = "UserData";
static const std::string bigCoinFile = "UserData_BigCoin";

// Without zeros in front; 0 for a debt, and for what is no whole number.
static std::string WholeNumberIn(std::string_view text) {
    text = Trimmed(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    if (text.empty() || text.find_first_not_of("0123456789") != text.npos) return "0";
    // At least one digit stays: "007" becomes "7", and "000" becomes "0".
    text.remove_prefix(std::min(text.find_first_not_of('0'), text.size() - 1));
    return std::string(text);
}

User::User(const Scene& scene, SmallFiles& files)
    : LastAdTime(scene.Time().utc), scene(scene), files(files, scene.log) {
    LoadFromLocal();
    bigCoin = WholeNumberIn(this->files.Load(bigCoinFile));
}

std::string User::TimeHere() const { return ToGeneralDateText(ToLocalTime(UtcNow())); }

void User::LoadFromLocal() {
    if (!RecordMembers::Read(files.Load(recordFile), data)) {
        // The new record is saved under the same name below, so a file that can't be read is set
        // aside first.
        if (files.Exists(recordFile)) files.SetAside(recordFile);
        data = {};
        Change().createTime = TimeHere();
    }
    // The three banner lists need one length, because the methods below check an ID against one
    // and then index another.
    if (data.banner_total_cnt.empty()) Change().banner_total_cnt.resize(11);
    data.banner_daily_cnt.resize(data.banner_total_cnt.size());
    data.banner_daily_time.resize(data.banner_total_cnt.size());
    if (data.timeOffsetStr.empty()) Change().timeOffsetStr = TextValue(HoursFromUtc(UtcNow())).Write();
    // Not Save(), which also writes bigCoin: the constructor loads that only after this.
    if (isDirty) SaveToLocal();
    isDirty = false;
}

void User::SaveToLocal() {
    data.updateTime = TimeHere();
    files.Save(recordFile, RecordMembers::Write(data));
}

void User::Save() {
    if (!std::exchange(isDirty, false)) return;
    SaveToLocal();
    files.Save(bigCoinFile, bigCoin);
}

void User::SetCoin(int coin) {
    Change().coin = std::max(coin, 0);
    OnChangedCoinEvent.Raise(data.coin);
}

void User::SetBigCoin(const std::string& coin) {
    // Only raises the flag. bigCoin is no part of data, but Save() would skip it otherwise.
    Change();
    bigCoin = WholeNumberIn(coin);
    OnChangeBigCoinEvent.Raise(bigCoin);
}

void User::SetAPP_ANALYTICS_UID(const std::string& id) {
    if (data.fb_id.empty()) Change().fb_id = id;
}

void User::SetIsOnOpenAppAds(bool isOn) {
    if (data.isOnOpenAppAds != isOn) Change().isOnOpenAppAds = isOn;
}

template <class T> static void Set(std::vector<T>& all, int id, T value) {
    if (id < 0) return;
    const auto place = static_cast<std::size_t>(id);
    // With 101 places, ID 120 makes it 121; the new places between hold zero or false.
    if (place >= all.size()) all.resize(place + 1);
    all[place] = value;
}

void User::IncreaseSkinCnt(int skinID, int val) { Set(Change().skin_piece_cnt, skinID, GetSkinCnt(skinID) + val); }
void User::SetSkinFound(int skinID) { Set(Change().skin_find, skinID, true); }
void User::SetSkinUnlocked(int skinID) { Set(Change().skin_unlock, skinID, true); }
void User::SetSkinUnlockedAll() { Change().skin_unlock.assign(data.skin_unlock.size(), true); }

int User::GetDailyBannerCount(int bannerID) {
    if (bannerID < 0 || bannerID >= std::ssize(data.banner_daily_cnt)) return 0;
    const int today = IntValue(DateTimeToString(ToLocalTime(UtcNow()), "yyyyMMdd"), 0);
    const auto banner = static_cast<std::size_t>(bannerID);
    // The count is cleared by the first question on a new day, so even asking can change the
    // record.
    if (data.banner_daily_time[banner] != today) {
        Change().banner_daily_time[banner] = today;
        data.banner_daily_cnt[banner] = 0;
    }
    return data.banner_daily_cnt[banner];
}

void User::IncreaseBannerCount(int bannerID) {
    // Comes first because it clears the count of an earlier day: 5 from yesterday become 0 here,
    // and 1 below.
    const int today = GetDailyBannerCount(bannerID);
    if (bannerID < 0 || bannerID >= std::ssize(data.banner_total_cnt)) return;
    const auto banner = static_cast<std::size_t>(bannerID);
    ++Change().banner_total_cnt[banner];
    data.banner_daily_cnt[banner] = today + 1;
}

std::int64_t User::LocalNow() const {
    // Hours may have a fraction: "5.5" is 19800 seconds. Text that is no number leaves plain UTC.
    return UtcNow() + static_cast<std::int64_t>(DoubleValue(data.timeOffsetStr, 0) * 3600) * ticksPerSecond;
}
