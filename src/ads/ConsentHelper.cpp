/*
 * Brings the consent service up to date, shows its form if ads may not be requested yet, and
 * passes the outcome to both ad networks. RunConsentProc leads through it: first Ask, then
 * TellNetworks, which reads the service again instead of relying on what Ask returned.
 */
#include "ads/ConsentHelper.h"

#include "kit/AnswerWithin.h"
#include "kit/LogClassPrinter.h"
#include "outside/Diary.h"
#include "outside/IAdNetwork.h"

static constexpr float longestRequest = 10;  // s

bool ConsentHelper::CanRequestAds() const {
    const ConsentStatus status = Service<IConsentService>().Status();
    return status == ConsentStatus::NotRequired || status == ConsentStatus::Obtained;
}

Task<bool> ConsentHelper::RunConsentProc() {
    const bool isAnswered = co_await Ask();
    // Told even when Ask failed, so the networks hear what the service knows at that moment.
    TellNetworks();
    co_return isAnswered;
}

// Nobody hurries a player who reads the question, but the service has to be quick.
Task<bool> ConsentHelper::Ask() {
    auto& consent = Service<IConsentService>();
    LogClassPrinter printer(Object().scene.log, "ConsentHelper");
    const FuncLogPrinter& story = printer.GetFuncPrinter("Ask");
    const auto isDone = [&story](const char* called, const std::optional<std::string>& error) {
        // No value means that time ran out, which counts as a failure. The text names the 10 s
        // itself, so change it together with longestRequest.
        story.Callback(called, error.value_or("no answer after 10 s"));
        return error == "";
    };
    story.Begin();
    if (!isDone("RefreshInformation",
                co_await AnswerWithin(Object().scene, longestRequest, consent.RefreshInformation())))
        co_return false;
    if (CanRequestAds()) {
        story.End("true == canRequestAds");
        co_return true;
    }
    if (!isDone("LoadForm", co_await AnswerWithin(Object().scene, longestRequest, consent.LoadForm()))) co_return false;
    co_return isDone("ShowForm", co_await consent.ShowForm());
}

bool ConsentHelper::HasConsented() const { return CanRequestAds() && !Service<IConsentService>().IsRefused(); }

void ConsentHelper::TellNetworks() {
    // A refusal makes HasConsented false as well. With a status that is still open and no refusal
    // the networks get false and false, and the diary is kept.
    const bool isRefused = Service<IConsentService>().IsRefused();
    Service<IAppOpenAds>().SetConsent(HasConsented(), isRefused);
    Service<IAdNetwork>().SetConsent(HasConsented(), isRefused);
    if (isRefused) Service<Diary>().Forget();
}
