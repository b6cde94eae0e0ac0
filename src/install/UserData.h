#pragma once
#include "kit/RecordMembers.h"

// What the framework remembers of this installation's player, apart from his game (see UserDataRuntime): what ads he
// saw, and a few things that games may use as they like. The names are those of the record on the disk.
struct UserData {
    void Members(RecordMembers& member);

    int score = 0;
    int last_ranking = 0;
    std::string fb_id;  // by which the services know him
    int color = -1;
    int skin = -1;
    int item = -1;
    int coin = 0;
    int key = 0;
    int stage = 1;  // the highest
    int cur_stage = 1;
    int level = 1;
    float totalIaaRev = 0;   // $, that all ads brought
    float totalAdRvRev = 0;  // $, that films brought
    float lastRvRev = 0;     // $, that the last film brought
    int adimpressionCount = 0;
    int rvimpressionCount = 0;
    int isimpressionCount = 0;
    std::string nick_name;
    std::string country = "US";
    std::string createTime, updateTime;  // "1/2/2025 3:04:05 PM"
    std::vector<int> banner_total_cnt = std::vector<int>(11);
    std::vector<int> banner_daily_cnt = std::vector<int>(11);
    std::vector<int> banner_daily_time = std::vector<int>(11);  // the day that the counter is of, as 20250102
    std::vector<int> skin_piece_cnt = std::vector<int>(101);
    std::vector<bool> skin_unlock = std::vector<bool>(101);
    std::vector<bool> skin_find = std::vector<bool>(101);
    bool is_country_unlocked = false;
    bool is_reward_shown = false;
    int roundCoin = 0;
    bool isOnOpenAppAds = false;
    std::string timeOffsetStr;  // hours that the clocks here were ahead of UTC at the first start
};
