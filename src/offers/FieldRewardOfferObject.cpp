/*
 * Shows one gift: its model, ring, reward text and remaining time, and the animations in which it
 * grows and shrinks. Objects are reused, so Initialize must set one up before anything else is
 * called, and Clear must undo that before it goes back to the pool. Showing and hiding share a
 * single motion, and starting either stops the other. Contact with the miner is passed on to the
 * controller, which decides.
 */
#include "offers/FieldRewardOfferObject.h"

#include "data/ResourceKey.h"
#include "data/tables/FieldRewardOfferData.h"
#include "engine/Animate.h"
#include "engine/SceneObject.h"
#include "offers/FieldRewardOfferController.h"
#include "offers/FieldRewardOfferObjectConfig.h"
#include "offers/FieldRewardOfferView.h"
#include "services/NeedSettings.h"

static const Registered<FieldRewardOfferObject> registeredFieldRewardOfferObject;

void FieldRewardOfferObject::Authored(Fields& field) {
    field("visualRoot", visualRoot, Required);
    field("modelRoot", modelRoot, Required);
    field("greenEffectArea", greenEffectArea, Required);
    field("blueEffectArea", blueEffectArea, Required);
}

FieldRewardOfferView& FieldRewardOfferObject::View() const { return Object().Need<FieldRewardOfferView>(); }

const FieldRewardOfferObjectConfig& FieldRewardOfferObject::Config() const {
    return NeedSettings<FieldRewardOfferObjectConfig>(Service<ResourceService>(),
                                                      ResourceKey::DATA_FIELDREWARDOFFEROBJECTCONFIG);
}

void FieldRewardOfferObject::Initialize(FieldRewardOfferController& newController, const FieldRewardOfferData& newData,
                                        const FieldRewardOfferTexts& texts, bool isInMine) {
    // Controller, data and size are set first, since the calls further down read them.
    controller = &newController;
    data = &newData;
    size = isInMine ? Config().mineModelScale : 1;
    model =
        Service<ResourceService>().Get("FieldRewardOffer/Models/" + data->ModelKey + ".prefab", *modelRoot, Vector3{});
    // The model may fail to load; the gift then appears without it.
    if (model) model->SetRotation({0, isInMine ? Config().mineModelRotationY : 0, 0});

    amount = BufferedValue<int>();  // whatever the last one has shown
    const bool isBuff = texts.IsBuff(data->ReceiveID);
    greenEffectArea->SetActive(isBuff);
    blueEffectArea->SetActive(!isBuff);
    SetRemainTime(data->DisplayTime);
    PlayShow();
}

void FieldRewardOfferObject::ShowReward(const FieldRewardOfferTexts& texts, int newAmount) {
    // The text is redrawn only when the amount differs from the one last confirmed, so the
    // controller may call this often.
    if (!(amount = newAmount).IsChanged()) return;
    const FieldRewardOfferRewardValue value = texts.GetRewardValue(data->ReceiveID, amount.Confirm());
    const float textScale = value.type == FieldRewardOfferRewardValueType::Unlimited ? 1.3f : 1;
    View().ShowValue(value.text, Config().GetRewardValueColor(value.type), textScale);
}

void FieldRewardOfferObject::SetRemainTime(float seconds) { View().ShowTime(seconds, data->DisplayTime); }

void FieldRewardOfferObject::Reposition(Vector3 position) {
    Object().SetWorldPosition(position);
    PlayShow();
}

void FieldRewardOfferObject::PlayShow() {
    motion.Stop();
    // Set before the animation starts, so that the gift isn't seen at its old size for a moment.
    SetVisualScale(0);
    motion = Run(Show());
}

void FieldRewardOfferObject::PlayHide(std::function<void()> onComplete) {
    // A gift that is still growing stops first; otherwise two animations would set the scale by
    // turns.
    motion.Stop();
    motion = Run(Hide(std::move(onComplete)));
}

Task<> FieldRewardOfferObject::Show() {
    return Animate(Config().showDuration, Config().showEase, Clock::Game,
                   [this](float share) { SetVisualScale(share); });
}

Task<> FieldRewardOfferObject::Hide(std::function<void()> onComplete) {
    co_await Animate(Config().hideDuration, Config().hideEase, Clock::Game,
                     [this](float share) { SetVisualScale(1 - share); });
    // Must stay the last step: the controller's callback clears this object and returns it to the
    // pool.
    onComplete();
}

void FieldRewardOfferObject::SetVisualScale(float scale) {
    // The animation's share is multiplied by the model's size: at size 0.5 and halfway through,
    // the scale is 0.25.
    visualRoot->SetScale(Vector3{1, 1, 1} * (size * scale));
    View().SetScale(size * scale);
}

void FieldRewardOfferObject::Clear() {
    // Comes before the rest, so no animation goes on working on an object that is back in the
    // pool, and a hiding cut short doesn't report its end.
    motion.Stop();
    Service<ResourceService>().Release(std::exchange(model, nullptr));
    controller = nullptr;
    data = nullptr;
}

// Between Clear and the next Initialize there is no controller, and the answer is false.
bool FieldRewardOfferObject::Interact() { return controller && controller->Interact(*this); }
