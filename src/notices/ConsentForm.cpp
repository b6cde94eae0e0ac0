/*
 * Puts a consent form on the screen, suspends the caller's task until an answer arrives, then
 * destroys the form and returns the answer.
 */
#include "notices/ConsentForm.h"

#include "engine/Device.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"

static const Registered<ConsentForm> registeredConsentForm;

void ConsentForm::Authored(Fields& field) {
    field("TXT_Title", texts["CONSENT_TITLE"], Required);
    field("TXT_Message", texts["CONSENT_MESSAGE"], Required);
    field("TXT_Yes", texts["CONSENT_YES"], Required);
    field("TXT_No", texts["CONSENT_NO"], Required);
    field("BTN_Yes", yes, Required);
    field("BTN_No", no, Required);
}

Task<bool> ConsentForm::Ask(Scene& scene) {
    SceneObject& form = scene.services.Get<ScreenTemplates>().Create("ConsentForm", scene.services.Get<Ui>().Root());
    // Shared by the form's callback and the waiting test. It is empty until the answer, so that a
    // no differs from no answer yet.
    const auto answer = std::make_shared<std::optional<bool>>();
    form.Need<ConsentForm>().Show(Device::This().language, [answer](bool isYes) { *answer = isYes; });
    co_await Until([answer] { return answer->has_value(); });
    form.Destroy();
    co_return **answer;
}
