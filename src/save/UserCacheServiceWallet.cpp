/*
 * Holds the player's money and the use of limited tokens. Amounts are stored by account, which is
 * a currency's ID, except that all rows of gold and of special ore lead to one account each.
 * Spending checks everything before it changes anything, then writes the amounts, and only then
 * updates the records and raises events. Tokens store no balance: what is kept is the amount used
 * and the moment of use, from which the remaining amount and the cooldown are worked out against
 * the present time.
 */
#include "data/DesignData.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/CurrencyData.h"
#include "data/tables/TokenData.h"
#include "engine/Saturate.h"
#include "save/TokenUsageTimeRules.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"

// Gold, special ore and tokens.

// 0 if the tables have no such currency: then there is nothing of it, and nothing can be added.
int UserCacheService::AccountOf(CurrencyType type) const {
    const CurrencyData* row = design.GetCurrencyData(type);
    return row ? row->ID : 0;
}

// All rows of gold share one account, and so do those of special ore.
int UserCacheService::AccountOf(const CurrencyData& row) const {
    return row.Type == CurrencyType::Gold || row.Type == CurrencyType::SpecialOre ? AccountOf(row.Type) : row.ID;
}

int UserCacheService::GetGold() const { return GetCurrencyAmount(CurrencyType::Gold); }
int UserCacheService::GetSpecialOre() const { return GetCurrencyAmount(CurrencyType::SpecialOre); }
int UserCacheService::GetCurrencyAmount(CurrencyType type) const { return GetCurrencyAmount(AccountOf(type)); }
int UserCacheService::GetCurrencyAmount(int currencyID) const { return Data().currencyAmounts.GetOr(currencyID, 0); }

void UserCacheService::SetCurrencyAmount(int currencyID, int amount) {
    // An account that is empty has no entry, and the getter reads a missing entry as 0, so both
    // mean the same.
    if (amount == 0)
        Data().currencyAmounts.Remove(currencyID);
    else
        Data().currencyAmounts[currencyID] = amount;
    SaveProgressionLater();
}

void UserCacheService::AddGold(int value) { Earn(CurrencyType::Gold, value); }
void UserCacheService::AddSpecialOre(int value) { Earn(CurrencyType::SpecialOre, value); }
bool UserCacheService::TrySpendGold(int value) { return TrySpend(CurrencyType::Gold, value); }
bool UserCacheService::TrySpendSpecialOre(int value) { return TrySpend(CurrencyType::SpecialOre, value); }

void UserCacheService::Earn(CurrencyType type, int value) {
    const int account = AccountOf(type);
    // Account 0 means that the tables lack this currency; without this check the money would land
    // under an ID that belongs to none.
    if (value <= 0 || account == 0) return;
    // Kept for the event, which tells the amounts before and after. The amount after is read back
    // from the account instead of being summed, because the addition may have stopped at the limit
    // of int.
    const int before = GetCurrencyAmount(account);
    SetCurrencyAmount(account, AddSaturated(before, value));
    const bool isGold = type == CurrencyType::Gold;
    AddUserProgressRecord(
        isGold ? UserProgressRecordType::GoldEarnedAmount : UserProgressRecordType::SpecialOreEarnedAmount, value);
    (isGold ? OnGoldChanged : OnSpecialOreChanged).Raise(before, GetCurrencyAmount(account));
}

bool UserCacheService::TrySpend(CurrencyType type, int value) {
    const int account = AccountOf(type);
    const int before = GetCurrencyAmount(account);
    // A price of 0 is allowed: it succeeds, leaves the amount as it is and still raises the event,
    // while the spending record ignores it.
    if (value < 0 || account == 0 || before < value) return false;
    SetCurrencyAmount(account, before - value);
    TellSpent(type, before, value);
    return true;
}

