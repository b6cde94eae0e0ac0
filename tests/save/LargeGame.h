/*
 * Supplies game states for the tests of saving. LargeGame fills a UserDataRuntime from loops and
 * fixed numbers, so two calls give equal data and a test can compare what it reads back with what
 * it wrote. SimpleDefaults answers the questions that a new game asks its provider, with one state
 * that a test may fill beforehand.
 */
#pragma once
#include "data/names/MineType.h"
#include "save/IUserDataDefaultsProvider.h"

// A player who has played for months: 30 rooms with 50 rocks each, 500 goods in the shop and 500 on the floors.
inline UserDataRuntime LargeGame() {
    UserDataRuntime data;
    data.exp = 123'456;
    data.sinceLifeTime = 400'000.5;
    data.currencyAmounts = {{1, 2'000'000'000}, {2, 17}};
    data.tokenUsages = {{4, {638'000'000'000'000'000, 3}}};
    // One name lies outside ASCII, so it has more bytes than letters.
    data.activeOnboardingSubSteps = {"PlayerUpgrade", "설명"};
    data.onboardingSubStepProgress["PlayerUpgrade"] = {3, 1};
    data.equippedMineToolID = 2;
    data.unlockedMineToolIDs = {3, 1, 2};
    data.mainOnboardingStepCompleteLifeTimeInMine[5][MineType::Silver] = 1.5f;
    for (int i = 0; i < 170; ++i) data.places[static_cast<PlaceType>(i)] = i % 3;
    for (int i = 0; i < 30; ++i) data.userProgressRecords[static_cast<UserProgressRecordType>(i)] = 1LL << i;
    // 49 rocks with 8 causes each give 392 counts, and each count is 2^40, which 32 bits could not
    // hold.
    for (int id = 1; id < 50; ++id)
        for (int cause = 0; cause < 8; ++cause)
            data.rockDestroyedCountsByIdAndCause[id][static_cast<RockDestructionCause>(cause)] = 1LL << 40;
    for (int room = 0; room < 30; ++room) {
        // Splits the 30 rooms into three mines of ten: room 17 becomes mine 1, room 7.
        const UserRockRoomKey key{static_cast<MineType>(room / 10), room % 10};
        data.usedMineRooms.Add(key);
        for (int i = 0; i < 50; ++i)
            data.rocksByRoom[key][i] = {100 + i, i * 7, {{RockDropType{1}, OreType{2}, 5}, {RockDropType{2}, {}, 1}}};
        for (int i = 0; i < 5; ++i) data.bombBarrelsByRoom[key][i] = {3};
        // Quarters are whole centimetres and the last part of the key counts from 0 in each room,
        // so these ores come back unchanged from a save that rounds positions to centimetres and
        // numbers the drops anew.
        for (int i = 0; i < 16; ++i) data.droppedOres[{key.mineType, key.roomIndex, i}] = {OreType{1}, {i * 0.25f, -1}};
        data.droppedMinerals[{key.mineType, key.roomIndex, 0}] = {{0.5f, 8}};
    }
    // Ten stands of each kind with 30 ores or 20 products make 300 and 200 goods.
    for (int stand = 0; stand < 10; ++stand) {
        data.oreStandStacks[static_cast<PlaceType>(stand)].assign(30, {OreType{3}});
        data.displayStandStacks[static_cast<PlaceType>(stand)].assign(20, {ProductType{2}, OreType{1}, 4});
    }
    for (int i = 0; i < 40; ++i) {
        data.misplacedOres[i] = {OreType{1}, AddressType{1}, MineType{1}, 4, {}, MisplacedOreState{1}, {1.5f, 2}};
        data.misplacedProducts[i] = {ProductType{1}, OreType{1}, AddressType{2}, {}, 0, PlaceType{7}, {}};
        data.activeCustomers[i] = {1, 2, ProductType{1}, OreType{2}, 1, ActiveCustomerState{3}};
    }
    data.specialCustomer = {true, {}, ProductType{1}, 4, 30, 60.5f, 12, {OreType{1}, OreType{1}}};
    data.specialCustomerForOre = {true, {}, {OreType{4}}, {10}, {500}, {2}, 60, 1.5f, {}};
    return data;
}

// Lets every player begin with the same data, and every room with one rock and one barrel.
struct SimpleDefaults final : IUserDataDefaultsProvider {
    UserDataRuntime CreateDefaultUserData() const override { return data; }
    // Mine and room are ignored: whichever room is asked for, its only rock has the key 0.
    OrderedMap<int, UserPersistedRockEntry> CreateRoomRocks(MineType, int) const override { return {{0, {1, 10, {}}}}; }
    OrderedMap<int, UserPersistedBombBarrelEntry> CreateRoomBombBarrels(MineType, int) const override {
        return {{0, {3}}};
    }
    UserDataRuntime data;
};
