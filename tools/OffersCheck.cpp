#include "OffersCheck.h"

#include <algorithm>
#include <regex>

#include "GameCheck.h"
#include "contract/InGameConditions.h"
#include "contract/PlaceCommand.h"
#include "data/BuffValueCalculator.h"
#include "guide/GuideQuestShortcutResolver.h"
#include "guide/GuideQuestStepData.h"
#include "guide/UnlockBeaconData.h"
#include "player/PlayerStatus.h"
#include "services/NeedSettings.h"

namespace {

class OffersCheck : GameCheck {
public:
    std::vector<std::string> Run() {
        CheckLessons();
        for (const TimePassData& pass : sheets.GetAll<TimePassData>()) CheckBuff(pass);
        for (const FieldRewardOfferData& gift : sheets.GetAll<FieldRewardOfferData>()) CheckGift(gift);
        CheckQuests();
        return std::move(faults);
    }

private:
    template <class TData> static std::string PlaceOf(const TData& row) {
        return NameOf(typeid(TData)) + " " + std::to_string(row.ID);
    }

    // ---- Lessons

    // What sells something speaks of it; in English, as the names of abilities are.
    void NeedWord(const std::string& place, const std::string& ability, const std::string& key) {
        static const std::map<std::string, std::string> words = {
            {"MoveSpeed", "walk|run|fast|quick|speed"},
            {"HandCapacity", "town|hand|arm"},
            {"BackpackCapacity", "backpack|mines"},
            {"DiggingCount", "rocks|wide"},
            {"DiggingRange", "rocks|wide|reach"},
            {"DiggingPower", "hard|strong|strength|power"},
            {"DiggingSpeed", "fast|quick|speed"},
            {"PickupRadius", "far|away|distance"},
            {"DisplayStandCapacity", "shelf|goods|show"},
            {"TrainingDummyHealth", "break|sturd|last"},
            {"Sword", "sword"},
            {"Axe", "axe"},
            {"Hammer", "hammer"},
        };
        const std::string* text = game.texts.Find(key, "en");
        const auto wanted = words.find(ability);
        Need(!text || wanted == words.end() || std::regex_search(*text, std::regex(wanted->second, std::regex::icase)),
             place + " is about " + ability + ", but " + key + " says nothing of it");
    }

    void CheckLessons() {
        for (const PlayerUpgradeData& lesson : sheets.GetAll<PlayerUpgradeData>())
            NeedWord(PlaceOf(lesson), ToText(lesson.PlayerUpgradeType), lesson.Desc);
        for (const FacilityUpgradeData& lesson : sheets.GetAll<FacilityUpgradeData>()) {
            Need(ToText(lesson.FacilityUpgradeType).starts_with(ToText(lesson.FacilityType)),
                 PlaceOf(lesson) + ": a " + ToText(lesson.FacilityType) + " has no " +
                     ToText(lesson.FacilityUpgradeType));
            NeedWord(PlaceOf(lesson), ToText(lesson.FacilityUpgradeType), lesson.Desc);
        }
        for (const WeaponData& weapon : sheets.GetAll<WeaponData>())
            NeedWord(PlaceOf(weapon), ToText(ProductType(weapon.ID - 1)), weapon.NameKey);
        for (const WorkerUpgradeData& worker : sheets.GetAll<WorkerUpgradeData>()) {
            const std::string job = ToText(worker.ConditionType);
            Need(!job.ends_with("WorkerCount") ||
                     ToText(worker.WorkerUpgradeType).starts_with(job.substr(0, job.size() - 5)),
                 PlaceOf(worker) + ": " + ToText(worker.WorkerUpgradeType) + " is for others than " + job + " counts");
        }
    }

    // ---- Gifts

    // What the miner can do with his first or his last lessons, and with a buff.
    double Ability(BuffEffectType ability, bool isTrained, const BuffDetailData* buff) const {
        const auto valueAt = [&](const auto& levels) { return (isTrained ? levels.back() : levels.front()).Value; };
        PlayerStatus status;
        status.Initialize(*design.GetStatusData(1));
        for (const PlayerUpgradeData& lesson : sheets.GetAll<PlayerUpgradeData>())
            status.ApplyUpgrade(lesson.PlayerUpgradeType, valueAt(sheets.GetGroup<PlayerUpgradeLevelData>(lesson.ID)));
        const int tool = (isTrained ? sheets.GetAll<MineToolData>().back() : sheets.GetAll<MineToolData>().front()).ID;
        status.SetToolUpgrade(valueAt(sheets.GetGroup<MineToolDiggingPowerData>(tool)),
                              valueAt(sheets.GetGroup<MineToolDiggingSpeedData>(tool)));
        status.ApplyBuff(ability, buff);
        switch (ability) {
            case BuffEffectType::MoveSpeed: return status.MoveSpeed();
            case BuffEffectType::HandCapacity: return status.HandCapacity();
            case BuffEffectType::BackpackCapacity: return status.BackpackCapacity();
            case BuffEffectType::DiggingPower: return status.DiggingPower();
            case BuffEffectType::DiggingSpeed: return status.DiggingSpeed();
            case BuffEffectType::PickupRadius: return status.PickupRadius();
            case BuffEffectType::DiggingCount: return BuffValueCalculator::Apply(buff, 1);
            case BuffEffectType::DiggingRange: return BuffValueCalculator::Apply(buff, 2.0f);  // m
            case BuffEffectType::None: break;
        }
        return 0;
    }

