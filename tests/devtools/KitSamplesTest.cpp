/*
 * Runs the samples one after another in a real game and checks that they show something, do their
 * work and leave. Most are found as the newest layer of the interface, and the layer count from
 * the start tells whether they are gone. The order matters, because that count is compared again
 * and again.
 */
#include "devtools/FrameHelper.h"
#include "devtools/KitSamples.h"
#include "devtools/ScreenLogPrinter.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "play/PlayTest.h"
#include "screens/InGameUIPresenter.h"

class KitSamplesTest : public PlayTest {
protected:
    KitSamples samples{Phase().Access()};
    // A reference to the live list, so its size and last entry follow what the samples add and
    // remove.
    const std::vector<std::unique_ptr<SceneObject>>& layers = game->ui.Root().Children();
};

TEST_F(KitSamplesTest, AreSeenAtWorkAndLeave) {
    const std::size_t before = layers.size();
    const int gold = User().GetGold();
    const Widget& icon = game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View().gold->Icon();
    samples.ThrowCoins(250);
    // The icon swells when a coin reaches it. The purse itself must stay the same, as the coins
    // are only for show.
    EXPECT_TRUE(PlayUntil(3, [&] { return icon.stretch.x > 1.1f; })) << "no coin arrives";
    EXPECT_EQ(User().GetGold(), gold);

    samples.ShowDots();
    game->fingers.Begin(0, {300, 900});
    Play(0.1f);
    game->fingers.End(0, {300, 900});
    const auto dots = layers.back()->FindInChildren<Image>();
    EXPECT_EQ(std::ranges::count(dots, "goldLight", &Image::colour), 1);
    Play(0.1f);
    EXPECT_EQ(layers.back()->FindInChildren<Image>().size(), dots.size());

    const auto& town = World().Town->Object().Children();
    samples.FlyCoin();
    // The newest child of the town is the coin. The Ref turns empty when the coin is destroyed,
    // which is checked further down.
    const Ref<SceneObject> coin = *town.back();
    Play(3.1f);
    EXPECT_LT((coin->WorldPosition() - World().Town->GetPoint("ShopEntrancePoint")->WorldPosition()).Length(), 0.5f);

    Play(13);
    EXPECT_FALSE(coin);
    EXPECT_EQ(layers.size(), before);

    const auto line = [&] { return layers.back()->Need<Label>().Text(); };
    samples.ShowFrames();
    Play(2);
    EXPECT_EQ(line(), "[FPS] MIN: 60.0,  MAX: 60.0,  AVG: 60.0");
    game->Frame(0.1f);
    // The average is taken over the rates of recent frames: 59 at 60 and one at 10 make 3550 / 60,
    // or 59.2. One more slow frame brings it to 58.3, the 58 in the change line.
    EXPECT_EQ(line(), "[FPS] MIN: 10.0,  MAX: 60.0,  AVG: 59.2");
    game->Frame(0.1f);
    EXPECT_TRUE(layers.back()->FindInChildren<Label>().back()->Text().starts_with("[CHANGE] 58 since "));
    auto& frames = layers.back()->Need<FrameHelper>();
    // With two frames to average, only the slow ones count. Lowest and highest are kept from
    // before, and a count of 0 shows the present rate instead.
    frames.avgCount = 2;
    game->Frame(0.1f);
    EXPECT_EQ(line(), "[FPS] MIN: 10.0,  MAX: 60.0,  AVG: 10.0");
    frames.avgCount = 0;
    game->Frame(0.05f);
    EXPECT_EQ(line(), "[FPS] MIN: 10.0,  MAX: 60.0,  FPS: 20.0");
    frames.Visible = false;
    game->Frame(0.05f);
    EXPECT_EQ(line(), "[FPS] ");
    layers.back()->Need<ScreenLogPrinter>().UseDebugLogScreen(false);
    game->ui.ForEachSeen([&](const Seen& seen) { EXPECT_FALSE(seen.widget->Object().IsUnder(*layers.back())); });
    // A second call takes the sample away again; the purse works the same way.
    samples.ShowFrames();
    EXPECT_EQ(layers.size(), before);

    samples.ShowPurse();
    EXPECT_EQ(layers.back()->Need<Label>().Text(), std::to_string(gold));
    samples.ShowPurse();
    EXPECT_EQ(layers.size(), before);

    samples.ShowPictures();
    Play(2);
    layers.back()->FindInChildren<Button>().back()->Click();
    EXPECT_EQ(layers.size(), before);

    samples.ShowList();
    EXPECT_EQ(layers.size(), before + 1);
}
