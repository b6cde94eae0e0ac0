#pragma once
#include "engine/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "services/UIPresenterBase.h"

// Something new that the player has gained.
class UnlockPopupModel : public UIModelBase {
public:
    const std::string titleKey;
    const std::string descKey;
    const std::string iconKey;

    void TellTexts(const auto& tell) const {
        tell(titleKey, 0);
        tell(descKey, 0);
    }

protected:
    // Each kind of news has numbered texts: a title, as "UI_TEXT_CONTENTS_TITLE_01", and a description.
    UnlockPopupModel(const std::string& texts, const std::string& number, std::string iconKey)
        : titleKey(texts + "TITLE_" + number), descKey(texts + "DESC_" + number), iconKey(std::move(iconKey)) {}
};

class UnlockPopupView : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> TextTitle;
    Ref<Label> TextDesc;
    Ref<Image> ImgIcon;
    Ref<Widget> ImgGlow;
    Ref<Button> BtnClose;
    Ref<Button> BtnDimmed;
};

// A popup that celebrates what the player has gained: its picture shines, and a sound says so. It waits to be
// confirmed.
class UnlockPopupPresenter : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    float imgGlowRotateDuration = 3;          // s, for a whole turn
    std::shared_ptr<UnlockPopupModel> model;  // while open
    std::vector<Subscription> presses;
    Running glow;
};
