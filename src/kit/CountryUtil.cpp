/*
 * Finds the country of this machine by asking a web service for a two-letter code and looking that
 * up in a fixed list. Each failure on the way is logged and ends as Unknown.
 */
#include "kit/CountryUtil.h"

#include <algorithm>

#include "engine/LooseJson.h"
#include "engine/Web.h"

ECountry ParseCountryCode(std::string code) {
    if (code.empty()) return ECountry::UnitedStates;
    // In the order of the countries.
    static constexpr std::string_view codes =
        "US KR JP CN GB FR DE IT ES RU BR MX CA AU SG MY ID TH VN PH HK TW "
        "IN PK BD NP LK MM IR IQ SA AE OM QA BH KW LB IL EG NG KE ZA TR GR ";
    std::ranges::transform(code, code.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 32) : c; });
    const std::size_t place = code.size() == 2 ? codes.find(code + " ") : codes.npos;
    // Each code takes three characters, so KR at 3 gives 3 / 3 + 1 = 2, Korea. The list must
    // therefore keep the order of the enumeration, without gaps.
    return place == codes.npos ? ECountry::Unknown : ECountry{static_cast<int>(place / 3) + 1};
}

Task<ECountry> GetCurrentCountry(const Log& log, std::string service) {
    if (service.empty()) co_return ECountry::Unknown;
    const WebAnswer answer = co_await Ask({.url = service + "/json"});
    if (!answer.error.empty()) {
        log("IP 정보 조회 실패: " + answer.error);
        co_return ECountry::Unknown;
    }
    const auto members = MembersIn(answer.body);
    if (!members) {
        log("JSON 파싱 오류: " + answer.body.substr(0, 100));
        co_return ECountry::Unknown;
    }
    const std::string code = members->GetOr("country", "");
    // Has to be caught here, because ParseCountryCode would make the United States of an empty
    // code.
    if (code.empty()) {
        log.Warn("IP 정보에서 국가 코드를 찾을 수 없습니다.");
        co_return ECountry::Unknown;
    }
    co_return ParseCountryCode(code);
}
