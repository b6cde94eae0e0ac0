/*
 * Checks the log printers and the hand-over of work to the main thread. The fixture gathers each
 * line written to the scene's log, so the tests compare whole lines and their order.
 */
#include <thread>

#include "TestGame.h"
#include "kit/BrannicLog.h"
#include "kit/LogClassPrinter.h"
#include "kit/MainThreadDispatcher.h"

class FrameworkUtilTest : public TestGame {
protected:
    std::vector<std::string> lines;
    // Declared after lines, which it fills, and so destroyed before them.
    Subscription reading =
        scene.log.written.Subscribe([this](LogLevel, const std::string& line) { lines.push_back(line); });
};

TEST_F(FrameworkUtilTest, TellsWhatAFunctionDoes) {
    LogClassPrinter printer(scene.log, "App");
    const FuncLogPrinter& start = printer.GetFuncPrinter("Start");
    // The same name gives the same printer, and it obeys switches that are changed on its parent
    // later.
    EXPECT_EQ(&printer.GetFuncPrinter("Start"), &start);
    start.Begin();
    start.Call("Load");
    start.Callback("Load", "late");
    start.Stop("no file");
    const std::vector<std::string> story = {"[Korvath.App.Start] BEGIN", "[Korvath.App.Start] CALL | Load",
                                            "[Korvath.App.Start] CALLBACK | Load | late",
                                            "[Korvath.App.Start] STOP | no file"};
    EXPECT_EQ(lines, story);

    lines.clear();
    // Begin alone prints nothing, and neither do Info and Warning without Begin; so "hot" is the
    // one line left.
    printer.EnableLogTypes = LogClassPrinter::Begin;  // which needs Info as well
    start.Begin();
    printer.EnableLogTypes = LogClassPrinter::Info | LogClassPrinter::Warning;
    start.Begin();
    start.Warning("hot");
    EXPECT_EQ(lines, std::vector<std::string>{"[Korvath.App.Start] hot"});
    // Each switch takes one part out of the brackets, which stay even when they are empty.
    printer.EnableKorvathSign = false;
    start.Warning("hot");
    printer.EnableClassName = false;
    start.Warning("hot");
    printer.EnableFuncName = false;
    start.Warning("hot");
    EXPECT_EQ(lines, (std::vector<std::string>{"[Korvath.App.Start] hot", "[App.Start] hot", "[Start] hot", "[] hot"}));
    printer.Enable = false;
    start.Warning("hotter");
    EXPECT_EQ(lines.size(), 4);
}

TEST_F(FrameworkUtilTest, LeavesOutWhatIsMuted) {
    BrannicLog log(scene.log);
    // This object is gone at once, yet its mute holds for the other one, which can also lift it.
    // The tag "ore" passes, since capitals matter.
    BrannicLog(scene.log).MuteTag("Ore");  // by somebody else
    log.Debug("Ore", "falls");
    log.Success("ore", "lies");
    log.UnmuteTag("Ore");
    log.Write(LogLevel::Warning, "Ore", "is lost");
    EXPECT_EQ(lines, (std::vector<std::string>{"[ore] lies", "[Ore] is lost"}));
}

TEST_F(FrameworkUtilTest, DoesTheWorkOfOtherThreadsInTheNextFrame) {
    auto& dispatcher = scene.Root().Add<MainThreadDispatcher>();
    std::string story;
    std::thread([&] {
        dispatcher.Enqueue([&] {
            story += "one ";
            // Queued while the queue is being worked off, so Enqueue must not block inside a job.
            // It still runs in the same frame, after "two".
            dispatcher.Enqueue([&] { story += "three "; });
        });
        dispatcher.Enqueue([&] { story += "two "; });
        // An empty job is passed over and does not stop the others.
        dispatcher.Enqueue(nullptr);
    }).join();
    EXPECT_EQ(story, "");
    Play(1 / 60.0f);
    EXPECT_EQ(story, "one two three ");
}
