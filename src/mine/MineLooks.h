#pragma once
#include <array>
#include <filesystem>

#include "data/names/MineType.h"
#include "engine/Fields.h"
#include "engine/graphics/Dress.h"
#include "engine/graphics/Light.h"

class Palette;

// By what one knows a mine: colours and models of all that stands in it, its light, its lanterns, and what is in the
// air.
class MineLook {
public:
    void Authored(Fields& field);
    void MakeDresses(const std::string& mine);

    // Dresses a tree of things. What belongs to no room has the room number 0.
    void PutOn(SceneObject& tree, const SceneObject& room, int roomNo) const;

    // What a piece wears in a room. `mixed` is any number, and decides which variant of it one sees.
    const std::shared_ptr<const Dress>& DressIn(int roomNo, unsigned mixed) const;

    Light LightAt(float depth) const;  // 0 in the first room, 1 in the last one

    struct Shade : Light {
        void Authored(Fields& field);
    };
    struct Lantern {
        void Authored(Fields& field);

        Colour colour;
        Colour glow;
    };
    OrderedMap<std::string, std::string> colours;
    std::string ground;  // a colour: that of the rock beyond the rooms
    Shade light;
    Shade deepest;
    Lantern lantern;
    std::string air;  // an effect

private:
    std::vector<std::shared_ptr<const Dress>> dresses;  // for each room, from 0, and each variant of its pieces
};

// Those of all mines: content/models/mines.json.
class MineLooks {
public:
    // Refuses a file that lacks a mine, or names a colour that does not exist.
    MineLooks(const std::filesystem::path& file, const Palette& palette);
    void Authored(Fields& field);

    const MineLook& operator[](MineType mine) const { return looks[static_cast<int>(mine)]; }

private:
    std::array<MineLook, 3> looks;
};
