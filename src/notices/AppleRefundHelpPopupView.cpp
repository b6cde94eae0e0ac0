/*
 * Shows the refund notice with a button for the refund page, and gives its texts the host of that
 * page. Opening and closing run through a ShowHideDirector in place of the base's motion.
 * isVisible holds from Show until the hiding is done, and keeps a second Show out.
 */
#include "notices/AppleRefundHelpPopupView.h"

#include "install/AppLanguage.h"
#include "notices/LinkButton.h"
#include "outside/OutsideSettings.h"

static const Registered<AppleRefundHelpPopupView> registeredAppleRefundHelpPopupView;

void AppleRefundHelpPopupView::Authored(Fields& field) {
    field("_showHideDirector", _showHideDirector, Required);
    field("BTN_AppleLink", BTN_AppleLink, Required);
    field("BTN_OK", yes, Required);
    field("TXT_Title", texts["REFUND_TITLE"], Required);
    field("TXT_Message", texts["REFUND_MESSAGE"], Required);
    field("TXT_AppleLink", texts["REFUND_LINK"], Required);
    field("TXT_BtnOKCaption", texts["REFUND_OK"], Required);
}

static std::string HostOf(const std::string& url) {
    const std::size_t begin = url.find("://");
    // With :// at 6 and the next slash at 13, 13 - 6 - 3 = 4 letters are taken from 9 on. Without
    // such a slash, substr runs to the end.
    return begin == url.npos ? "" : url.substr(begin + 3, url.find('/', begin + 3) - begin - 3);
}

void AppleRefundHelpPopupView::Show() {
    if (std::exchange(isVisible, true)) return;
    const std::string& page = Service<OutsideSettings>().addresses.refund;
    BTN_AppleLink->Object().Need<LinkButton>()._url = page;
    values = {HostOf(page)};
    NoticeView::Show(ToText(Service<AppLanguage>().Language()), {});
}

void AppleRefundHelpPopupView::Appear() { _showHideDirector->Show(); }

void AppleRefundHelpPopupView::Disappear() {
    _showHideDirector->Hide([this] {
        isVisible = false;
        Object().SetActive(false);
    });
}