// Expects the purse to be changed already and alters only the record. Call it for gold or special
// ore alone, since whatever is not gold is treated as special ore.
void UserCacheService::TellSpent(CurrencyType type, int before, int amount) {
    const bool isGold = type == CurrencyType::Gold;
    AddUserProgressRecord(
        isGold ? UserProgressRecordType::GoldSpentAmount : UserProgressRecordType::SpecialOreSpentAmount, amount);
    (isGold ? OnGoldChanged : OnSpecialOreChanged).Raise(before, before - amount);
}

bool UserCacheService::TrySpendGoldAndSpecialOre(int gold, int specialOre) {
    const int goldAccount = AccountOf(CurrencyType::Gold);
    const int oreAccount = AccountOf(CurrencyType::SpecialOre);
    const int goldBefore = GetGold();
    const int oreBefore = GetSpecialOre();
    if (gold < 0 || specialOre < 0 || goldAccount == 0 || oreAccount == 0) return false;
    // Both prices are checked before either is paid. With 100 gold and 2 special ore, a price of
    // 50 and 3 is refused and the gold stays at 100.
    if (goldBefore < gold || oreBefore < specialOre) return false;
    // Both amounts are written before the first event, so a listener to the gold event already
    // finds the special ore paid as well.
    SetCurrencyAmount(goldAccount, goldBefore - gold);
    SetCurrencyAmount(oreAccount, oreBefore - specialOre);
    if (gold != 0) TellSpent(CurrencyType::Gold, goldBefore, gold);
    if (specialOre != 0) TellSpent(CurrencyType::SpecialOre, oreBefore, specialOre);
    return true;
}

bool UserCacheService::CanSpendCurrency(const CurrencyData* currencyData, int amount) const {
    // Unlike TrySpend, an amount of 0 is refused here.
    return currencyData && amount > 0 && GetCurrencyAmount(AccountOf(*currencyData)) >= amount;
}

bool UserCacheService::TrySpendCurrency(const CurrencyData* currencyData, int amount) {
    if (!CanSpendCurrency(currencyData, amount)) return false;
    const UserCurrencySpend spend{currencyData->ID, amount};
    return TrySpendCurrencies({&spend, 1});
}

// Pays all the spends or none of them. An empty list succeeds and changes nothing.
bool UserCacheService::TrySpendCurrencies(std::span<const UserCurrencySpend> spends) {
    struct Total {
        CurrencyType type;
        int amount = 0;
        int before = 0;
    };
    // Spends are summed by account before they are compared. Two spends of 60 from an account of
    // 100 would each pass alone, but their total of 120 is refused.
    OrderedMap<int, Total> totals;  // by account
    for (const UserCurrencySpend& spend : spends) {
        const CurrencyData* row = spend.IsValid() ? design.GetCurrencyData(spend.currencyID) : nullptr;
        if (!row) return false;
        Total& total = totals[AccountOf(*row)];
        total.type = row->Type;
        // Gives true if the sum no longer fits an int. Such a total could wrap to a negative
        // number and pass the check below, so the whole payment is refused.
        if (__builtin_add_overflow(total.amount, spend.amount, &total.amount)) return false;
    }
    // Nothing has been written up to the end of this loop, so a refusal needs no undoing.
    for (auto& [account, total] : totals) {
        total.before = GetCurrencyAmount(account);
        if (total.before < total.amount) return false;
    }
    for (const auto& [account, total] : totals) SetCurrencyAmount(account, total.before - total.amount);
    // A second loop, so that events start only when every account has its new amount. Other
    // currencies have neither a spending record nor an event.
    for (const auto& [account, total] : totals)
        if (total.type == CurrencyType::Gold || total.type == CurrencyType::SpecialOre)
            TellSpent(total.type, total.before, total.amount);
    return true;
}

bool UserCacheService::TryReceiveCurrency(const CurrencyData* currencyData, int amount) {
    if (!currencyData || amount <= 0) return false;
    // Gold and special ore must go through Earn, which finds their shared account, adds to the
    // earnings record and raises the event. Other currencies are just added under their own ID.
    if (currencyData->Type == CurrencyType::Gold || currencyData->Type == CurrencyType::SpecialOre)
        Earn(currencyData->Type, amount);
    else
        AddCurrencyAmount(currencyData->ID, amount);
    return true;
}

