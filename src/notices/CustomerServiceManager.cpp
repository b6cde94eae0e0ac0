/*
 * Writes a support mail from translated texts and facts about the machine, and opens the refund
 * help. SendEmail picks one of three kinds of text, builds the body piece by piece and hands a
 * mailto address to IDesktop, so nothing is sent from here. Say fetches each text and puts in the
 * game's name.
 */
#include "notices/CustomerServiceManager.h"

#include "engine/Device.h"
#include "engine/IDesktop.h"
#include "engine/Web.h"
#include "install/ABStatus.h"
#include "install/AppLanguage.h"
#include "install/RuntimeEnvironment.h"
#include "install/User.h"
#include "notices/AppleRefundHelpPopupView.h"
#include "outside/OutsideSettings.h"
#include "services/NoticeTexts.h"
#include "services/ResourceService.h"

std::string CustomerServiceManager::Say(const std::string& key) const {
    const auto& words = scene.services.Get<NoticeTexts>();
    const std::string language = ToText(scene.services.Get<AppLanguage>().Language());
    // The language is chosen for this key alone, so a text that lacks the player's language
    // doesn't change the others.
    std::string text = words.Say(key, words.LanguageOf({key}, language));
    const std::string token = "$GAME_NAME$";
    // Only the first token in a text is replaced.
    if (const std::size_t place = text.find(token); place != text.npos)
        text.replace(place, token.size(), RuntimeEnvironment::productName);
    return text;
}

void CustomerServiceManager::SendEmail(ECustomerServiceMessageType type,
                                       const std::vector<std::string>& exParameters) const {
    const auto& services = scene.services;
    const bool isAccount = type == ECustomerServiceMessageType::Account;
    const bool isRefund = type == ECustomerServiceMessageType::Refund;
    const std::string kind = isAccount ? "MAIL_ACCOUNT" : isRefund ? "MAIL_REFUND" : "MAIL_GENERAL";
    const std::string line = "\n\n\n\n" + std::string(38, '=');
    const Device device = Device::This();

    std::string body = Say(kind + "_BODY");
    if (isRefund) body += line + '\n' + Say("RECEIPT_ANDROID");
    body += line + "\nDevice : " + device.id + "\nDevice OS : " + device.system + "\nDevice Model : " + device.model +
            "\nApp Version : " + services.Get<RuntimeEnvironment>().version +
            "\nGame Name : " + RuntimeEnvironment::productName + "\nABKV : " + services.Get<ABStatus>().ABTestConfig;
    // Only account mails carry exParameters, and they leave out the guest id; the others have it
    // if it isn't empty.
    if (isAccount)
        for (const std::string& more : exParameters) body += '\n' + more;
    else if (const std::string& guest = services.Get<User>().Data().fb_id; !guest.empty())
        body += "\nGuest ID : " + guest;

    // Subject and body are escaped, since a space, a line break or an & in them would break up the
    // address.
    services.Get<IDesktop>().Open("mailto:" + services.Get<OutsideSettings>().addresses.support +
                                  "?subject=" + EscapeForUrl(Say(kind + "_SUBJECT")) + "&body=" + EscapeForUrl(body));
}

bool CustomerServiceManager::TryOpenAppleRefundHelpPopup() const {
    auto* view = scene.services.Get<ResourceService>().Get<AppleRefundHelpPopupView>(
        "AppleRefundHelpPopup/AppleRefundHelpPopupView");
    if (view)
        view->Show();
    else
        scene.log("[CustomerServiceManager.OpenAppleRefundHelpPopup] 팝업 로드에 실패했습니다.");
    // True means that the view was found, even when its Show did nothing because it was already
    // open.
    return view;
}
