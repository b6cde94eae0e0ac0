/*
 * Checks that a notice picks its own language, falls back to English where a translation or
 * language is lacking, and keeps its language on a label.
 */
#include "TestGame.h"
#include "services/NoticeTexts.h"

TEST_F(TestGame, ANoticeSpeaksOneLanguageWhateverThatOfTheGameIs) {
    const NoticeTexts notices;
    EXPECT_EQ(notices.Languages().size(), 27);
    for (const std::string& language : notices.Languages())
        for (const char* about : {"TRACKING_", "CONSENT_"})
            EXPECT_EQ(notices.LanguageOf({about}, language), language) << about;
    for (const char* language : {"zh_CN", "th", "ar"}) EXPECT_EQ(notices.LanguageOf({"FORCED_"}, language), language);
    EXPECT_EQ(notices.LanguageOf({"FILM_"}, "pl"), "en") << "nobody has translated it";
    EXPECT_EQ(notices.LanguageOf({"TRACKING_"}, "xx"), "en");

    Label& label = Open("ToastMessageUI").Need<Label>();
    notices.Show(label, "TRACKING_TITLE", "pl");
    // The game changes its language after the notice is shown, so the label has to remember "pl"
    // itself.
    texts.SetLanguage("kr");
    EXPECT_EQ(SeenTexts().at(0), "Lepsze wrażenia z gry");
    EXPECT_EQ(label.Block(typesetter, 800, 100).font, &fonts.Find("jp", label.Block(typesetter, 800, 100).fontSize));
    // An ordinary key ends the notice's hold: the label follows the game's language again.
    label.ShowKey("UI_TEXT_MAX");
    EXPECT_EQ(label.Block(typesetter, 800, 100).language, "kr");
}
