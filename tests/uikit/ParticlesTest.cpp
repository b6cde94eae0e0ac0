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
