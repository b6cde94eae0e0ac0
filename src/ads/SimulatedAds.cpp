/*
 * Plays the part of an ad network without one. Begin builds the film player and passes its events
 * on, Load files an AdInfo under its unit, and Show either plays a film or puts up a picture.
 * Banners and rectangles bypass the player when shown, so their displayed and paid events are
 * raised here; films get theirs from the player's AdOpened. Begin must come before Start, Load and
 * IsReady, which use `films`, empty until then.
 */
#include "ads/SimulatedAds.h"

#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "outside/Diary.h"
#include "outside/StandIns.h"

static bool IsPicture(AdFormat format) { return format == AdFormat::Banner || format == AdFormat::Rectangle; }

void SimulatedAds::Begin(std::string newName, AnswerStyle newStyle, AdsForm form, bool isForDevelopers) {
    name = std::move(newName);
    style = newStyle;
    FakeRVOptions options;
    options.loadDelayRange = {0.1f, 0.3f};  // so that the next one is there before the game goes on after the last
    options.showScenarioButtons = isForDevelopers;
    options.noFillRate = form == AdsForm::none ? 1 : 0;
    if (form == AdsForm::instant) {
        options.suppressUI = true;
        options.adDurationSeconds = 0.5f;
    }
    films.emplace(Object().scene, options);
    // The inner function refers to the event itself, not to a copy, so the event must live as long
    // as the subscription.
    const auto tell = [this](const Event<const AdInfo&>& event) {
        return [this, &event](const std::string& unit) { event.Raise(ads[unit]); };
    };
    changes.push_back(films->AdLoaded.Subscribe(tell(loaded)));
    changes.push_back(films->AdLoadFailed.Subscribe([this](const std::string& unit, EFakeRVLoadResult result) {
        loadFailed.Raise(ads[unit], {static_cast<int>(result), ToText(result)});
    }));
    changes.push_back(films->AdShowFailed.Subscribe([this](const std::string& unit, EFakeRVShowResult result) {
        displayFailed.Raise(ads[unit], {static_cast<int>(result), ToText(result)});
    }));
    changes.push_back(films->AdOpened.Subscribe([this](const std::string& unit) {
        displayed.Raise(ads[unit]);
        paid.Raise(ads[unit]);
    }));
    changes.push_back(films->UserEarnedReward.Subscribe([this](const std::string& unit) {
        // Rewards that the player reports for units of other formats are dropped here.
        if (ads[unit].format == AdFormat::RewardedVideo) rewarded.Raise(ads[unit]);
    }));
    changes.push_back(films->AdClosed.Subscribe(tell(hidden)));
}

Task<std::string> SimulatedAds::Start(std::string) {
    const std::string error = co_await AnswerOf(style);
    // An empty answer means success. With an error the player is never initialised, and the caller
    // gets the text.
    if (error.empty()) co_await films->InitializeAsync();
    co_return error;
}

void SimulatedAds::SetConsent(bool hasConsented, bool refusesSale) {
    Service<Diary>().Write(name, "consent", {{"hasConsented", hasConsented}, {"refusesSale", refusesSale}});
}

void SimulatedAds::Load(AdFormat format, const std::string& unit) {
    // The whole entry is replaced, so the placement of an earlier Show is gone. It must be there
    // before LoadFilm runs, as the handlers from Begin look the unit up in `ads`. A draw of 12
    // makes a revenue of 0.012.
    ads[unit] = {.format = format,
                 .unit = unit,
                 .network = "simulated",
                 .networkPlacement = unit,
                 .waterfall = "desktop",
                 .revenue = random.From(1, 30) / 1000.0};
    Run(LoadFilm(unit));
}

bool SimulatedAds::IsReady(AdFormat, const std::string& unit) const { return films->IsReady(unit); }

void SimulatedAds::Show(AdFormat format, const std::string& unit, const std::string& placement) {
    // Set before anything is shown, so that the events carry it.
    ads[unit].placement = placement;
    if (!IsPicture(format)) {
        Run(ShowFilm(unit));
        return;
    }
    ShowPicture(format);
    Run(TellDisplayed(ads[unit]));
}

Task<> SimulatedAds::TellDisplayed(AdInfo ad) {
    // Listeners hear of a picture only after Show has returned. The ad came by value, so a Load in
    // the meantime doesn't change what they are told.
    co_await NextFrame();
    displayed.Raise(ad);
    paid.Raise(ad);
}

// The sizes are those of the trade, on a phone that is 360 wide.
void SimulatedAds::ShowPicture(AdFormat format) {
    Picture& picture = pictures[format];
    if (!picture.screen) picture.screen = Service<ScreenTemplates>().Create("FakeBannerUI", Service<Ui>().Root());
    auto& widget = *picture.screen->FindFirst<Image>()->Object().Find<Widget>();
    const Vector2 size = format == AdFormat::Banner ? Vector2{320, 50} : Vector2{300, 250};
    widget.at = picture.at;
    // A given width replaces only the width: a banner is 960 by 150 without one, and 1080 by 150
    // with 360.
    widget.size = Vector2{picture.width.value_or(size.x), size.y} * 3;
}

void SimulatedAds::Hide(AdFormat format, const std::string&) {
    if (Picture& picture = pictures[format]; picture.screen) picture.screen->Destroy();
}

void SimulatedAds::Place(AdFormat format, Vector2 at, std::optional<float> width) {
    // Only remembered here: ShowPicture applies both when the format is next shown.
    pictures[format].at = at;
    pictures[format].width = width;
}

Task<std::string> SimulatedAds::AskForBid(AdFormat, std::string) { return AnswerOf(style); }
