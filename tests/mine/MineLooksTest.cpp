/*
 * Dresses models for a mine and a room and checks the look that results. PutOn() picks the look
 * from the mine, the room and the place of the thing, and the thing keeps its model name
 * throughout. Looks are compared by address, since equal requests yield the same shared object.
 * The last test damages a copy of the real table to see what the error says.
 */
#include <fstream>

#include "TempFolder.h"
#include "TestGame.h"
#include "engine/graphics/Shine.h"
#include "engine/graphics/Visual.h"
#include "mine/MineLooks.h"

class MineLooksTest : public TestGame {
protected:
    Visual& Thing(const std::string& model, Vector3 place = {}) {
        auto& visual = scene.Root().AddChild(model, place).Add<Visual>();
        visual.Show(model);
        return visual;
    }
    void PutOn(Visual& thing, MineType mine, int room) { mineLooks[mine].PutOn(thing.Object(), scene.Root(), room); }
    // The parts that a look really contains tell which variants were chosen for it.
    static bool Shows(Visual& thing, const std::string& part) {
        return thing.Current().GetLook().points.contains(part);
    }
};

TEST_F(MineLooksTest, AThingLooksLikeTheMineAndTheRoomInWhichItStands) {
    Visual& gate = Thing("CaveGateBetweenRoom");
    const std::string model = gate.Model();
    // Gold comes twice so that the same thing is dressed over an earlier dress, which must leave
    // nothing behind.
    for (const MineType mine : {MineType::Gold, MineType::Silver, MineType::Gold}) {  // as out of a pool
        PutOn(gate, mine, 3);
        EXPECT_TRUE(Shows(gate, "room3"));
        EXPECT_FALSE(Shows(gate, "room2") || Shows(gate, "room10"));
        EXPECT_EQ(&gate.Current().GetLook(),
                  looks.Get(model + "_" + ToText(mine), {}, *mineLooks[mine].DressIn(3, 0)).get());
    }
    EXPECT_EQ(gate.Model(), model) << "clips are found by it";
}

TEST_F(MineLooksTest, FloorsVaryFromPlaceToPlaceAndNeverAtOnePlace) {
    std::map<std::string, int> counts;
    for (int i = 0; i < 64; ++i) {
        // Lays an 8 by 8 field with 3 m between tiles. For i = 10 the tile is at x = 1.5 + 3 * 2 =
        // 7.5 and z = 3 * 1 = 3; the division by 8 drops the rest on purpose.
        Visual& tile = Thing("Cave_tile01", {1.5f + 3 * (i % 8), 0, 3.0f * (i / 8)});
        PutOn(tile, MineType::Bronze, 2);
        const Look* look = &tile.Current().GetLook();
        for (const char* part : {"pick1", "pick2", "pick3", "pick4"}) counts[part] += Shows(tile, part);
        // Another mine in between must not change the choice: it hangs on the place, not on chance
        // or on how often the tile was dressed.
        PutOn(tile, MineType::Silver, 1);
        PutOn(tile, MineType::Bronze, 2);
        EXPECT_EQ(&tile.Current().GetLook(), look);
    }
    int all = 0;
    for (const auto& [part, count] : counts) {
        // An even spread would give 16 of each, so more than 6 leaves room for chance but not for
        // a variant that hardly appears.
        EXPECT_GT(count, 6) << part;
        all += count;
    }
    EXPECT_EQ(all, 64) << "each shows one";
}

TEST_F(MineLooksTest, WhoeverShowsAThingHasTheLastWordAboutItsColours) {
    Visual& lantern = Thing("WallLantern");
    PutOn(lantern, MineType::Silver, 1);
    const Look* lit = &lantern.Current().GetLook();
    // Colours given to Show() go over those of the mine. They last for that call alone, and the
    // next Show() without any brings the mine's look back.
    lantern.Show("WallLantern", {.colours = {{"emberLight", "slateDeep"}}});
    EXPECT_NE(&lantern.Current().GetLook(), lit);
    lantern.Show("WallLantern");
    EXPECT_EQ(&lantern.Current().GetLook(), lit);
}

TEST_F(MineLooksTest, AWrongNameIsToldWithItsFile) {
    const TempFolder folder;
    const std::filesystem::path file = folder.path / "mines.json";
    std::ifstream stream("content/models/mines.json");
    const std::string whole(std::istreambuf_iterator<char>(stream), {});
    // What to look for, what to put in its place, and the word the error must name. For a misspelt
    // mine that is the missing "Gold", not the "Gould" that was found.
    for (const auto& [from, to, fault] : {std::tuple{"iceWall\"", "icyWall\"", "icyWall"},
                                          {"\"ground\": \"hallTop\"", "\"ground\": \"hallRoof\"", "hallRoof"},
                                          {"\"Gold\"", "\"Gould\"", "Gold"},
                                          {"#4FB8E8", "blue", "blue"}}) {
        std::string damaged = whole;
        // Changes the first match. If the table no longer held the text, replace() would throw
        // here, outside the try, and the test would fail instead of checking an undamaged file.
        damaged.replace(damaged.find(from), std::string(from).size(), to);
        std::ofstream(file) << damaged;
        try {
            MineLooks(file, palette);
            // Reached when the damaged table was accepted without an error.
            ADD_FAILURE() << to;
        } catch (const std::exception& error) {
            EXPECT_NE(std::string(error.what()).find(fault), std::string::npos) << error.what();
            EXPECT_NE(std::string(error.what()).find("mines"), std::string::npos) << error.what();
        }
    }
}
