/*
 * Fills the unlock popup from its model, plays a sound and keeps a glow turning behind the icon.
 * Both the close button and the dimmed background ask the UIService to close this popup by its
 * Type(), which a derived presenter supplies. The model is held while the popup is open, and Close
 * uses it to tell whether there is anything to confirm.
 */
#include "screens/UnlockPopupPresenter.h"

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "engine/Fields.h"
#include "engine/Loop.h"
#include "services/ResourceService.h"
#include "services/SoundService.h"
#include "services/UIService.h"

void UnlockPopupView::Authored(Fields& field) {
    field("TextTitle", TextTitle, Required);
    field("TextDesc", TextDesc, Required);
    field("ImgIcon", ImgIcon, Required);
    field("ImgGlow", ImgGlow, Required);
    field("BtnClose", BtnClose, Required);
    field("BtnDimmed", BtnDimmed, Required);
}

void UnlockPopupPresenter::Authored(Fields& field) { field("imgGlowRotateDuration", imgGlowRotateDuration, ARound); }

void UnlockPopupPresenter::OnCreate() {
    const auto& view = Object().Need<UnlockPopupView>();
    for (const auto& button : {view.BtnClose, view.BtnDimmed})
        presses.push_back(button->clicked.Subscribe([this] { Service<UIService>().Close(Type()); }));
}

void UnlockPopupPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<UnlockPopupModel>(std::move(newModel));
    if (!model) return;
    const auto& view = Object().Need<UnlockPopupView>();
    view.TextTitle->ShowKey(model->titleKey);
    view.TextDesc->ShowKey(model->descKey);
    view.ImgIcon->icon = ResourceService::GetSprite(model->iconKey);
    Object().SetActive(true);
    Service<SoundService>().PlaySoundEffect({.Key = "Contents_Unlock", .Volume = 0.5f});
    glow.Stop();
    // The angle runs from 0 to -360 in one round, so a share of 0.25 gives -90. A round ends at
    // the angle where the next begins, which keeps the turning free of jumps. It runs on real
    // time.
    glow = Run(Loop({.seconds = imgGlowRotateDuration, .clock = Clock::Real},
                    [&picture = *view.ImgGlow](float share) { picture.angle = -360 * share; }));
}

// The event comes last: whoever hears it may open the popup again.
void UnlockPopupPresenter::Close() {
    // Taking the model out first makes a second Close in a row return early, so it sends no second
    // ConfirmPopup.
    const auto closed = std::exchange(model, nullptr);
    if (!closed) return;
    Object().SetActive(false);
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::ConfirmPopup));
}
