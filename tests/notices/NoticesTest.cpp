#include "EnvironmentVariable.h"
#include "TestGame.h"
#include "engine/Device.h"
#include "engine/Web.h"
#include "launch/Framework.h"
#include "services/ResourceService.h"

// The machine speaks the language of this test, and the player taps. What the desktop is asked for stands in the diary.
class NoticesTest : public TestGame {
protected:
    NoticesTest() {
        framework->outside.addresses.store = "https://store.example/game";
        framework->outside.addresses.refund = "https://refund.example/problem";
        framework->outside.addresses.support = "help@support.example";
    }
    void Press(const std::string& text) {
        Play(0.4f);  // who taps in a game has not read a notice that has just come
        Tap(text);
    }
    int CountTold(const std::string& part) const {
        int count = 0;
        for (std::size_t place = 0; (place = told.find(part, place)) != told.npos; ++place) ++count;
        return count;
    }

    Notices& notices = framework->notices;
    std::string told;
    const Subscription heard = framework->diary.written.Subscribe([this](const std::string& line) { told += line; });
};

TEST_F(NoticesTest, TheTrackingQuestionSpeaksTheLanguageOfTheMachineAndAsksOnce) {
    for (const auto& [machine, title, goOn] : {std::tuple("pl_PL.UTF-8", "Lepsze wrażenia z gry", "Kontynuuj"),
                                               {"ko_KR.UTF-8", "더 나은 플레이", "계속하기"},
                                               {"th_TH.UTF-8", "ประสบการณ์การเล่นเกมที่ดีกว่า", "ดำเนินการต่อ"},
                                               {"fi_FI.UTF-8", "Better Play", "Continue"}}) {
        const EnvironmentVariable language("LC_ALL", machine);
        int first = 0, second = 0;
        notices.tracking.ShowPopup([&] { ++first; });
        EXPECT_TRUE(Sees(title)) << machine;
        notices.tracking.ShowPopup([&] { ++second; });
        EXPECT_EQ(second, 1) << "it is shown already";
        Tap(goOn);
        EXPECT_EQ(first, 0) << "he can't have read it yet";
        Press(goOn);
        EXPECT_EQ(first, 1);
        EXPECT_FALSE(notices.tracking.IsVisiblePopup());
        EXPECT_FALSE(Sees(title));
    }
}

TEST_F(NoticesTest, AnUpdateThatIsNeededStaysAndOpensItsPageEachTime) {
    using Result = AppUpdateNotifyManager::EResult;
    std::vector<Result> results;
    const auto hear = [&](Result result) { results.push_back(result); };

    notices.updates.ShowPopup(false, hear);
    Press("Not now");
    EXPECT_EQ(results, std::vector{Result::NotNow});
    EXPECT_FALSE(Sees("Not now"));
    EXPECT_EQ(CountTold("store.example"), 0);

    framework->language.SetLanguage(SystemLanguage::German);
    notices.updates.ShowPopup(true, hear);
    EXPECT_FALSE(Sees("Nicht jetzt"));
    Press("AKTUALISIEREN");
    Press("AKTUALISIEREN");
    notices.updates.ShowPopup(false, hear);
    EXPECT_EQ(results, (std::vector{Result::NotNow, Result::Update, Result::Update, Result::AlreadyShowing}));
    EXPECT_EQ(CountTold("store.example"), 2);
}

TEST_F(NoticesTest, DevelopersCanCopyTheIdOfTheMachine) {
    const std::string id = Device::This().id;
    notices.updates.ShowPopup(false, [](auto) {});
    EXPECT_FALSE(Sees(id));
    Press("Not now");
    framework->environment.OnCheat = true;
    notices.updates.ShowPopup(false, [](auto) {});
    Press(id);
    EXPECT_EQ(CountTold("\"text\": \"" + id), 1);
    EXPECT_TRUE(Sees("Copied to clipboard"));

    EXPECT_FALSE(notices.updates.IsIBID(""));
    framework->dataBase.UpdateRemoteConfig("IB_ID", id);
    EXPECT_TRUE(notices.updates.IsIBID(id));
}

