/*
 * Checks small tools that have little to do with each other: short forms of huge numbers, random
 * enum values, a value that knows whether it was seen, cached assets, waits, tweens and pictures.
 * Where time matters, the tests drive the frames themselves, so the expected values follow from
 * the seconds they pass in.
 */
#include "TestGame.h"
#include "data/ResourceKey.h"
#include "engine/CachedAsset.h"
#include "engine/Waits.h"
#include "engine/graphics/ChangeScale.h"
#include "engine/graphics/Visual.h"
#include "kit/BigIntegerUtil.h"
#include "kit/BufferedValue.h"
#include "kit/EnumUtil.h"
#include "kit/PropertyTweens.h"

TEST(BigIntegerUtilTest, WritesHugeNumbersAsPlayersReadThem) {
    const auto tenTo = [](int zeros) { return "1" + std::string(zeros, '0'); };
    // Three digits are kept and the rest is cut, not rounded: 999999 stays 999A. Each letter
    // stands for three more zeros; Z is reached at 78, and AA follows at 81.
    const std::pair<std::string, const char*> cases[] = {
        {"999", "999"},           {"1000", "1.00A"},         {"12345", "12.3A"},
        {"999999", "999A"},       {tenTo(6), "1.00B"},       {"1600000", "1.60B"},
        {tenTo(3 * 26), "1.00Z"}, {tenTo(3 * 27), "1.00AA"}, {tenTo(3 * 28), "1.00AB"}};
    for (const auto& [digits, text] : cases) EXPECT_EQ(ToUnitString(digits), text);

    Scene scene;
    int warnings = 0;
    const auto reading = scene.log.written.Subscribe([&](LogLevel, const std::string&) { ++warnings; });
    // Reading does not bring back what was cut: 12345 is written as 12.3A and read as 12300. A
    // second point is skipped, so 1.2.3A is 1.23A, and a fraction without a unit is dropped.
    const std::pair<const char*, std::string> readings[] = {
        {"", "0"},          {"999", "999"},     {"1.5A", "1500"},
        {"12.3A", "12300"}, {"123A", "123000"}, {"1.00B", "1000000"},
        {"1.2.3A", "1230"}, {"007", "7"},       {"1.00AA", tenTo(3 * 27)},
        {"1.5", "1"}};
    for (const auto& [text, digits] : readings) EXPECT_EQ(ParseFromUnitString(scene.log, text), digits) << text;
    EXPECT_EQ(warnings, 0);
    for (const char* text : {"1234", "A1", "-5", "1a", "1.5Aa", ".", "1ZZZZZZZZ"})
        EXPECT_EQ(ParseFromUnitString(scene.log, text), "0") << text;
    EXPECT_EQ(warnings, 7);
}

NAMED_ENUM(Suit, Clubs = 0, Hearts = 1, Spades = 2);

TEST(EnumUtilTest, DrawsAllOthersAndNeverWhatIsLeftOut) {
    Random random;
    std::set<Suit> drawn;
    // Two suits remain, so if they are equally likely, fifty draws will practically always show
    // both.
    for (int i = 0; i < 50; ++i) drawn.insert(GetRandomValueWithIgnoreValues(random, {Suit::Hearts}));
    EXPECT_EQ(drawn, (std::set{Suit::Clubs, Suit::Spades}));
    // With nothing left to draw, the answer is Clubs, although it was to be left out.
    EXPECT_EQ(GetRandomValueWithIgnoreValues(random, {Suit::Clubs, Suit::Hearts, Suit::Spades}), Suit::Clubs);
}

TEST(BufferedValueTest, KnowsWhetherSomebodyHasSeenIt) {
    BufferedValue<int> value;
    EXPECT_TRUE(value.IsChanged()) << "nobody has shown it yet";
    // Confirm hands out the value and marks it as seen. Setting 0 again is then no change; 3 is
    // one, and stays so until the next Confirm.
    EXPECT_EQ(value.Confirm(), 0);
    EXPECT_FALSE((value = 0).IsChanged());
    EXPECT_TRUE((value = 3).IsChanged());
    EXPECT_TRUE((value = 3).IsChanged());
}

TEST(CachedAssetTest, ReadsEachOnceAndWhatIsMissingAgain) {
    int reads = 0;
    CachedAsset<std::string> assets([&](const std::string& path) {
        ++reads;
        return path.empty() ? nullptr : std::make_shared<std::string>(path);
    });
    const auto stone = assets.Get("stone");
    EXPECT_EQ(assets.Get("stone"), stone);
    EXPECT_EQ(reads, 1);
    EXPECT_TRUE(assets.Remove("stone"));
    EXPECT_FALSE(assets.Remove("stone"));
    EXPECT_EQ(*stone, "stone") << "who uses it keeps it";
    // A null answer is not kept, so both calls go to the loader: one read for the stone and two
    // here make 3.
    EXPECT_EQ(assets.Get(""), nullptr);
    EXPECT_EQ(assets.Get(""), nullptr);
    EXPECT_EQ(reads, 3);
}

