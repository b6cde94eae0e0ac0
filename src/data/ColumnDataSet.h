#pragma once
#include "data/ColumnDataParseBuilder.h"
#include "engine/OrderedMap.h"

// One sheet with its variants, each under its A/B value. 0 is the one that counts while nothing is tested.
class ColumnDataSet {
public:
    const OrderedMap<int, CsvSheet>& ABTestGroups() const { return groups; }
    const CsvSheet* GetDataRows(int abTestValue) const { return groups.Find(abTestValue); }

    // The first one with a value stays.
    void AddDataRows(int abTestValue, CsvSheet rows, const SheetLog& log) {
        if (groups.Contains(abTestValue)) return log("AddDataRows failed.");
        groups[abTestValue] = std::move(rows);
    }

private:
    OrderedMap<int, CsvSheet> groups;
};

using ColumnDataCollection = OrderedMap<std::string, ColumnDataSet>;  // by the table's name
