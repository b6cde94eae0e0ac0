#pragma once
#include <filesystem>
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
    ContentReader(Game& game, Glossary::TellFault tell) : game(game), glossary(std::move(tell)) {}

    AuthoredLists Read();

    // Only the tables, and others than those of the game.
    void ReadVariants(const ABTestValueConfig& variants);

    // One that may not be in any file.
    void TryTemplate(const Json& description);

private:
    void ReadModels(const Glossary::TellFault& tell);
    void ReadScreens();
    void Explain();
    void ExplainLooks();

    Game& game;
    Glossary glossary;
    std::optional<AssetCatalogue> catalogue;  // none: it can't be read
};
