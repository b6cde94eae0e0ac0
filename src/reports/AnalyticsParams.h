#pragma once
#include "engine/OrderedMap.h"
#include "outside/IReports.h"

// What a report tells beside its name: AnalyticsParams({{"placement", "bomb"}, {"level", 3}}). Of two values under one
// name, the first stays.
class AnalyticsParams {
public:
    AnalyticsParams() = default;
    AnalyticsParams(std::initializer_list<std::pair<std::string, ReportValue>> all) {
        for (const auto& [key, value] : all) Add(key, value);
    }

    void Add(const std::string& key, ReportValue value) {
        if (!values.Contains(key)) values[key] = std::move(value);
    }
    void Replace(const std::string& key, ReportValue value) { values[key] = std::move(value); }

    // As services take them: texts first, then whole numbers, then decimals.
    ReportParameters InOrder() const {
        ReportParameters all;
        for (std::size_t type = 0; type < std::variant_size_v<ReportValue>; ++type)
            for (const auto& [key, value] : values)
                if (value.index() == type) all.emplace_back(key, value);
        return all;
    }

private:
    OrderedMap<std::string, ReportValue> values;
};
