#pragma once
#include "data/names/ESheetData.h"
#include "data/tables/BuffData.h"
#include "data/tables/BuffDetailData.h"
#include "data/tables/ConsumeData.h"
#include "data/tables/ContextGoldData.h"
#include "data/tables/CurrencyData.h"
#include "data/tables/CustomerStatusData.h"
#include "data/tables/DialogData.h"
#include "data/tables/DynamiteUpgradeData.h"
#include "data/tables/DynamiteUpgradeLevelData.h"
#include "data/tables/ExpData.h"
#include "data/tables/FacilityUpgradeData.h"
#include "data/tables/FacilityUpgradeLevelData.h"
#include "data/tables/FieldRewardOfferData.h"
#include "data/tables/HandProductData.h"
#include "data/tables/LevelData.h"
#include "data/tables/LocalizeTextData.h"
#include "data/tables/MineToolData.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "data/tables/MineToolDiggingSpeedData.h"
#include "data/tables/MineToolUnlockPickupData.h"
#include "data/tables/OnboardingStepGoldData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/PlayerUpgradeLevelData.h"
#include "data/tables/PointData.h"
#include "data/tables/ReceiveData.h"
#include "data/tables/RockData.h"
#include "data/tables/RockDropData.h"
#include "data/tables/SpecialOreOrderData.h"
#include "data/tables/StatusData.h"
#include "data/tables/TimePassData.h"
#include "data/tables/TokenData.h"
#include "data/tables/WeaponData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"

template <ESheetData sheet, class TData, bool mayRepeatKeys = false> struct SheetKind {
    using Data = TData;  // one row
    static constexpr ESheetData id = sheet;
    static constexpr bool isGroup = mayRepeatKeys;  // several rows may have one key
};

template <class... Kinds> struct SheetList {};

// All tables of the game.
using SheetKinds = SheetList<
    SheetKind<ESheetData::LocalizeTextData, LocalizeTextData>, SheetKind<ESheetData::LevelData, LevelData>,
    SheetKind<ESheetData::WeaponData, WeaponData>, SheetKind<ESheetData::MineToolData, MineToolData>,
    SheetKind<ESheetData::MineToolUnlockPickupData, MineToolUnlockPickupData>,
    SheetKind<ESheetData::PlayerUpgradeData, PlayerUpgradeData>,
    SheetKind<ESheetData::WorkerUpgradeData, WorkerUpgradeData>,
    SheetKind<ESheetData::FacilityUpgradeData, FacilityUpgradeData>,
    SheetKind<ESheetData::DynamiteUpgradeData, DynamiteUpgradeData>,
    SheetKind<ESheetData::CustomerStatusData, CustomerStatusData>, SheetKind<ESheetData::RockData, RockData>,
    SheetKind<ESheetData::StatusData, StatusData>, SheetKind<ESheetData::CurrencyData, CurrencyData>,
    SheetKind<ESheetData::ContextGoldData, ContextGoldData>,
    SheetKind<ESheetData::OnboardingStepGoldData, OnboardingStepGoldData>, SheetKind<ESheetData::TokenData, TokenData>,
    SheetKind<ESheetData::TimePassData, TimePassData>, SheetKind<ESheetData::ExpData, ExpData>,
    SheetKind<ESheetData::PointData, PointData>, SheetKind<ESheetData::ConsumeData, ConsumeData>,
    SheetKind<ESheetData::ReceiveData, ReceiveData>, SheetKind<ESheetData::HandProductData, HandProductData>,
    SheetKind<ESheetData::BuffDetailData, BuffDetailData>,
    SheetKind<ESheetData::FieldRewardOfferData, FieldRewardOfferData>, SheetKind<ESheetData::BuffData, BuffData>,
    SheetKind<ESheetData::WeaponUpgradeData, WeaponUpgradeData, true>,
    SheetKind<ESheetData::MineToolDiggingPowerData, MineToolDiggingPowerData, true>,
    SheetKind<ESheetData::MineToolDiggingSpeedData, MineToolDiggingSpeedData, true>,
    SheetKind<ESheetData::PlayerUpgradeLevelData, PlayerUpgradeLevelData, true>,
    SheetKind<ESheetData::WorkerUpgradeLevelData, WorkerUpgradeLevelData, true>,
    SheetKind<ESheetData::FacilityUpgradeLevelData, FacilityUpgradeLevelData, true>,
    SheetKind<ESheetData::DynamiteUpgradeLevelData, DynamiteUpgradeLevelData, true>,
    SheetKind<ESheetData::RockDropData, RockDropData, true>, SheetKind<ESheetData::DialogData, DialogData, true>,
    SheetKind<ESheetData::SpecialOreOrderData, SpecialOreOrderData, true>>;

// For code that does the same with each of them.
template <class Visit> void ForEachSheet(Visit visit) {
    [&]<class... Kinds>(SheetList<Kinds...>) { (visit(Kinds()), ...); }(SheetKinds());
}
