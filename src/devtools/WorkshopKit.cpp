#include "ads/SimulatedAds.h"
#include "devtools/Workshop.h"
#include "engine/Files.h"
#include "engine/IDesktop.h"
#include "engine/Random.h"
#include "install/User.h"
#include "kit/BigIntegerUtil.h"
#include "kit/CountryUtil.h"
#include "kit/EnumUtil.h"
#include "kit/StringExtensions.h"
#include "kit/TimeUtil.h"
#include "outside/OutsideSettings.h"

static Task<std::string> TellCountry(const Scene& scene) {
    const std::string& service = scene.services.Get<OutsideSettings>().addresses.country;
    if (service.empty()) co_return "outside.json names no service.";
    co_return ToText(co_await GetCurrentCountry(scene.log, service));
}

void Workshop::AddKit() {
    Does("CountryUtil.GetCurrentCountry", [this](auto&) { return TellCountry(Object().scene); });

    Tells("User.BigCoin", [this](auto&) { return ToUnitString(Service<User>().BigCoin()); });
    Does("User.BigCoin", [this](const std::string& amount) {
        Service<User>().SetBigCoin(ParseFromUnitString(Object().scene.log, amount));
        return Service<User>().BigCoin();
    });

    Does("ScreenShotUtil.SaveScene", [this](auto&) -> std::string {
        const std::string png = Service<IDesktop>().TakePicture();
        if (png.empty()) return "There is no window here.";
        const auto file =
            data / "pictures" / (DateTimeToString(ToLocalTime(Time().utc), "yyyy-MM-dd HH.mm.ss") + ".png");
        std::filesystem::create_directories(file.parent_path());
        WriteFile(file, png);
        return file;
    });

    Does("StringExtensions", [](const std::string& text) {
        return ConvertClassString(text) + "\n" + ToSnakeCase(text) + "\n" + Short(text, 3) + "\n" + Escaped(text) +
               "\n" + EncodeToBase64(text) + "\n" + Md5Sum(text) + "\n" + ToSha256(text);
    });

    using enum EFakeRVScenario;
    struct Films {
        Random chance;
        EFakeRVScenario last = Auto, lastButOne = Auto;
    };
    Does("EnumUtil.GetRandomValue", [this, films = std::make_shared<Films>()](auto&) {
        const auto next = GetRandomValueWithIgnoreValues(films->chance, {Auto, films->last, films->lastButOne});
        films->lastButOne = std::exchange(films->last, next);
        Service<SimulatedAds>().SetNextScenario(next);
        return ToText(next);
    });
}
