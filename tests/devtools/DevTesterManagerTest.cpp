/*
 * Plays a whole game against a local server with prepared answers and checks which requests the
 * tester tools send. A tester without a name is sent to the web page; once a name is there, the
 * stored play times are read and written back with more added. The answers are handed out in
 * order, so the expected requests depend on their places in the list.
 */
#include <fstream>

#include "TempFolder.h"
#include "TestServer.h"
#include "app/Game.h"
#include "devtools/DevTesterManager.h"
#include "engine/IDesktop.h"

// Stands in for the real desktop and notes the address, so no browser opens during the test.
struct Browser final : IDesktop {
    bool Open(const std::string& address) override {
        opened += address;
        return true;
    }
    bool Copy(const std::string&) override { return false; }
    bool SetFullScreen(int, int) override { return false; }
    std::string TakePicture(int) override { return {}; }
    std::string opened;
};

TEST(DevTesterManager, SendsATesterToHisPageAndCountsHowLongHePlays) {
    using Server = TestServer;
    // The null means no name yet, and the next question gets Tom. Then come the stored times, 100
    // for the version and 1000 in total, followed by the replies to two rounds of writing, each 10
    // higher.
    Server data({Server::Ok("null"), Server::Ok("\"Tom\""), Server::Ok("100"), Server::Ok("1000"), Server::Ok("110"),
                 Server::Ok("1010"), Server::Ok("120"), Server::Ok("1020")});
    data.url.pop_back();
    const TempFolder folder;
    std::ofstream(folder.path / "outside.json")
        << R"({"addresses": {"testers": "https://testers.example/", "testerData": ")" << data.url << "\"}}";

    // Declared before the game, which keeps a pointer to it, and so destroyed after it.
    Browser browser;
    Game game({.data = folder.path, .isDevelopment = true, .desktop = &browser, .begins = true, .trustsContent = true});
    game.scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
    Server::PlayUntil(game, [&] { return data.asked.size() >= 8; });
    EXPECT_TRUE(browser.opened.starts_with("https://testers.example/?bundleId=")) << "he has no name yet";
    EXPECT_NE(browser.opened.find("&deviceId="), browser.opened.npos);
    // Stops here if requests are missing, since the checks below index into the list.
    ASSERT_EQ(data.asked.size(), 8u);
    const auto has = [&](std::size_t i, const std::string& part) {
        EXPECT_NE(data.asked[i].find(part), std::string::npos) << part << " in " << data.asked[i];
    };
    has(1, "/displayName.json ");
    has(2, "/playTime/1_0_0.json ");
    has(3, "/playTime/total.json ");
    for (const std::size_t i : {4, 6}) {
        has(i, "PUT /devices/");
        // The blank line ends the headers, so the number is matched at the start of the body and
        // not somewhere in the headers.
        has(i, i == 4 ? "\r\n\r\n110" : "\r\n\r\n120");
        has(i + 1, i == 4 ? "\r\n\r\n1010" : "\r\n\r\n1020");
    }
}
