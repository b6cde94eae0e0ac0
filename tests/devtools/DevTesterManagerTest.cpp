#include <fstream>

#include "TempFolder.h"
#include "TestServer.h"
#include "app/Game.h"
#include "devtools/DevTesterManager.h"
#include "launch/Framework.h"

TEST(DevTesterManager, SendsATesterToHisPageAndCountsHowLongHePlays) {
    using Server = TestServer;
    Server data({Server::Ok("null"), Server::Ok("\"Tom\""), Server::Ok("100"), Server::Ok("1000"), Server::Ok("110"),
                 Server::Ok("1010"), Server::Ok("120"), Server::Ok("1020")});
    data.url.pop_back();
    const TempFolder folder;
    std::ofstream(folder.path / "outside.json")
        << R"({"addresses": {"testers": "https://testers.example/", "testerData": ")" << data.url << "\"}}";

    Game game({.data = folder.path, .isDevelopment = true, .begins = true});
    game.scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
    std::string opened;
    const Subscription heard = game.framework->diary.written.Subscribe([&](const std::string& line) {
        if (line.find("https://testers.example/?bundleId=") != line.npos) opened += line;
    });
    for (int i = 0; i < 5000 && data.asked.size() < 8; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        game.Frame(1 / 60.0f);
    }
    EXPECT_NE(opened.find("&deviceId="), opened.npos) << "he has no name yet";
    ASSERT_EQ(data.asked.size(), 8u);
    const auto has = [&](std::size_t i, const std::string& part) {
        EXPECT_NE(data.asked[i].find(part), std::string::npos) << part << " in " << data.asked[i];
    };
    has(1, "/displayName.json ");
    has(2, "/playTime/1_0_0.json ");
    has(3, "/playTime/total.json ");
    for (const std::size_t i : {4, 6}) {
        has(i, "PUT /devices/");
        has(i, i == 4 ? "\r\n\r\n110" : "\r\n\r\n120");
        has(i + 1, i == 4 ? "\r\n\r\n1010" : "\r\n\r\n1020");
    }
}
