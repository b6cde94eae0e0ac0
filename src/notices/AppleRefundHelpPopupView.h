#pragma once
#include "notices/NoticeView.h"
#include "uikit/ShowHideDirector.h"

// How one gets money back on a phone with iOS, where only the shop can give it.
class AppleRefundHelpPopupView final : public NoticeView {
public:
    void Authored(Fields& field) override;
    void Show();  // nothing happens while it is there, be it on its way in or out

private:
    void Appear() override;
    void Disappear() override;

    Ref<ShowHideDirector> _showHideDirector;
    Ref<Button> BTN_AppleLink;
    bool isVisible = false;
};
