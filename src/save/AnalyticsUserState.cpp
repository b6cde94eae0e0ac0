/*
 * Writes the two states as indented text for people. Line makes one line of a name and a value,
 * Lines a dashed list of a map, and Section puts a title above such a list. Each piece ends with
 * its own line break, so that Text only has to join them in the order wanted.
 */
#include "save/AnalyticsUserState.h"

#include "data/names/DynamiteUpgradeType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/FieldRewardOfferRecordType.h"
#include "data/names/MineToolType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "engine/Format.h"

// Lets the templates below name a key without knowing its type. For an int this one wins over the
// template, since an ordinary function goes before a template that fits equally well; enums go to
// ToText.
static std::string NameOf(int id) { return std::to_string(id); }
template <class E> static std::string NameOf(E value) { return ToText(value); }

static std::string Line(const std::string& name, const TextValue& value) { return name + ": " + value.Write() + '\n'; }

// An empty map still gives a line, so that a title is not left alone. With an indent of four
// blanks, 3 with the value 12 becomes "    - 3: 12", and no entry at all "    - None".
template <class Key, class Value>
static std::string Lines(const std::string& indent, const OrderedMap<Key, Value>& values) {
    std::string lines;
    for (const auto& [key, value] : values) lines += indent + "- " + Line(NameOf(key), value);
    return lines.empty() ? indent + "- None\n" : lines;
}

template <class Key, class Value>
static std::string Section(const std::string& title, const OrderedMap<Key, Value>& values) {
    return "  " + title + ":\n" + Lines("    ", values);
}

// Chosen for maps of maps, because it is the more specialized of the two templates. An outer key
// whose inner map is empty keeps its own line, with "- None" two blanks deeper.
template <class Key, class Inner, class Value>
static std::string Section(const std::string& title, const OrderedMap<Key, OrderedMap<Inner, Value>>& values) {
    std::string lines;
    for (const auto& [key, inner] : values) lines += "    - " + NameOf(key) + ":\n" + Lines("      ", inner);
    return "  " + title + ":\n" + (lines.empty() ? "    - None\n" : lines);
}

// Line doesn't indent, so its names bring their two blanks along; Section adds them itself, so its
// titles come without.
std::string AnalyticsStepRecordState::Text() const {
    return "[AnalyticsStepRecordState]\n" + Line("  RecordTime", recordTime) +
           Line("  TownRecordTime", townRecordTime) + Section("MineRecordTimes", mineRecordTimes);
}

// Shows a selection: the earned and spent totals, the exploded dynamite, the rocks by cause, and
// the quest's state and focus progress are left out. A new field appears only once it is added
// here by hand.
std::string AnalyticsUserState::Text() const {
    const GuideQuestState& quest = currentGuideQuestState;
    return "[AnalyticsUserState]\n" + Line("  Gold", gold) + Line("  SpecialOre", specialOre) +
           Line("  Experience", experience) + Line("  Level", level) +
           Line("  SinceLifeTimeSeconds", sinceLifeTimeSeconds) + Line("  SessionIndex", sessionIndex) +
           Section("PlayerUpgrades", playerUpgradeLevels) + Section("WorkerUpgrades", workerUpgradeLevels) +
           Section("EquipmentUpgrades", equipmentUpgradeSteps) + Section("FurnitureUpgrades", furnitureUpgradeLevels) +
           Section("UnlockedMineRooms", unlockedMineRoomNumbers) + Section("MineEnterCounts", mineEnterCounts) +
           Section("MineExitCounts", mineExitCounts) + Section("LifeTimeInMineSeconds", lifeTimeInMineSeconds) +
           Line("  DestroyedRockCount", destroyedRockCount) +
           Section("DestroyedRockCountsById", destroyedRockCountsById) +
           Section("CraftCompleteCounts", craftCompleteCounts) +
           Section("FieldRewardOfferRecords", fieldRewardOfferRecordCounts) +
           Format("  SpecialCustomer: Partial={0}, ManualFully={1}, GetAdsFully={2}, TimeoutFully={3}, Spawned={4}\n",
                  {specialCustomerPartiallyCompletedCount, specialCustomerManualFullyCompletedCount,
                   specialCustomerGetAdsFullyCompletedCount, specialCustomerTimeoutFullyCompletedCount,
                   specialCustomerSpawnedCount}) +
           Line("  EquippedMineToolID", equippedMineToolID) + Section("MineToolUnlocked", mineToolUnlocked) +
           Section("MineToolDiggingPowerLevels", mineToolDiggingPowerLevels) +
           Section("MineToolDiggingSpeedLevels", mineToolDiggingSpeedLevels) +
           Section("DynamiteUpgradeLevels", dynamiteUpgradeLevels) +
           Line("  PendingBeaconGoldCashCounter", pendingBeaconGoldCashCounter) +
           Line("  PendingBeaconGoldTrainingCenter", pendingBeaconGoldTrainingCenter) +
           Format("  OreStand: {0}/{1}/{2}\n", {oreStandBronzeCount, oreStandSilverCount, oreStandGoldCount}) +
           Format("  GuideQuest: {0}/{1}/{2}\n", {quest.step, quest.current, quest.target});
}
