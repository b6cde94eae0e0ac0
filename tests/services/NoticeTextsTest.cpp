#include "TestGame.h"
#include "services/NoticeTexts.h"

TEST_F(TestGame, ANoticeSpeaksOneLanguageWhateverThatOfTheGameIs) {
    const NoticeTexts notices;
    EXPECT_EQ(notices.LanguageOf({"TRACKING_"}, "pl"), "pl");
    EXPECT_EQ(notices.LanguageOf({"FILM_"}, "pl"), "en") << "nobody has translated it";
    EXPECT_EQ(notices.LanguageOf({"TRACKING_"}, "zh_CN"), "en") << "no font has its letters";
    EXPECT_EQ(notices.LanguageOf({"TRACKING_"}, "xx"), "en");
    EXPECT_EQ(notices.LanguageOfMail({"MAIL_GENERAL_BODY"}, "zh_CN"), "zh_CN") << "mail programs have them";

    Label& label = Open("ToastMessageUI").Need<Label>();
    notices.Show(label, "TRACKING_TITLE", "pl");
    texts.SetLanguage("kr");
    EXPECT_EQ(SeenTexts().at(0), "Lepsze wrażenia z gry");
    EXPECT_EQ(label.Block(typesetter, 800, 100).font, &fonts.Find("jp", label.Block(typesetter, 800, 100).fontSize));
    label.ShowKey("UI_TEXT_MAX");
    EXPECT_EQ(label.Block(typesetter, 800, 100).language, "kr");
}
