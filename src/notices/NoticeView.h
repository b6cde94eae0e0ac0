#pragma once
#include "engine/OrderedMap.h"
#include "engine/Ref.h"
#include "engine/ui/Label.h"
#include "uikit/UIBase.h"

// Something that the game has to ask or tell, whatever is going on. It lies over everything, speaks one language, and
// goes away with one answer. As a rule, a notice only has to name its texts and buttons.
class NoticeView : public UIBase {
public:
    using Answered = std::function<void(bool isYes)>;

    // In the wanted language ("pl", "Polish") if all of it can be shown in it, or else in English.
    void Show(const std::string& language, Answered whenAnswered);
    void Hide() { Answer(false); }
    void OnButtonEvent(const Button& button) override;

protected:
    virtual void Answer(bool isYes);
    virtual void Appear();
    virtual void Disappear() { Object().SetActive(false); }

    OrderedMap<std::string, Ref<Label>> texts;  // by their keys
    std::vector<TextValue> values;              // that some of them ask for
    Ref<Button> yes, no;                        // some leave no choice and have only the first
    Answered answered;
};
