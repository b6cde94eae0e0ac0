#pragma once
#include <set>

#include "data/ColumnDataSet.h"
#include "data/SheetDataContainer.h"
#include "data/names/UnlockBeacon.h"
#include "engine/Glossary.h"

enum class MineType;

// What does not fit together in the tables, the mines and the prices of pads: rows that are missing, levels with a gap,
// texts that nobody wrote. What a single cell needs is said by the columns of its table.
class DesignCheck {
public:
    // Tells the glossary which rows and texts there are, so it must outlive the answers. With `variants`, it reads
    // other sheets than the game does.
    DesignCheck(const std::filesystem::path& folder, Glossary& glossary, const ABTestValueConfig& variants = {});

    void Run();

private:
    SheetDataContainer LoadTables();
    void Explain();
    void CheckCells();
    void CheckLevels();
    void CheckOffers();
    void CheckOnlyRows();
    void CheckPads();
    void CheckQuests();
    void CheckMine(MineType mine);

    bool HasText(const std::string& key, int values) const;
    void Need(bool isFine, const std::string& fault) const {
        if (!isFine) glossary.tell(fault);
    }
    template <class TData> std::string FileOf() const;
    template <class TData> std::string Row(const TData& row) const;
    std::string AssetFile(const std::string& asset) const;
    template <class TLevel, class TTrack> void NeedLevels(int TLevel::*number, int first) const;
    template <class TData> void NeedOrders() const;
    template <class TData> void NeedRow(int id, const std::string& whose) const;
    template <class TData, class TKind> void NeedEach(TKind TData::*kind) const;

    const std::filesystem::path folder;
    Glossary& glossary;
    const ABTestValueConfig variants;
    const SheetDataContainer sheets = LoadTables();
    std::set<UnlockBeacon> pads;  // that have a price
};
