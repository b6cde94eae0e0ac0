#pragma once
#include <tuple>

#include "data/BuffData.h"
#include "data/BuffDetailData.h"
#include "data/ConsumeData.h"
#include "data/ContextGoldData.h"
#include "data/CurrencyData.h"
#include "data/CustomerStatusData.h"
#include "data/DialogData.h"
#include "data/DynamiteUpgradeData.h"
#include "data/DynamiteUpgradeLevelData.h"
#include "data/ESheetData.h"
#include "data/ExpData.h"
#include "data/FacilityUpgradeData.h"
#include "data/FacilityUpgradeLevelData.h"
#include "data/FieldRewardOfferData.h"
#include "data/HandProductData.h"
#include "data/LevelData.h"
#include "data/LocalizeTextData.h"
#include "data/MineToolData.h"
#include "data/MineToolDiggingPowerData.h"
#include "data/MineToolDiggingSpeedData.h"
#include "data/MineToolUnlockPickupData.h"
#include "data/OnboardingStepGoldData.h"
#include "data/PlayerUpgradeData.h"
#include "data/PlayerUpgradeLevelData.h"
#include "data/PointData.h"
#include "data/ReceiveData.h"
#include "data/RockData.h"
#include "data/RockDropData.h"
#include "data/SpecialOreOrderData.h"
#include "data/StatusData.h"
#include "data/TimePassData.h"
#include "data/TokenData.h"
#include "data/WeaponData.h"
#include "data/WeaponUpgradeData.h"
#include "data/WorkerUpgradeData.h"
#include "data/WorkerUpgradeLevelData.h"

template <ESheetData sheet, class TData, bool mayRepeatKeys = false> struct SheetKind {
    using Data = TData;  // one row
    static constexpr ESheetData id = sheet;
    static constexpr bool isGroup = mayRepeatKeys;  // several rows may have one key
};

// All tables of the game.
using SheetKinds = std::tuple<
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
    std::apply([&](auto... kinds) { (visit(kinds), ...); }, SheetKinds());
}
