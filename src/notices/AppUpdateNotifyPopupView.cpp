/*
 * Fills the update notice, optional or forced, and handles its buttons. Show sets the texts, the
 * hidden buttons and the link before NoticeView::Show chooses a language and opens it. A press on
 * the id button is dealt with here; others go to the base, which comes back through the overridden
 * Answer.
 */
#include "notices/AppUpdateNotifyPopupView.h"

#include "engine/Device.h"
#include "engine/IDesktop.h"
#include "install/AppLanguage.h"
#include "install/RuntimeEnvironment.h"
#include "notices/LinkButton.h"
#include "outside/OutsideSettings.h"
#include "services/NoticeTexts.h"
#include "uikit/SimpleToastMessage.h"

static const Registered<AppUpdateNotifyPopupView> registeredAppUpdateNotifyPopupView;

static constexpr int aboveNotices = 3500;

void AppUpdateNotifyPopupView::Authored(Fields& field) {
    field("BTN_Update", yes, Required);
    field("BTN_NotNow", no, Required);
    field("BTN_DeviceId", BTN_DeviceId, Required);
    field("TXT_Title", TXT_Title, Required);
    field("TXT_Message", TXT_Message, Required);
    field("TXT_UpdateCaption", TXT_UpdateCaption, Required);
    field("TXT_NotNowCaption", TXT_NotNowCaption, Required);
    field("TXT_DeviceId", TXT_DeviceId, Required);
}

void AppUpdateNotifyPopupView::Show(const std::string& about, bool isForced, Answered whenAnswered) {
    mvfOn = isForced;
    texts = {{about + "_TITLE", TXT_Title}, {about + "_MESSAGE", TXT_Message}, {about + "_OK", TXT_UpdateCaption}};
    // NoticeView::Show picks the language by all keys in `texts`, so a forced notice leaves out
    // the caption that it hides.
    if (!mvfOn) texts[about + "_LATER"] = TXT_NotNowCaption;
    no->Object().SetActive(!mvfOn);
    BTN_DeviceId->Object().SetActive(Service<RuntimeEnvironment>().OnCheat);
    TXT_DeviceId->Show(Device::This().id);
    yes->Object().Need<LinkButton>()._url = Service<OutsideSettings>().addresses.store;
    NoticeView::Show(ToText(Service<AppLanguage>().Language()), std::move(whenAnswered));
}

void AppUpdateNotifyPopupView::OnButtonEvent(const Button& button) {
    if (&button != BTN_DeviceId.Get()) return NoticeView::OnButtonEvent(button);
    if (Service<IDesktop>().Copy(TXT_DeviceId->Text()))
        Service<SimpleToastMessage>().Show(Service<NoticeTexts>().Say("UPDATE_COPIED", "en"), {}, aboveNotices);
}

void AppUpdateNotifyPopupView::Answer(bool isYes) {
    if (!mvfOn) return NoticeView::Answer(isYes);
    // The base would close the notice and empty `answered`; a forced one keeps both for the next
    // press. The copy stays alive even if the callback calls Show and so replaces `answered`.
    const Answered told = answered;
    told(isYes);
}
