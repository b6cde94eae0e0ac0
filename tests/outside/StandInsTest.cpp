#include <sys/resource.h>

#include <csignal>
#include <fstream>

#include "TempFolder.h"
#include "TestGame.h"
#include "engine/AtExit.h"
#include "engine/Files.h"
#include "engine/IDesktop.h"
#include "launch/Framework.h"

struct StandInsTest : TestGame {
    std::vector<std::string> told;
    Subscription heard = framework->diary.written.Subscribe([this](const std::string& line) { told.push_back(line); });
};

TEST_F(StandInsTest, TheDiaryHasALineForEachReport) {
    auto& reports = scene.services.Get<ReportServices>();
    reports.app.SetDefaultParameters({{"campaign_name", "summer"}, {"level", 0}});
    reports.app.Send("level_start", {{"level", 3}, {"nothing", ""}, {"revenue", 0.5}});
    reports.product.Send("says \"hello\"\n");
    reports.product.SetProperty("version", "1.0.0");
    reports.product.SetProperty("version", "1.0.0");
    EXPECT_EQ(
        told,
        (std::vector<std::string>{
            R"({"at": 0, "to": "app", "what": "level_start", "level": 3, "revenue": 0.5, "campaign_name": "summer", "says": "A stage begins."})",
            R"({"at": 0, "to": "product", "what": "says \"hello\"\n"})",
            R"({"at": 0, "to": "product", "what": "property", "version": "1.0.0"})"}));
}

TEST_F(StandInsTest, TheDiaryDoesNotKeepWhatAPageIsAsked) {
    scene.services.Get<IDesktop>().Open("https://testers.example/page?adId=1");
    EXPECT_EQ(told.at(0), R"({"at": 0, "to": "desktop", "what": "open", "address": "https://testers.example/page"})");
}

TEST(Diary, StaysSmallHoweverLongSomebodyPlays) {
    const TempFolder folder;
    Scene scene;
    Diary diary(scene, folder.path);
    const std::string text(1000, 'x');
    for (int i = 0; i < 15'000; ++i) {
        diary.Write("app", "line", {{"text", text}, {"number", i}});
        if (i % 100 == 0) ASSERT_TRUE(diary.WaitUntilWritten());
    }
    ASSERT_TRUE(diary.WaitUntilWritten());
    std::uintmax_t size = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder.path)) size += file.file_size();
    EXPECT_LT(size, 10'000'000u);
    EXPECT_GT(size, 4'000'000u) << "what happened lately is still there";
    EXPECT_TRUE(ReadFile(folder.path / "diary.jsonl")->ends_with("\"number\": 14999}\n"));
}

TEST(Diary, IsItsOwnersAloneAndGoesIfHeDoesNotWantIt) {
    const TempFolder folder;
    Scene scene;
    Diary diary(scene, folder.path);
    int heard = 0;
    const Subscription listening = diary.written.Subscribe([&](const std::string&) { ++heard; });
    diary.Write("app", "line");
    ASSERT_TRUE(diary.WaitUntilWritten());
    using enum std::filesystem::perms;
    EXPECT_EQ(status(folder.path / "diary.jsonl").permissions(), owner_read | owner_write);
    diary.Forget();
    diary.Write("app", "line");
    EXPECT_TRUE(is_empty(folder.path));
    EXPECT_EQ(heard, 2);
}

TEST(OutsideSettings, ATypingErrorIsNamedAndNoRequestGoesAnywhereUnsafe) {
    const TempFolder folder;
    const auto problemOf = [&](const std::string& text) -> std::string {
        std::ofstream(folder.path / "outside.json") << text;
        try {
            OutsideSettings::In(folder.path);
            return "";
        } catch (const std::exception& error) {
            return error.what();
        }
    };
    EXPECT_EQ(problemOf(*ReadFile("content/devtools/outside.example.json")), "");
    for (const char* good : {"https://a.example/x", "http://127.0.0.1:8080/post", "http://localhost", "http://[::1]/x"})
        EXPECT_EQ(problemOf(R"({"addresses": {"store": ")" + std::string(good) + "\"}}"), "") << good;
    for (const char* bad : {"http://a.example", "http://127.0.0.1.a.example/", "http://127.0.0.1@a.example/",
                            "https://", "http://localhost:8080@a.example", "file:///etc/passwd", "https://a b"})
        EXPECT_NE(problemOf(R"({"addresses": {"store": ")" + std::string(bad) + "\"}}"), "") << bad;
    for (const char* bad : {R"({"remot": {}})", R"({"silent": ["cosent"]})", R"({"ads": "many"})",
                            R"({"consent": "Unknown"})", R"({"keys": {"password": ""}})", "{", ""}) {
        const std::string problem = problemOf(bad);
        EXPECT_NE(problem.find("outside.json"), problem.npos) << bad;
        EXPECT_EQ(problem.find('\n'), problem.npos) << problem;
    }
}

TEST(Diary, ADiskThatIsFullLeavesNoHalfLineInTheDiary) {
    const TempFolder folder;
    Scene scene;
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const AtExit freeDisk([&, handler = std::signal(SIGXFSZ, SIG_IGN)] {
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, handler);
    });
    const rlimit full{1000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    {
        Diary diary(scene, folder.path);
        diary.Write("test", "fits");
        diary.WaitUntilWritten();
        for (int i = 0; i < 100; ++i) diary.Write("test", "finds no room");
    }
    EXPECT_TRUE(ReadFile(folder.path / "diary.jsonl").value().ends_with("}\n"));
}
