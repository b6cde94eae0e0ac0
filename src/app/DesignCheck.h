#pragma once
#include "data/SheetDataContainer.h"
#include "engine/Glossary.h"

// What does not fit together in the tables: rows that are missing, levels with a gap, texts that nobody wrote. What a
// single cell needs is said by the columns of its table.
class DesignCheck {
public:
    // Tells the glossary which rows and texts there are, so it must outlive the answers. `variants` says from which
    // files the sheets are.
    DesignCheck(const SheetDataContainer& sheets, Glossary& glossary, const ABTestValueConfig& variants = {});

    void Run();

private:
    void Explain();
    void CheckDrops();
    void CheckLevels();
    void CheckOffers();
    void CheckOnlyRows();

    bool HasText(const std::string& key, int values) const;
    void Need(bool isFine, const std::string& fault) const {
        if (!isFine) glossary.remark(fault);
    }
    template <class TData> std::string FileOf() const;
    template <class TData> std::string Row(const TData& row) const;
    template <class TLevel> void NeedAll(int TLevel::*number, int first) const;
    template <class TLevel, class TTrack> void NeedLevels(int TLevel::*number, int first) const;
    template <class TData> void NeedOrders() const;
    template <class TData> void NeedRow(int id, const std::string& whose, const Glossary::Tell& tell) const;
    template <class TData, class TKind> void NeedEach(TKind TData::*kind) const;

    const SheetDataContainer& sheets;
    Glossary& glossary;
    const ABTestValueConfig variants;
};