    // How much he carries or breaks may have no end; how fast he is and how far he reaches may not.
    static bool MayBeEndless(BuffEffectType ability) {
        return ability == BuffEffectType::HandCapacity || ability == BuffEffectType::BackpackCapacity ||
               ability == BuffEffectType::DiggingPower || ability == BuffEffectType::DiggingCount;
    }

    void CheckBuff(const TimePassData& pass) {
        constexpr double most = 5;  // times as much as without it
        const BuffData& buff = *design.GetBuffData(pass.Value);
        Need(buff.IconKey == pass.IconKey, PlaceOf(pass) + " shows another icon than " + PlaceOf(buff));
        int count = 0;
        for (const int id : buff.BuffKey) {
            const BuffDetailData& detail = *design.GetBuffDetailData(id);
            if (detail.EffectType == BuffEffectType::None) continue;
            ++count;
            NeedWord(PlaceOf(detail), ToText(detail.EffectType), pass.DescLocaleKey);
            if (detail.ValueMode == BuffValueMode::Unlimited && MayBeEndless(detail.EffectType)) continue;
            for (const bool isTrained : {false, true}) {
                const double usual = Ability(detail.EffectType, isTrained, nullptr);
                const double better = Ability(detail.EffectType, isTrained, &detail);
                Need(better > usual && better <= usual * most, PlaceOf(detail) + " makes " + Told(better) + " of a " +
                                                                   ToText(detail.EffectType) + " of " + Told(usual));
            }
        }
        Need(count > 0, PlaceOf(buff) + " has no effect");
    }
    static std::string Told(double number) {
        std::ostringstream text;
        text << number;
        return text.str();
    }

    void CheckGift(const FieldRewardOfferData& gift) {
        const ReceiveData& received = *design.GetReceiveData(gift.ReceiveID);
        if (received.ItemType == TradableItemType::TimePass) {
            const TimePassData& pass = *design.GetTimePassData(received.Value1);
            Need(gift.NameKey == pass.NameLocaleKey && gift.DescKey == pass.DescLocaleKey &&
                     gift.IconKey == pass.IconKey,
                 PlaceOf(gift) + " promises something else than " + PlaceOf(pass) + ", which it gives");
        }
        Need(received.ItemType != TradableItemType::ContextGold || received.Value2 <= 1000,
             PlaceOf(gift) + " gives more gold than is asked for: " + std::to_string(received.Value2) + " of 1000");
        const auto tokenOf = [&](int price) { return design.GetTokenData(design.GetConsumeData(price)->Value1); };
        Need(gift.PriorityConsume == gift.NormalConsume || !tokenOf(gift.PriorityConsume)->IsUnlimited(),
             PlaceOf(gift) + ": PriorityConsume never runs out, so nobody ever gets the gift for NormalConsume");
    }

    // ---- Quests

    // The card counts the levels.
    static bool AskForTheSameTool(const GuideQuestStepEntry& one, const GuideQuestStepEntry& other) {
        const auto toolOf = [](const GuideQuestStepEntry& quest) {
            return dynamic_cast<const MineToolUpgradeLevelCondition*>(quest.data.condition.get());
        };
        return toolOf(one) && toolOf(other) && toolOf(one)->toolType == toolOf(other)->toolType;
    }

    // The title is the usual one of what is asked, or that of no other quest. The pad that is shown builds what is
    // asked.
    void CheckQuests() {
        const auto& quests =
            NeedSettings<GuideQuestDataGroupSO>(game.bootstrap->resources, "Data/GuideQuestDataGroup.asset");
        const auto& pads =
            NeedSettings<UnlockBeaconDataGroupSO>(game.bootstrap->resources, "Data/UnlockBeaconDataGroup.asset");
        const auto usualTitle = [](const GuideQuestStepEntry& quest) {
            return GuideQuestShortcutResolver::GetDefaultTitleKey(quest.data.condition.get());
        };
        for (const GuideQuestStepEntry& quest : quests.steps) {
            if (quest.isDisabled) continue;
            const std::string place = "GuideQuestDataGroup, step " + std::to_string(quest.step);
            const std::string& title = quest.data.titleKey;
            for (const GuideQuestStepEntry& other : quests.steps)
                Need(title == usualTitle(quest) || &other == &quest || other.isDisabled ||
                         AskForTheSameTool(quest, other) ||
                         (title != other.data.titleKey && title != usualTitle(other)),
                     place + ": " + title + " is the title of step " + std::to_string(other.step) +
                         ", which asks for something else");
            const auto* asked = dynamic_cast<const PlaceStateCondition*>(quest.data.condition.get());
            for (const auto& shortcut : quest.data.shortcuts) {
                const auto* shown = dynamic_cast<const FocusUnlockBeaconShortcut*>(shortcut.get());
                const UnlockBeaconData* pad = asked && shown ? pads.TryGet(shown->unlockBeacon) : nullptr;
                Need(!pad || Builds(*pad, *asked), place + ": the pad that it shows, " +
                                                       (pad ? ToText(pad->beacon) : "") + ", doesn't build " +
                                                       (asked ? ToText(asked->placeType) : ""));
            }
        }
    }

    static bool Builds(const UnlockBeaconData& pad, const PlaceStateCondition& asked) {
        bool isBuilt = false;
        ForEachCommand(pad.completeCommands, [&](const InGameCommand& command) {
            const auto* building = dynamic_cast<const PlaceCommand*>(&command);
            isBuilt |= building && building->Place() == asked.placeType;
        });
        return isBuilt;
    }
};

}  // namespace

std::vector<std::string> FindOfferFaults() { return OffersCheck().Run(); }
