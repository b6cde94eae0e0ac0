#include "notices/NoticeView.h"

#include "engine/ui/Motions.h"
#include "services/NoticeTexts.h"
#include "uikit/LetSeeFirst.h"

void NoticeView::Show(const std::string& language, Answered whenAnswered) {
    answered = std::move(whenAnswered);
    const auto& words = Service<NoticeTexts>();
    std::vector<std::string> keys;
    for (const auto& [key, label] : texts) keys.push_back(key);
    const std::string spoken = words.LanguageOf(keys, language);
    for (const auto& [key, label] : texts) words.Show(*label, key, spoken, values);
    Object().SetActive(true);
    Appear();
    Run(LetSeeFirst(Object().Need<Widget>()));
}

void NoticeView::Appear() { Object().Need<Motions>().Play("Open"); }

void NoticeView::OnButtonEvent(const Button& button) {
    if (&button == yes.Get() || &button == no.Get()) Answer(&button == yes.Get());
}

// It is gone by the time the answer is told, so whoever hears it may show the next one.
void NoticeView::Answer(bool isYes) {
    Disappear();
    if (const Answered told = std::exchange(answered, {})) told(isYes);
}