// Holds references, so the scene, the bell and the story must outlive it.
static Task<> Count(Scene& scene, CoroutineWaiter& bell, std::string& story) {
    co_await bell.Wait();
    story += "first ";
    co_await bell.Wait();
    story += "second ";
    co_await NextPhysicsStep(scene);
    story += "step";
}

TEST(WaitsTest, ASignalEndsOneWaitAndAStepItsOwn) {
    Scene scene;
    scene.physicsStep = 0.4f;
    CoroutineWaiter bell;
    std::string story;
    // Rung before anybody waits: the signal is kept and ends the first wait at once, but not the
    // second.
    bell.Signal();
    scene.Run(Count(scene, bell, story));
    EXPECT_EQ(story, "first ");
    scene.Frame(0.5f);
    EXPECT_EQ(story, "first ");
    bell.Signal();
    // The clock reaches 1.1 and the step at 0.8 does not end the new wait. The next is due at 1.2:
    // 1.15 is too early, 1.25 is past it.
    scene.Frame(0.6f);
    EXPECT_EQ(story, "first second ");
    scene.Frame(0.05f);
    EXPECT_EQ(story, "first second ");
    scene.Frame(0.1f);
    EXPECT_EQ(story, "first second step");
}

TEST(PropertyTweensTest, EndWhereTheyShould) {
    Scene scene;
    SceneObject& cart = scene.Root().AddChild("Cart", {10, 0, 0});
    cart.SetRotation({0, 90, 0});
    SceneObject& coin = cart.AddChild("Coin");
    // The target is in the world, though the parent is moved and turned. The frames add up to 1.1
    // seconds, and the overshoot must not carry the coin past its end.
    scene.Run(MoveInWorld(coin, {1, 2, 3}, 1));
    scene.Frame(0.5f);
    scene.Frame(0.6f);
    EXPECT_NEAR((coin.WorldPosition() - Vector3{1, 2, 3}).Length(), 0, 1e-5f);
    scene.Run(LookAt(coin, coin.WorldPosition() + Vector3{0, 0, 5}, 1));
    scene.Frame(1);
    EXPECT_NEAR(coin.World().forward.z, 1, 1e-5f);
    EXPECT_NEAR(coin.Scale().x, 1, 1e-5f);

    scene.Run(TurnBy(cart, {0, 720, 0}, 2, Linear));
    // A quarter of 720 degrees is 180, on top of the 90 at the start. Both full turns are made,
    // not the shortest way, and the cart ends facing as before.
    scene.Frame(0.5f);
    EXPECT_NEAR(cart.Rotation().y, 270, 1e-3f);
    scene.Frame(1.5f);
    EXPECT_NEAR(cart.World().forward.x, 1, 1e-4f);
}

TEST_F(TestGame, AThingTakesAColourAndItsOwnAgain) {
    const Ref coin = resources.Get<SceneObject>(ResourceKey::OBJECT_GOLD, scene.Root());
    auto& visual = coin->Need<Visual>();
    // There and back within one second: full colour at the half, none at the end.
    scene.Run(ColourTo(visual, {1, 0, 0}, 1, Yoyo<>));
    Play(0.5f);
    EXPECT_NEAR(visual.Current().tintShare, 1, 0.05f);
    EXPECT_EQ(visual.Current().tint.red, 1);
    Play(0.6f);
    EXPECT_EQ(visual.Current().tintShare, 0);
    scene.Run(ColourTo(visual, {1, 0, 0}, 0.1f));
    Play(0.2f);
    // Goes from red straight to blue: at the half red is 0.5, while the share of the tint stays
    // whole.
    scene.Run(ColourTo(visual, {0, 0, 1}, 1, Linear));
    Play(0.5f);
    EXPECT_NEAR(visual.Current().tint.red, 0.5f, 0.05f);
    EXPECT_EQ(visual.Current().tintShare, 1);
}

TEST(BitmapTest, BecomesSmallerAndLarger) {
    const Bitmap picture{2, 1, {0, 0, 0, 255, 200, 100, 50, 255}};
    const Bitmap wide = ChangeScale(picture, 4, 2);
    ASSERT_EQ(wide.pixels.size(), 32u);
    // Four bytes a pixel, so this is the red of the third one: the mean of 0 and 200. Without
    // blending it is the 200 of its neighbour.
    EXPECT_EQ(wide.pixels[4 * 2], 100) << "halfway";
    EXPECT_EQ(ChangeScale(picture, 4, 1, false).pixels[4 * 2], 200);
    EXPECT_EQ(FittedInto(picture, 1).width, 1);
    // A picture that already fits is not enlarged.
    EXPECT_EQ(FittedInto(picture, 5).width, 2);
    EXPECT_THROW(ChangeScale(picture, 0, 5), std::runtime_error);
}
