#include "notices/NoticeView.h"

#include "engine/ui/Motions.h"
#include "services/NoticeTexts.h"
#include "uikit/LetSeeFirst.h"

void NoticeView::Speak(const std::string& language) {
    const auto& words = Service<NoticeTexts>();
    std::vector<std::string> keys;
    for (const auto& [key, label] : texts) keys.push_back(key);
    const std::string spoken = words.LanguageOf(keys, language);
    for (const auto& [key, label] : texts) words.Show(*label, key, spoken);
}

void NoticeView::Show(const std::string& language, Answered whenAnswered) {
    answered = std::move(whenAnswered);
    Speak(language);
    Object().SetActive(true);
    Object().Need<Motions>().Play("Open");
    Run(LetSeeFirst(Object().Need<Widget>()));
}

void NoticeView::OnButtonEvent(const Button& button) {
    if (&button == yes.Get() || &button == no.Get()) Answer(&button == yes.Get());
}

// It is gone by the time the answer is told, so whoever hears it may show the next one.
void NoticeView::Answer(bool isYes) {
    Object().SetActive(false);
    if (const Answered told = std::exchange(answered, {})) told(isYes);
}