TEST_F(NoticesTest, TheOtherUpdateNoticeCanBeTakenBackWithoutAnAnswer) {
    using Result = UpdateNotifyHelper::EResult;
    std::vector<Result> results;
    const auto hear = [&](Result result) { results.push_back(result); };
    notices.updateHelper.ShowPopup(hear);
    notices.updateHelper.HidePopup();
    EXPECT_FALSE(Sees("UPDATE"));
    EXPECT_TRUE(results.empty());
    notices.updateHelper.ShowPopup(hear);
    notices.updateHelper.ShowPopup(hear);
    EXPECT_EQ(results, std::vector{Result::NotNow}) << "it is there already";
    Press("UPDATE");
    EXPECT_EQ(results.back(), Result::Update);
    EXPECT_FALSE(notices.updateHelper.IsVisiblePopup());
}

TEST_F(NoticesTest, AMailToSupportIsWholeAndInTheChosenLanguage) {
    const auto mail = [&](auto... arguments) {
        told.clear();
        notices.support.SendEmail(arguments...);
        return told;
    };
    using Type = ECustomerServiceMessageType;
    framework->language.SetLanguage(SystemLanguage::Korean);
    const std::string general = mail(Type::General);
    EXPECT_NE(general.find("mailto:help@support.example?subject=%5BCS%5D%20Mine%20%26%20Forge&body="), general.npos)
        << general;
    EXPECT_NE(general.find(EscapeForUrl("저희 게임을")), general.npos);
    EXPECT_NE(general.find(EscapeForUrl("\nGame Name : Mine & Forge")), general.npos);

    framework->language.SetLanguage(SystemLanguage::Dutch);
    const std::string refund = mail(Type::Refund);
    EXPECT_LT(refund.find(EscapeForUrl("exclusively for [Refund] requests")),
              refund.find(EscapeForUrl("a store receipt")));
    EXPECT_LT(refund.find(EscapeForUrl("a store receipt")), refund.find(EscapeForUrl("\nDevice : ")));
    const std::string account = mail(Type::Account, std::vector<std::string>{"Name : a", "Since : b"});
    EXPECT_NE(account.find(EscapeForUrl("\nABKV : \nName : a\nSince : b") + "\""), account.npos) << account;
}

TEST_F(NoticesTest, RefundHelpIsThereUntilItsEndAndItsLinkCanBeOpenedAgain) {
    EXPECT_TRUE(notices.support.TryOpenAppleRefundHelpPopup());
    Press("Website Link: refund.example");
    Press("Website Link: refund.example");
    EXPECT_EQ(CountTold("refund.example/problem"), 2);
    EXPECT_TRUE(notices.support.TryOpenAppleRefundHelpPopup());
    Press("OK");
    EXPECT_TRUE(notices.support.TryOpenAppleRefundHelpPopup()) << "it is on its way out";
    Play(0.5f);
    EXPECT_FALSE(Sees("OK"));
    notices.support.TryOpenAppleRefundHelpPopup();
    Press("OK");
}

TEST_F(NoticesTest, TheMakersPagesComeFromADistance) {
    EXPECT_FALSE(notices.pages.Enabled());
    EXPECT_FALSE(notices.pages.TryOpenSNS(ESNSType::Youtube));
    for (const auto& [key, value] :
         {std::pair("SNS_A_ON", "1"), {"SNS_A_Y", "https://films.example"}, {"SNS_A_Y_RA", "-3"}, {"SNS_A_I_RA", "5"}})
        framework->dataBase.UpdateRemoteConfig(key, value);
    EXPECT_TRUE(notices.pages.Enabled());
    EXPECT_TRUE(notices.pages.TryOpenSNS(ESNSType::Youtube));
    EXPECT_EQ(CountTold("https://films.example"), 1);
    for (const char* unsafe : {"mailto:a@b.example?attach=/etc/passwd", "file:///etc/passwd", "http://films.example"}) {
        framework->dataBase.UpdateRemoteConfig("SNS_A_Y", unsafe);
        EXPECT_FALSE(notices.pages.TryOpenSNS(ESNSType::Youtube)) << unsafe;
    }
    EXPECT_EQ(notices.pages.GetRewardAmount(ESNSType::Youtube), 0);
    EXPECT_EQ(notices.pages.GetRewardAmount(ESNSType::Instagram), 5);
}
