/*
 * Checks how a country is found, from its two letters and from a service on the web. The second
 * test plays that service with a local server that gives four prepared answers in turn, and runs
 * frames until each question is settled.
 */
#include "TestGame.h"
#include "TestServer.h"
#include "kit/AnswerWithin.h"
#include "kit/CountryUtil.h"

TEST(CountryUtilTest, KnowsCountriesByTheirLetters) {
    // Small letters will do, but a space at the end is not cut off.
    const std::pair<const char*, ECountry> cases[] = {{"", ECountry::UnitedStates}, {"US", ECountry::UnitedStates},
                                                      {"kr", ECountry::Korea},      {"GR", ECountry::Greece},
                                                      {"XX", ECountry::Unknown},    {"S", ECountry::Unknown},
                                                      {"KR ", ECountry::Unknown}};
    for (const auto& [code, country] : cases) EXPECT_EQ(ParseCountryCode(code), country) << code;
}

TEST_F(TestGame, AServiceSaysWhereItIs) {
    std::string lines;
    const auto reading = scene.log.written.Subscribe([&](LogLevel, const std::string& line) { lines += line; });
    // Replaces what is done with a line; the subscription above still receives it.
    scene.log = [](const std::string&) {};
    TestServer server({TestServer::Ok(R"({"ip": "1.2.3.4", "country": "jp"})"), TestServer::Ok(R"({"country": ""})"),
                       TestServer::Ok("<html>"), "HTTP/1.1 500 Oh\r\nContent-Length: 0\r\n\r\n"});
    const std::string service = server.url.substr(0, server.url.size() - 1);
    const auto ask = [&](std::string address) {
        // Shared with the coroutine, which may still be running when the loop gives up after some
        // five seconds. The answer is then empty and the comparison fails.
        const auto answer = std::make_shared<std::optional<ECountry>>();
        const Running asking = scene.Run(KeepAnswer(GetCurrentCountry(scene.log, std::move(address)), answer));
        for (int i = 0; i < 500 && asking.IsRunning(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            scene.Frame(0.01f);
        }
        return *answer;
    };
    EXPECT_EQ(ask(service), ECountry::Japan);
    EXPECT_EQ(lines, "");
    // In the server's order: an answer without a usable code, one that is no JSON, and an error
    // status.
    for (const char* problem : {"국가 코드를", "JSON", "IP 정보 조회 실패"}) {
        EXPECT_EQ(ask(service), ECountry::Unknown);
        EXPECT_NE(lines.find(problem), lines.npos) << lines;
    }
    EXPECT_EQ(ask(""), ECountry::Unknown);
    EXPECT_TRUE(server.asked[0].starts_with("GET /json")) << server.asked[0];
}
