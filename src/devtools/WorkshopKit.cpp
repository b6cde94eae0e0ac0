#include "ads/SimulatedAds.h"
#include "devtools/Workshop.h"
#include "engine/AtExit.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/IDesktop.h"
#include "engine/Random.h"
#include "engine/graphics/Visuals.h"
#include "install/User.h"
#include "kit/BigIntegerUtil.h"
#include "kit/CollectionExtensions.h"
#include "kit/CountryUtil.h"
#include "kit/EnumUtil.h"
#include "kit/LogClassPrinter.h"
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

    Does("ScreenShotUtil.SaveScene", [this](const std::string& size) -> std::string {
        const AtExit showPanel([this, alpha = panel->Alpha()] { panel->SetAlpha(alpha); });
        panel->SetAlpha(0);
        Camera wide = Service<Visuals>().camera;
        wide.fieldOfView *= 2;
        wide.aspect = 1;
        const int pixels = std::min(IntValue(size, 0), 4096);
        auto& desktop = Service<IDesktop>();
        const std::string png = pixels > 0 ? desktop.TakePictureFrom(wide, pixels) : desktop.TakePicture();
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

    Does("CollectionExtensions", [](const std::string& text) {
        return Format("{0}; {1}, {2}, {3}, {4}; {5}, {6}, {7}, {8}; {9}, {10}; {11}",
                      {BoolValue(text, false) ? "yes" : "no", SbyteValue(text, 0), ShortValue(text, 0),
                       IntValue(text, 0), LongValue(text, 0), ByteValue(text, 0), UshortValue(text, 0),
                       UintValue(text, 0), std::to_string(UlongValue(text, 0)), FloatValue(text, 0),
                       DoubleValue(text, 0), Join(ToStringList(text, ','), " + ")});
    });
    Does("LogClassPrinter.EnableLogTypes", [](const std::string& types) {
        Log log;
        std::vector<std::string> lines;
        const auto reading = log.written.Subscribe([&](LogLevel, const std::string& line) { lines.push_back(line); });
        LogClassPrinter printer(log, "Workshop");
        printer.EnableLogTypes = IntValue(types, LogClassPrinter::All);
        const FuncLogPrinter& story = printer.GetFuncPrinter("AddKit");
        story.Begin(types);
        story.Call("Read");
        story.Callback("Read", "late");
        story.Warning("It took long.");
        story.End();
        return Join(lines, "\n");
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
