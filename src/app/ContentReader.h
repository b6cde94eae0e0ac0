#pragma once
#include <filesystem>
#include <future>
#include <optional>

#include "engine/Glossary.h"
#include "engine/Json.h"
#include "services/ResourceService.h"

struct ABTestValueConfig;
struct Game;

// Reads all that is authored, as the game does it, and makes each thing once. Whatever a name in it should stand for is
// looked up, too.
class ContentReader {
public:
    ContentReader(Game& game, Glossary::TellFault tell);

    AuthoredLists Read();

    // Only the tables, and others than those of the game.
    void ReadVariants(const ABTestValueConfig& variants);

    // One that may not be in any file.
    void TryTemplate(const Json& description);

private:
    void TellOfFiles();
    void ReadModels(const Glossary::TellFault& tell);
    void ReadScreens();
    void Explain();
    void ExplainLooks();

    Game& game;
    const Glossary::TellFault tell;
    Glossary glossary;
    std::future<std::vector<std::string>> faultsOfFiles;
    std::optional<AssetCatalogue> catalogue;  // none: it can't be read
};
