/*
 * Adds up what the whole game gives and what it asks for, compares the two, and then looks at
 * prices and texts that must agree with other settings. The data comes from GameCheck, as does the
 * list of faults that Run hands over at the end. The sums cover all mines, pads and quests, so a
 * change in one table can cause a fault that doesn't name it. No check needs the result of
 * another.
 */
#include "EconomyCheck.h"

#include <algorithm>
#include <regex>

#include "GameCheck.h"
#include "contract/InGameConditions.h"
#include "data/names/MineType.h"
#include "data/tuning/CustomerConfig.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "guide/GuideQuestStepData.h"
#include "guide/UnlockBeaconData.h"

namespace {

class EconomyCheck : GameCheck {
public:
    std::vector<std::string> Run() {
        CheckWhatThereIs();
        CheckFreePads();
        CheckPromises();
        return std::move(faults);
    }

private:
    // CostSP is the part of the price that is paid in star ore. The sum covers the levels of all
    // tracks, as if the player bought every one.
    template <class TLevel> int StarOreFor() const {
        int sum = 0;
        for (const TLevel& level : sheets.GetAll<TLevel>()) sum += level.CostSP;
        return sum;
    }

    // Star ore and experience come out of rocks that break once, from pads and from quests. There is some to spare, for
    // whoever leaves a little behind.
    void CheckWhatThereIs() {
        // level becomes the highest one that a quest or a gate waits for, and is at least 1.
        // Levels beyond it may ask for more experience than there is.
        int starOre = 0, exp = 0, level = 1;
        for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
            for (const MineRoomDesignData& room : design.GetMineLayoutDesignData(mine)->Rooms)
                for (const MineRockDesignData& rock : room.Rocks) {
                    const RockData* data = design.GetRockData(rock.RockDataID);
                    // A rock without a row adds nothing and is not reported here.
                    if (!data) continue;
                    exp += data->Exp;
                    for (const RockDropData& drop : design.GetRockDropData(data->DropID))
                        if (drop.DropType == RockDropType::Mineral) starOre += drop.Count;
                }
        int asked = StarOreFor<PlayerUpgradeLevelData>() + StarOreFor<WorkerUpgradeLevelData>() +
                    StarOreFor<FacilityUpgradeLevelData>() + StarOreFor<DynamiteUpgradeLevelData>() +
                    StarOreFor<MineToolDiggingPowerData>() + StarOreFor<MineToolDiggingSpeedData>();
        // All pads add their experience, but only those paid in special ore add to what is asked.
        for (const UnlockBeaconData& pad : pads.datas) {
            exp += pad.completeExp;
            if (pad.payment.type == UnlockPaymentType::SpecialOre) asked += pad.payment.amount;
        }
        for (const auto& quest : resources.Load<GuideQuestDataGroupSO>("Data/GuideQuestDataGroup.asset")->steps) {
            exp += quest.data.reward.exp;
            starOre += quest.data.reward.specialOre;
            // The cast gives null for other conditions and for a quest without one, so these leave
            // level as it is.
            if (const auto* wanted = dynamic_cast<const PlayerLevelCondition*>(quest.data.condition.get()))
                level = std::max(level, static_cast<int>(wanted->target));
        }
        for (const auto& gate : resources.Load<ConditionalUnlockDataGroupSO>("Data/LevelUnlockDataGroup.asset")->datas)
            level = std::max(level, gate.requireLevel);
        // A tenth stays in reserve: with 1000 star ore in the game, up to 900 may be asked for.
        Need(asked <= 0.9 * starOre, "Upgrades and pads ask for " + std::to_string(asked) + " star ore, of " +
                                         std::to_string(starOre) + " in the whole game");
        const LevelData* last = design.GetLevelData(level);
        // More is kept back here: of 10000 experience, the level may ask for 7000. A level without
        // a row is a fault as well.
        Need(last && last->RequireTotalExp <= 0.7 * exp,
             "Level " + std::to_string(level) + " asks for nearly all experience in the game");
    }

    // Who has spent everything elsewhere would be stuck before them.
    void CheckFreePads() {
        std::vector<std::string> needed = {"CraftStandSword", "DisplayStandSword1", "CashCounter", "Dummy1",
                                           "BronzeImmortalRock"};
        const std::size_t rooms = design.GetMineLayoutDesignData(MineType::Bronze)->Rooms.size();
        // With three rooms, this adds BronzeMine2 and BronzeMine3. It follows the design, so a
        // room that is added later must be free too.
        for (std::size_t room = 2; room <= rooms; ++room) needed.push_back("BronzeMine" + std::to_string(room));
        for (const UnlockBeaconData& pad : pads.datas)
            Need(pad.payment.amount == 0 || !std::ranges::count(needed, ToText(pad.beacon)),
                 "UnlockBeaconDataGroup: " + ToText(pad.beacon) + " must be free, or somebody gets stuck before it");
    }

    // In all languages, a text says this number, in digits or in words.
    void NeedNumber(const std::string& key, int number) {
        // An English and a Korean word for each. A number that is not in this table has to stand
        // in the text in digits.
        static const std::map<int, std::array<std::string, 2>> words = {
            {2, {"two", "두"}}, {3, {"three", "세"}}, {5, {"five", "다섯"}}, {10, {"ten", "열"}}};
        // For 5, this finds "5 min" and "x5", but neither 15 nor 50, as no other digit may stand
        // beside it. The words are added as alternatives, and their case is ignored.
        std::string pattern = "(^|\\D)" + std::to_string(number) + "(\\D|$)";
        if (const auto found = words.find(number); found != words.end())
            for (const std::string& word : found->second) pattern += "|" + word;
        const std::regex said(pattern, std::regex::icase);
        for (const char* language : {"en", "kr", "jp"}) {
            const std::string* text = game.texts.Find(key, language);
            Need(text && std::regex_search(*text, said),
                 "LocalizeTextData " + key + " (" + language + ") should say " + std::to_string(number));
        }
    }
    void CheckPromises() {
        for (const FieldRewardOfferData& gift : design.GetFieldRewardOfferDataList()) {
            const ReceiveData* received = design.GetReceiveData(gift.ReceiveID);
            if (received && received->ItemType == TradableItemType::HandProduct)
                NeedNumber(gift.DescKey, received->Value2);
            // A pass of 300 is looked for as 5, in whole minutes; the division drops the rest, so
            // 330 gives 5 too.
            if (received && received->ItemType == TradableItemType::TimePass)
                NeedNumber(gift.DescKey, received->Value2 / 60);
        }
        const CustomerConfig& customers = *design.GetCustomerConfig();
        NeedNumber("UI_TEXT_CONTENTS_DESC_02", customers.openTheAxeCraft);
        NeedNumber("UI_TEXT_CONTENTS_DESC_03", customers.openTheHammerCraft);
        NeedNumber("UI_TEXT_CONTENTS_DESC_06",
                   static_cast<int>(design.GetMineLayoutDesignData(MineType::Gold)->Rooms.size()));
        NeedNumber("UI_TEXT_BUTTON_GET_MORE", customers.bigBuyerRewardedAdRewardMultiplier);
        NeedNumber("UI_TEXT_TOKEN_FREE_DESC", design.GetTokenData(TokenType::Free)->LimitAmount);
    }

    // The base class is built before this member, so resources is ready when the pads are loaded.
    const UnlockBeaconDataGroupSO& pads = *resources.Load<UnlockBeaconDataGroupSO>("Data/UnlockBeaconDataGroup.asset");
};

}  // namespace

std::vector<std::string> FindEconomyFaults() { return EconomyCheck().Run(); }
