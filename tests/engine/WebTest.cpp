/*
 * Sends requests from a running game to small local servers with prepared replies, and checks the
 * answers and what the servers were asked. A request runs as a task of the scene, so the tests
 * must keep playing frames until it ends. Failures are told apart by the kind of result: a refusal
 * with a status, or no usable reply at all.
 */
#include "EnvironmentVariable.h"
#include "TestGame.h"
#include "TestServer.h"
#include "engine/Web.h"

class WebTest : public TestGame {
protected:
    // The task takes the request by value because it lives on after the call; the place for the
    // answer must outlive the task.
    static Task<> Keep(WebRequest request, WebAnswer* answer) { *answer = co_await Ask(std::move(request)); }

    // Plays frames until the task has ended. The short sleep gives the network real time, since
    // game time alone would run far ahead of it.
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
    TestServer server({"HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello"});
    const WebAnswer answer = AnswerTo({.url = server.url, .method = "PUT", .body = "who is there?"});
    EXPECT_EQ(answer.result, WebAnswer::Result::Success) << answer.error;
    EXPECT_EQ(answer.body, "hello");
    EXPECT_TRUE(server.asked.at(0).starts_with("PUT / ")) << server.asked.at(0);
    EXPECT_TRUE(server.asked.at(0).ends_with("who is there?")) << server.asked.at(0);
}

TEST_F(WebTest, TellsARefusalFromSilence) {
    TestServer refusing({"HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n"});
    const WebAnswer refusal = AnswerTo({.url = refusing.url});
    EXPECT_EQ(refusal.result, WebAnswer::Result::HttpError);
    EXPECT_EQ(refusal.status, 404);

    TestServer silent({""});
    const WebAnswer silence = AnswerTo({.url = silent.url, .timeout = 0.1f});
    EXPECT_EQ(silence.result, WebAnswer::Result::NetworkError);
    EXPECT_FALSE(silence.error.empty());
    // The scheme alone must rule this out, even where such a file exists.
    EXPECT_EQ(AnswerTo({.url = "file:///etc/hostname"}).result, WebAnswer::Result::NetworkError);
}

TEST_F(WebTest, NoServerLeadsItAwayFromHttps) {
    TestServer other({TestServer::Ok("caught")});
    TestServer leading({"HTTP/1.1 302 Found\r\nLocation: " + other.url + "\r\nContent-Length: 0\r\n\r\n"});
    // The redirect is not followed: the result is an error, and the second server must not have
    // been asked at all.
    EXPECT_EQ(AnswerTo({.url = leading.url}).result, WebAnswer::Result::NetworkError);
    EXPECT_TRUE(other.asked.empty());
}

TEST_F(WebTest, NoProxyStandsBetweenTheGameAndItsOwnMachine) {
    // Nothing is expected to listen at this proxy, so an answer from the local server proves that
    // the proxy was passed by, while the foreign address must fail.
    const EnvironmentVariable proxy("http_proxy", "http://127.0.0.1:1");
    TestServer server({TestServer::Ok("hello")});
    EXPECT_EQ(AnswerTo({.url = server.url}).body, "hello");
    EXPECT_FALSE(AnswerTo({.url = "http://elsewhere.example/"}).error.empty());
}

TEST_F(WebTest, IsGivenUpAtOnceWithTheTaskThatAsked) {
    using namespace std::chrono;
    TestServer silent({""});
    WebAnswer answer;
    Running asking = scene.Run(Keep({.url = silent.url, .timeout = 1000}, &answer));
    // Lets the request get under way, so that stopping has to interrupt it rather than wait out
    // its 1000 seconds.
    std::this_thread::sleep_for(milliseconds(50));
    const auto start = steady_clock::now();
    asking.Stop();
    EXPECT_FALSE(asking.IsRunning());
    EXPECT_LT(duration<float>(steady_clock::now() - start).count(), 0.5f) << "the game stood still";
}

// The letter ä is two bytes in UTF-8 and so becomes two escapes; the tilde may stand as it is, and
// a space becomes %20 rather than a plus.
TEST(Web, WritesAnythingIntoAnAddress) { EXPECT_EQ(EscapeForUrl("a b&c=ä~"), "a%20b%26c%3D%C3%A4~"); }
