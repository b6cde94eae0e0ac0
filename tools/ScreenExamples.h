#pragma once
#include <nlohmann/json.hpp>

#include "app/Game.h"
#include "engine/Json.h"
#include "engine/OrderedMap.h"

// Screens with contents such as they have in a game, as content/screens/examples.json tells them.
class ScreenExamples {
public:
    ScreenExamples();

    // What each picture shows. A notice has one for each language that it speaks: "tracking-th".
    const OrderedMap<std::string, Json>& Pictures() const { return pictures; }

    // In place of what the game has shown before.
    void Show(Game& game, const Json& picture) const;

    // Texts that are cut off; buttons that are too small for a finger, leave the screen or lie on each other.
    static std::vector<std::string> FindFaults(const Game& game, const Json& picture);

    // Texts that are cut off where they belong, in any language.
    std::vector<std::string> FindTextFaults(Game& game) const;

private:
    const Json examples;
    const Json frames;
    OrderedMap<std::string, Json> pictures;
};

// All of them.
std::vector<std::string> FindScreenFaults();
