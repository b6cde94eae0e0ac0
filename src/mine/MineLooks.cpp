/*
 * Reads what each mine looks like and gives that look to the things in it. The constructor loads
 * three looks, makes a table of dresses for each and tries their colour names on the palette.
 * PutOn then picks a dress for each piece by its room and place, and LightAt blends two lights by
 * depth. DressIn and PutOn read the table, so MakeDresses must have run before them.
 */
#include "mine/MineLooks.h"

#include "data/tuning/MineLayoutDesignData.h"
#include "engine/ReadAt.h"
#include "engine/graphics/ColourField.h"
#include "engine/graphics/Palette.h"
#include "engine/graphics/Shine.h"
#include "engine/graphics/Visual.h"

static constexpr int variants = 4;  // models have parts from "pick1" to "pick4"

void MineLook::Authored(Fields& field) {
    field("colours", colours, Required);
    field("ground", ground, Required);
    field("light", light, Required);
    // Copied before deepest is read: what the file leaves out there, such as fogShare, stays as in
    // the first room.
    deepest = light;
    field("deepest", deepest, Required);
    field("lantern", lantern, Required);
    field("air", air, Required);
}

void MineLook::Shade::Authored(Fields& field) {
    ReadLight(field, "sun", sun);
    ReadLight(field, "fromAbove", fromAbove);
    ReadLight(field, "fromBelow", fromBelow);
    ReadColour(field, "fog", fog);
    field("fogShare", fogShare);
}

void MineLook::Lantern::Authored(Fields& field) {
    ReadLight(field, "colour", colour);
    ReadColour(field, "glow", glow);
}

// Room first, then variant, so that DressIn can reckon the index: room 2 with pick3 lies at 2 * 4
// + 2 = 10.
void MineLook::MakeDresses(const std::string& mine) {
    dresses.clear();
    for (int room = 0; room <= MineLayoutDesignData::MaxSupportedRoomCount; ++room)
        for (int variant = 1; variant <= variants; ++variant)
            dresses.push_back(std::make_shared<const Dress>(
                Dress{mine, {colours.begin(), colours.end()}, {{"room", room}, {"pick", variant}}}));
}

// Looks random, but a piece is always the same; the game's own random numbers would go another way.
static unsigned Mix(int room, long column, long row) {
    unsigned mixed = room * 73856093u ^ unsigned(column) * 19349663u ^ unsigned(row) * 83492791u;
    // DressIn uses only the lowest two bits. Without these shifts they would come from the lowest
    // two bits of room, column and row alone, and the variants would repeat every four half cells.
    mixed = (mixed ^ mixed >> 13) * 0x5bd1e995u;
    return mixed ^ mixed >> 15;
}

void MineLook::PutOn(SceneObject& tree, const SceneObject& room, int roomNo) const {
    constexpr float halfCell = MineLayoutDesignData::GridUnitSize / 2;  // where there are even numbers of columns
    for (Visual* visual : tree.FindInChildren<Visual>()) {
        // In the room's own space, so that the variant does not depend on where the room stands in
        // the world. An x of 1.5 cells gives column 3; height does not count.
        const Vector3 at = room.World().OwnPoint(visual->Object().WorldPosition());
        const long column = std::lround(at.x / halfCell), row = std::lround(at.z / halfCell);
        visual->Wear(DressIn(roomNo, Mix(roomNo, column, row)));
    }
    for (Shine* shine : tree.FindInChildren<Shine>())
        if (shine->glowSize > 0) {
            shine->colour = lantern.colour;
            shine->glow = lantern.glow;
        }
}

const std::shared_ptr<const Dress>& MineLook::DressIn(int roomNo, unsigned mixed) const {
    return dresses[roomNo * variants + mixed % variants];
}

// At depth 0.25 it is three quarters light and one quarter deepest. The depth is not clamped here.
Light MineLook::LightAt(float depth) const {
    const auto mix = [depth](auto from, auto to) { return from * (1 - depth) + to * depth; };
    Light mixed = light;
    for (const auto colour : {&Light::sun, &Light::fromAbove, &Light::fromBelow, &Light::fog})
        mixed.*colour = mix(light.*colour, deepest.*colour);
    mixed.fogShare = mix(light.fogShare, deepest.fogShare);
    return mixed;
}

MineLooks::MineLooks(const std::filesystem::path& file, const Palette& palette) {
    Fields::Load(*this, file);
    ReadEach each;
    for (const auto& [mine, name] : NamesOf(MineType{})) {
        if (mine == MineType::None) continue;
        MineLook& look = looks[static_cast<int>(mine)];
        look.MakeDresses(std::string(name));
        const auto check = [&](const std::string& colour) {
            // Looked up only so that an unknown name is refused; the colour itself is dropped.
            each([&] { ReadAt(file.string() + ": " + std::string(name), [&] { palette[colour]; }); });
        };
        check(look.ground);
        for (const auto& [common, own] : look.colours) {
            check(common);
            check(own);
        }
    }
    each.End();
}

// These places must agree with the numbers of MineType, by which looks is indexed.
void MineLooks::Authored(Fields& field) {
    field("Bronze", looks[0], Required);
    field("Silver", looks[1], Required);
    field("Gold", looks[2], Required);
}
