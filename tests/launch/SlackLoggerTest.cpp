/*
 * Runs a whole game against two local servers and checks that an error logged over and over is
 * reported to the chat a single time. The report takes four requests in a row: the alert, the log
 * lines before it, the wish for an upload address and the notice that the upload is done. The
 * picture itself goes to the other server, whose address the chat hands out in its third reply.
 */
#include <fstream>

#include "TempFolder.h"
#include "TestServer.h"
#include "app/Game.h"
#include "engine/IDesktop.h"
#include "launch/Framework.h"
#include "launch/SlackLogger.h"

struct PhotoDesktop final : IDesktop {
    bool Open(const std::string&) override { return true; }
    bool Copy(const std::string&) override { return true; }
    bool SetFullScreen(int, int) override { return true; }
    std::string TakePicture(int) override { return picture; }
    // The length is given because the literal holds a zero byte, at which it would otherwise end.
    // With it the picture has 7 + 9000 = 9007 bytes.
    const std::string picture = std::string("\x89PNG\0\r\n", 7) + std::string(9000, 'x');
};

TEST(SlackLogger, AnErrorArrivesOnceWithWhatWasBeforeAndAPicture) {
    using Server = TestServer;
    Server files({Server::Ok("thanks")});
    Server chat({Server::Ok(R"({"ok": true, "ts": "12.5"})"), Server::Ok(R"({"ok": true, "ts": "12.6"})"),
                 Server::Ok(R"({"ok": true, "file_id": "F1", "upload_url": ")" + files.url + "\"}"),
                 Server::Ok(R"({"ok": true})")});
    const TempFolder folder;
    // The stream is a temporary, so the file is written and closed before the game starts on this
    // folder.
    std::ofstream(folder.path / "outside.json")
        << R"({"keys": {"teamChat": "secret"}, "addresses": {"teamChat": ")" << chat.url << R"(", "teamChatUpload": ")"
        << chat.url << R"(place", "teamChatUploaded": ")" << chat.url << "done\"}}";

    PhotoDesktop camera;
    Game game({.data = folder.path, .isDevelopment = true, .desktop = &camera});
    game.scene.log = [](const std::string&) {};
    game.framework->build._developerId = "U1";
    game.framework->build._exDeveloperIds = {"U2", "U3"};
    game.scene.log.Info("he opens the door");
    // Ends as soon as the fourth request is in, and gives up after 5000 frames. The error is
    // logged in up to 60 of them.
    for (int i = 0; i < 5000 && chat.asked.size() < 4; ++i) {
        if (i < 60) game.scene.log("the door is no door");
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        game.Frame(1 / 60.0f);
    }
    ASSERT_EQ(chat.asked.size(), 4u);
    ASSERT_EQ(files.asked.size(), 1u);
    const auto has = [&](const std::string& request, const std::string& part) {
        EXPECT_NE(request.find(part), std::string::npos) << part << " in " << request.substr(0, 2000);
    };
    has(chat.asked[0], "Authorization: Bearer secret");
    has(chat.asked[0],
        "`Alert!`  `QA`  `Android`  `v" + RuntimeEnvironment().version + "`\\n\\n<@U1> <@U2> <@U3>\\n\\n  ");
    has(chat.asked[0], "```the door is no door```");
    // 12.5 is the ts of the first reply, so the log lines hang below the alert.
    has(chat.asked[1], R"("thread_ts": "12.5")");
    has(chat.asked[1], "he opens the door");
    has(chat.asked[2], "GET /place?filename=Mine_and_Forge_screenshot_");
    has(chat.asked[2], ".png&length=" + std::to_string(camera.picture.size()));
    has(files.asked[0], "Content-Type: image/png\r\n\r\n" + camera.picture + "\r\n--");
    EXPECT_EQ(files.asked[0].find("secret"), std::string::npos) << "the key is for the chat alone";
    has(chat.asked[3], R"("files": [{"id": "F1", "title": "Mine_and_Forge_)");
}
