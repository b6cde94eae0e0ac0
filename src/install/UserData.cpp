/*
 * Ties each stored name to its field, so that User can read and write the whole record through
 * this one list. A field without a line here would not be kept.
 */
#include "install/UserData.h"

void UserData::Members(RecordMembers& member) {
    // The texts are the names in records already on disk. Renaming a field is harmless, but
    // another text here no longer matches what was stored.
    member("score", score);
    member("last_ranking", last_ranking);
    member("fb_id", fb_id);
    member("color", color);
    member("skin", skin);
    member("item", item);
    member("coin", coin);
    member("key", key);
    member("stage", stage);
    member("cur_stage", cur_stage);
    member("level", level);
    member("totalIaaRev", totalIaaRev);
    member("totalAdRvRev", totalAdRvRev);
    member("lastRvRev", lastRvRev);
    member("adimpressionCount", adimpressionCount);
    member("rvimpressionCount", rvimpressionCount);
    member("isimpressionCount", isimpressionCount);
    member("nick_name", nick_name);
    member("country", country);
    member("createTime", createTime);
    member("updateTime", updateTime);
    member("banner_total_cnt", banner_total_cnt);
    member("banner_daily_cnt", banner_daily_cnt);
    member("banner_daily_time", banner_daily_time);
    member("skin_piece_cnt", skin_piece_cnt);
    member("skin_unlock", skin_unlock);
    member("skin_find", skin_find);
    member("is_country_unlocked", is_country_unlocked);
    member("is_reward_shown", is_reward_shown);
    member("roundCoin", roundCoin);
    member("isOnOpenAppAds", isOnOpenAppAds);
    // Kept as text so that empty can mean not yet known, upon which User fills it in.
    member("timeOffsetStr", timeOffsetStr);
}
