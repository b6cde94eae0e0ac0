#include <nlohmann/json.hpp>

#include "TestGame.h"

TEST_F(TestGame, AnEffectOnAScreenPlaysEachTimeItIsSwitchedOn) {
    SceneObject& place = ui.Root().AddChild("Place");
    place.Add<Widget>();
    auto particles = MakeByName<Component>("Particles");
    Fields::Fill(*particles, "Particles", {{"effect", "HandleFx"}}, place);
    place.Add(std::move(particles));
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

TEST_F(TestGame, ParticlesCanTurnThroughTheTilesOfASheetAndStandStillWithTheGame) {
    SceneObject& place = ui.Root().AddChild("Place");
    place.Add<Widget>();
    auto particles = MakeByName<Component>("Particles");
    Fields::Fill(*particles, "Particles",
                 {{"effect", "HandleFx"}, {"sheet", {{"icon", "Frame/CoinTurns"}, {"numTilesX", 4}, {"numTilesY", 2}}}},
                 place);
    place.Add(std::move(particles));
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
