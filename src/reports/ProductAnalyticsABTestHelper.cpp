/*
 * Starts product analytics, fetches its remote values, writes those that differ into the
 * RemoteConfig rows, and then sets the test of the player. A failed start ends it before the
 * fetch; an error of the fetch is returned only after the values that came along were used.
 */
#include "reports/ProductAnalyticsABTestHelper.h"

#include "install/ABStatus.h"
#include "install/DataBase.h"
#include "kit/CollectionExtensions.h"
#include "outside/IRemoteValues.h"
#include "outside/IReports.h"

// Without blanks, quotation marks, brackets and letters of other languages.
static std::string Sanitized(std::string value) {
    // Bytes beyond ASCII drop out whether char is signed (they are below zero) or not (they are
    // above 126).
    std::erase_if(value, [](char letter) {
        const bool isPlain = letter > ' ' && letter < 127;
        return !isPlain || std::string_view("\"'[]{}|\\").find(letter) != std::string_view::npos;
    });
    return value;
}

Task<std::string> ProductAnalyticsABTestHelper::UpdateRemoveConfig() {
    const std::string error = co_await scene.services.Get<ReportServices>().product.Start();
    if (!error.empty()) co_return error;
    const IRemoteValues::Answer answer = co_await scene.services.Get<RemoteValueServices>().product.Fetch();
    const auto valueOf = [&](const std::string& key) { return Sanitized(answer.values.GetOr(key, "")); };

    auto& dataBase = scene.services.Get<DataBase>();
    for (const RemoteConfig* row : dataBase.GetValues<RemoteConfig>(DataBase::TYPE_BY::KEY)) {
        const std::string value = valueOf(row->key);
        // An empty answer keeps the row as it is, and an equal one doesn't count as a change.
        if (value.empty() || value == row->value) continue;
        dataBase.UpdateRemoteConfig(row->key, value);
        isChanged = true;
    }
    // The value of AB_TEST is itself a key: if it is "T1", and "T1" holds "B", the status becomes
    // T1 with B.
    const std::string test = valueOf("AB_TEST");
    if (!IsNullOrEmpty(test) && !valueOf(test).empty()) scene.services.Get<ABStatus>().SetABStatus(test, valueOf(test));
    co_return answer.error;
}
