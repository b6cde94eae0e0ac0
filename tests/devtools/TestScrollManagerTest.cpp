/*
 * Presses the buttons of the sample list one after the other and checks the items, the texts in
 * view and the log. The steps build on each other, so their order matters.
 */
#include "TestGame.h"
#include "devtools/TestScrollManager.h"

class TestScrollManagerTest : public TestGame {
protected:
    Ref<SceneObject> screen = Open("TestScrollView");
    TestScrollManager& sample = screen->Need<TestScrollManager>();
    std::vector<std::string> lines;
    // Declared after lines and so destroyed before it, as the callback writes there.
    Subscription told =
        scene.log.written.Subscribe([this](LogLevel, const std::string& line) { lines.push_back(line); });
};

TEST_F(TestScrollManagerTest, EveryButtonDoesWhatItSays) {
    EXPECT_EQ(sample.Items().size(), 999u);
    Tap("Bottom");
    Play(0.5f);
    // 999 items counted from 0 end with 998.
    EXPECT_TRUE(Sees("998"));
    Tap("Insert near");
    EXPECT_EQ(sample.Items()[333].Description, "333_0");
    EXPECT_TRUE(Sees("0"));  // back at the start
    Tap("Remove middle");
    // One inserted and one removed leave the number as it was.
    EXPECT_EQ(sample.Items().size(), 999u);
    Tap("Item 1");  // in the list that the third row holds
    lines.clear();
    Tap("1");
    EXPECT_EQ(lines, std::vector<std::string>{"[TestScrollManager] 아이템 클릭: 1 - 1"});
    Tap("Clear");
    // Forgets what Clear itself may have logged, so that the comparison sees the next tap alone.
    lines.clear();
    Tap("Remove last");
    EXPECT_EQ(lines, std::vector<std::string>{"[TestScrollManager] 제거할 아이템이 없습니다"});
    Tap("Insert random");
    EXPECT_TRUE(Sees("0"));
    Tap("Close");
    // The Ref turns false once its object is destroyed.
    EXPECT_FALSE(screen);
}
