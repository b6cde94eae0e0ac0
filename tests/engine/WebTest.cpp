#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "TestGame.h"
#include "engine/Web.h"

// Answers one request on this machine, and remembers what was asked.
class OneAnswer {
public:
    explicit OneAnswer(std::string answer) {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        auto* anyAddress = reinterpret_cast<sockaddr*>(&address);
        EXPECT_EQ(bind(door, anyAddress, size), 0);
        EXPECT_EQ(listen(door, 1), 0);
        getsockname(door, anyAddress, &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
        thread = std::thread([this, answer] {
            const int guest = accept(door, nullptr, nullptr);
            if (guest < 0) return;
            char part[4096];
            asked.assign(part, std::max<ssize_t>(0, recv(guest, part, sizeof part, 0)));
            send(guest, answer.data(), answer.size(), MSG_NOSIGNAL);
            if (answer.empty()) recv(guest, part, sizeof part, 0);  // until the other one gives up
            close(guest);
        });
    }
    ~OneAnswer() {
        shutdown(door, SHUT_RDWR);
        thread.join();
        close(door);
    }

    std::string url;
    std::string asked;

private:
    const int door = socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread;
};

class WebTest : public TestGame {
protected:
    static Task<> Keep(WebRequest request, WebAnswer* answer) { *answer = co_await Ask(std::move(request)); }

    WebAnswer AnswerTo(const WebRequest& request) {
        WebAnswer answer;
        for (const Running asking = scene.Run(Keep(request, &answer)); asking.IsRunning();) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Play(1 / 60.0f);
        }
        return answer;
    }
};

TEST_F(WebTest, BringsTheAnswerWhileTheGameGoesOn) {
    OneAnswer server("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
    const WebAnswer answer = AnswerTo({.url = server.url, .method = "PUT", .body = "who is there?"});
    EXPECT_EQ(answer.result, WebAnswer::Result::Success) << answer.error;
    EXPECT_EQ(answer.body, "hello");
    EXPECT_TRUE(server.asked.starts_with("PUT / ")) << server.asked;
    EXPECT_TRUE(server.asked.ends_with("who is there?")) << server.asked;
}

TEST_F(WebTest, TellsARefusalFromSilence) {
    OneAnswer refusing("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n");
    const WebAnswer refusal = AnswerTo({.url = refusing.url});
    EXPECT_EQ(refusal.result, WebAnswer::Result::HttpError);
    EXPECT_EQ(refusal.status, 404);

    OneAnswer silent("");
    const WebAnswer silence = AnswerTo({.url = silent.url, .timeout = 0.1f});
    EXPECT_EQ(silence.result, WebAnswer::Result::NetworkError);
    EXPECT_FALSE(silence.error.empty());
    EXPECT_EQ(AnswerTo({.url = "file:///etc/hostname"}).result, WebAnswer::Result::NetworkError);
}

TEST_F(WebTest, IsGivenUpAtOnceWithTheTaskThatAsked) {
    using namespace std::chrono;
    OneAnswer silent("");
    WebAnswer answer;
    Running asking = scene.Run(Keep({.url = silent.url, .timeout = 1000}, &answer));
    std::this_thread::sleep_for(milliseconds(50));
    const auto start = steady_clock::now();
    asking.Stop();
    EXPECT_FALSE(asking.IsRunning());
    EXPECT_LT(duration<float>(steady_clock::now() - start).count(), 0.5f) << "the game stood still";
}

TEST(Web, WritesAnythingIntoAnAddress) { EXPECT_EQ(EscapeForUrl("a b&c=ä~"), "a%20b%26c%3D%C3%A4~"); }
