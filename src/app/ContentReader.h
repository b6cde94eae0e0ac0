#pragma once
#include <filesystem>
#include <optional>

#include "data/SheetLog.h"
#include "engine/Glossary.h"
#include "engine/Json.h"
#include "services/ResourceService.h"

struct ABTestValueConfig;
struct Game;

// Reads all that is authored, as the game does it, and makes each thing once. Whatever a name in it should stand for is
// looked up, too.
class ContentReader {
public:
    // Each fault and each remark is a line: see Glossary.
    ContentReader(Game& game, Glossary::Tell fault, Glossary::Tell remark);

    AuthoredLists Read();

    // Only the tables, and others than those of the game.
    void ReadVariants(const ABTestValueConfig& variants);

    // One that may not be in any file.
    void TryTemplate(const Json& description);

private:
    void ReadLooks(const Glossary::Tell& tell);
    void ReadScreens();
    void Explain();
    void ExplainLooks();

    Game& game;
    const SheetLog log;  // hears which rows the tables leave out
    Glossary glossary;
    std::optional<AssetCatalogue> catalogue;  // none: it can't be read
};
