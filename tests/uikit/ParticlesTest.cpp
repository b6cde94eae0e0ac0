#include <nlohmann/json.hpp>

#include "TestGame.h"

class ParticlesTest : public TestGame {
protected:
    SceneObject& Show(const Json& fields) {
        SceneObject& place = ui.Root().AddChild("Place");
        place.Add<Widget>();
        auto particles = MakeByName<Component>("Particles");
        Fields::Fill(*particles, "Particles", fields, place);
        place.Add(std::move(particles));
        return place;
    }
};

TEST_F(ParticlesTest, AnEffectOnAScreenPlaysEachTimeItIsSwitchedOn) {
    SceneObject& place = Show({{"effect", "HandleFx"}});
    const auto countSeen = [&] {
        return std::ranges::count_if(place.Children(), [](const auto& child) { return child->IsActive(); });
    };
    for (int time = 0; time < 2; ++time) {
        Play(0.1f);
        EXPECT_EQ(countSeen(), 6);
        Play(1);
        EXPECT_EQ(countSeen(), 0);
        place.SetActive(false);
        place.SetActive(true);
    }
}

TEST_F(ParticlesTest, ParticlesCanTurnThroughTheTilesOfASheetAndStandStillWithTheGame) {
    const Json sheet{{"icon", "Frame/CoinTurns"}, {"numTilesX", 4}, {"numTilesY", 2}};
    SceneObject& place = Show({{"effect", "HandleFx"}, {"sheet", sheet}});
    const auto tile = [&] { return place.Children()[0]->Need<Image>().uvRect; };
    Play(0.02f);
    EXPECT_EQ(tile(), Rect(0, 0.5f, 0.25f, 0.5f));  // the first lies in the upper row
    scene.timeScale = 0;
    Play(1);
    EXPECT_EQ(tile(), Rect(0, 0.5f, 0.25f, 0.5f));
    scene.timeScale = 1;
    Play(0.2f);
    EXPECT_EQ(tile().y, 0);
}

TEST_F(ParticlesTest, ASheetCanGiveASingleRowInTheOrderOfACurve) {
    Json sheet{{"icon", "Frame/CoinTurns"}, {"numTilesX", 4}, {"numTilesY", 2}, {"singleRow", true}, {"rowIndex", 1}};
    const struct {
        float passed;
        Rect expected;
    } cases[] = {{0, {0, 0, 0.25f, 0.5f}}, {0.5f, {0.5f, 0, 0.25f, 0.5f}}, {1.25f, {0.25f, 0, 0.25f, 0.5f}}};
    for (const auto& [passed, expected] : cases) {
        sheet["frameOverTime"] = Json::array({{0, passed, 0, 0}, {1, passed, 0, 0}});
        const SceneObject& place = Show({{"effect", "HandleFx"}, {"sheet", sheet}});
        Play(0.02f);
        EXPECT_EQ(place.Children()[0]->Need<Image>().uvRect, expected) << passed;
    }
}