void UserCacheService::AddCurrencyAmount(int currencyID, int amount) {
    if (amount > 0) SetCurrencyAmount(currencyID, AddSaturated(GetCurrencyAmount(currencyID), amount));
}

// Tokens

UserCacheService::TokenUse UserCacheService::UseOf(const TokenData& token) const {
    const UserTokenUsage* usage = Data().tokenUsages.Find(token.ID);
    if (!usage) return {};
    const std::int64_t now = utcNow();
    // Use from an earlier cycle counts as 0, but its moment is still used for the cooldown, so a
    // pause can reach over into the next cycle.
    const bool doesCount = TokenUsageTimeRules::IsUsageInCurrentCycle(token.Cycle, usage->recordedAt, now);
    return {doesCount ? usage->usedAmount : 0,
            TokenUsageTimeRules::GetCooldownRemainingSeconds(usage->recordedAt, token.CooldownSeconds, now)};
}

int UserCacheService::GetTokenUsedAmount(int tokenID) const {
    const TokenData* token = design.GetTokenData(tokenID);
    return token ? UseOf(*token).amount : 0;
}

int UserCacheService::GetTokenAvailableAmount(int tokenID) const {
    const TokenData* token = design.GetTokenData(tokenID);
    if (!token) return 0;
    // -1 stands for no limit. For the rest, the used amount can exceed a limit that was lowered in
    // the tables: 4 used of 3 gives 0, not -1, which would read as unlimited.
    return token->IsUnlimited() ? -1 : std::max(0, token->LimitAmount - UseOf(*token).amount);
}

int UserCacheService::GetTokenCooldownRemainingSeconds(int tokenID) const {
    const TokenData* token = design.GetTokenData(tokenID);
    return token ? UseOf(*token).pauseLeft : 0;
}

bool UserCacheService::CanConsumeToken(const TokenData* tokenData, int amount) const {
    if (!tokenData || amount <= 0 || tokenData->Cycle == TokenCycle::None) return false;
    const TokenUse use = UseOf(*tokenData);
    // Subtracts the used amount from the limit instead of adding it to the request, since a very
    // large request could overflow the sum.
    return use.pauseLeft == 0 && (tokenData->IsUnlimited() || amount <= tokenData->LimitAmount - use.amount);
}

bool UserCacheService::TryConsumeToken(const TokenData* tokenData, int amount) {
    if (!CanConsumeToken(tokenData, amount)) return false;
    // With neither a limit nor a cooldown, there is nothing to remember.
    if (tokenData->IsUnlimited() && tokenData->CooldownSeconds <= 0) return true;
    // For an unlimited token only the moment matters, for its cooldown. For the others the sum
    // stays within the limit, which was checked above: 2 used plus 3 of a limit of 5 stores 5.
    const int used = tokenData->IsUnlimited() ? 0 : UseOf(*tokenData).amount + amount;
    Data().tokenUsages[tokenData->ID] = {utcNow(), used};
    SaveProgressionLater();
    return true;
}

// Gives uses back by lowering the used amount, never below 0: with 3 used, receiving 2 leaves 1
// and receiving 5 leaves 0. Nothing is saved up beyond the limit.
bool UserCacheService::TryReceiveToken(const TokenData* tokenData, int amount) {
    if (!tokenData || amount <= 0 || tokenData->Cycle == TokenCycle::None) return false;
    if (tokenData->IsUnlimited()) return true;
    const TokenUse use = UseOf(*tokenData);
    const int left = std::max(0, use.amount - amount);
    // The entry also holds the moment of use, so it may go only when the cooldown is over as well;
    // removing it earlier would end the pause.
    if (left == 0 && use.pauseLeft == 0)
        Data().tokenUsages.Remove(tokenData->ID);
    else if (UserTokenUsage* usage = Data().tokenUsages.Find(tokenData->ID))
        usage->usedAmount = left;  // the moment stays, and with it the pause
    SaveProgressionLater();
    return true;
}
