/*
 * Runs a training dummy through wear, breaking and repair, and draws the bar over it. Blows come
 * in through TakeDamage; at 0 hp Break changes the look and announces that it needs repair.
 * Repairers sign on with TrySetup, and Mend, called from Tick, adds up their work until the dummy
 * is whole and EndRepair sends them off. Whether it is broken is read from hp alone, so hp has to
 * be set before the look is refreshed. Customers hold it one at a time, from Accept or
 * RestoreTraining until TrainingComplete.
 */
#include "shop/TrainingDummy.h"

#include <algorithm>

#include "contract/FloatingTextItemParams.h"
#include "contract/IPlayerActor.h"
#include "contract/IRepairer.h"
#include "contract/InGameOrder.h"
#include "contract/TownEvents.h"
#include "data/ConstantValue.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/PlaceType.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Rounding.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Collider.h"
#include "kit/MaterialEmissionHandler.h"
#include "services/EffectService.h"
#include "services/NeedSettings.h"
#include "services/ResourceService.h"
#include "services/SoundService.h"
#include "shop/CustomerEntity.h"

static const Registered<TrainingDummyConfig> registeredTrainingDummyConfig;
static const Registered<TrainingDummy> registeredTrainingDummy;
static const Registered<TrainingDummyHpView> registeredTrainingDummyHpView;
static const Registered<TrainingDummyProgressView> registeredTrainingDummyProgressView;

void TrainingDummyConfig::Authored(Fields& field) {
    field("trainingOffset", trainingOffset);
    field("punchRotation", punchRotation);
    field("punchDuration", punchDuration, AMoment);
    field("punchVibrato", punchVibrato);
    field("repairHitEffect", repairHitEffect);
    field("repairDoneEffect", repairDoneEffect);
    field("breakVisualEffect", breakVisualEffect);
    field("repairDoneSound", repairDoneSound);
    // ShowSegments divides by this, so 0 must not get through.
    field("hpPerSegment", hpPerSegment, MoreThan(0));
    field("backFillSpeed", backFillSpeed, MoreThan(0));
    field("hpFillFlashPeakAlpha", hpFillFlashPeakAlpha);
    field("hpFillFlashDuration", hpFillFlashDuration, AMoment);
    field("hpViewFade", hpViewFade);
    field("progressViewFade", progressViewFade);
}

// ---- the bar over it

void TrainingDummyHpView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("backFill", backFill, Required);
    field("frontFill", frontFill, Required);
    field("fillFlash", fillFlash, Required);
    field("segmentTemplate", segmentTemplate, Required);
}

void TrainingDummyHpView::Use(const TrainingDummyConfig& newConfig) {
    config = &newConfig;
    SetFade(config->hpViewFade);
}

// The front part jumps to the target while the back part closes a share of the gap: at speed 1 and
// 0.02 s a frame, 2 percent of it. The clamp keeps a long frame from overshooting.
void TrainingDummyHpView::OnFrame(float seconds) {
    frontFill->share = target;
    if (config) backFill->share += (target - backFill->share) * std::clamp(config->backFillSpeed * seconds, 0.0f, 1.0f);
}

// A bar of so many parts needs one divider fewer: 4 parts have them at 0.25, 0.5 and 0.75.
// Dividers that are not needed are switched off and kept for a later, longer bar.
void TrainingDummyHpView::SetSegmentCount(int count) {
    const Widget& pattern = *segmentTemplate;
    while (std::ssize(segments) < count - 1) {
        SceneObject& segment = pattern.Object().Parent()->AddChild("Segment");
        segment.Add<Widget>().size = pattern.size;
        segment.Add<Image>().frame = pattern.Object().Need<Image>().frame;
        segments.push_back(&segment);
    }
    for (int i = 0; i < std::ssize(segments); ++i) {
        segments[i]->SetActive(i < count - 1);
        segments[i]->Need<Widget>().at = {static_cast<float>(i + 1) / static_cast<float>(count), 0.5f};
    }
}

void TrainingDummyHpView::Flash() {
    flash.Stop();
    flash = Run(Flare());
}

Task<> TrainingDummyHpView::Flare() {
    Widget& flare = fillFlash->Object().Need<Widget>();
    flare.Object().SetActive(true);
    // Bound to the scope, so the flare is put out when the coroutine is left and not only after a
    // full run.
    const AtExit end([&flare] { flare.Object().SetActive(false); });
    co_await Animate(config->hpFillFlashDuration, Linear, Clock::Game, [&](float share) {
        // The flare grows fast and fades late: at half time it covers three quarters of the filled
        // part, at three quarters of the peak opacity.
        fillFlash->share = target * OutQuad(share);
        flare.opacity = config->hpFillFlashPeakAlpha * (1 - share * share);
    });
}

// ---- the dummy

void TrainingDummy::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("visual", visual, Required);
    field("brokenEffect", brokenEffect, Required);
    field("upgradeFx", upgradeFx, Required);
}

void TrainingDummy::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    FurnitureBase::Initialize(inGameOrder, place);
    config = &NeedSettings<TrainingDummyConfig>(Service<ResourceService>(), "Data/TrainingDummyConfig.asset");
    hpView = &Object().Need<TrainingDummyHpView>();
    progressView = &Object().Need<TrainingDummyProgressView>();
    upgradeView = &Object().Need<UpgradeView>();
    upgradeView->AddUpgradeButtonListener([this] { Order().OpenFacilityUpgradeUI(Place()); });
    hpView->Use(*config);
    progressView->SetFade(config->progressViewFade);
    hpView->FadeOut(true);
    progressView->FadeOut(true);
    progressView->SetRatio(0);
    upgradeView->FadeOut(true);
    isVisibleHp = isVisibleUpgradeView = hasArrived = false;
    hpViewTimer = 0;
}

void TrainingDummy::CleanUp() {
    // The repairers are told that it is over; the customer is merely forgotten.
    for (IRepairer* repairer : std::exchange(repairers, {})) repairer->RepairFinished(*this);
    TrainingComplete();
    FurnitureBase::CleanUp();
}

int TrainingDummy::FocusMaxHp() const {
    return Order().GetFacilityUpgradeValue(Place(), FacilityUpgradeType::TrainingDummyHealth);
}

// The 1 keeps a maximum of 0 from dividing by zero.
void TrainingDummy::ShowHp() { hpView->Set(static_cast<float>(hp) / static_cast<float>(std::max(1, FocusMaxHp()))); }

void TrainingDummy::ShowSegments() {
    // Rounds to the nearest whole segment: at 100 hp each, 240 hp give 2 and 250 give 3. There is
    // at least one.
    hpView->SetSegmentCount(std::max(1, (FocusMaxHp() + config->hpPerSegment / 2) / config->hpPerSegment));
}

// Shows one of four parts, chosen by upgrade look and by whether it is broken. Call it after hp
// has changed, or the old look stays.
void TrainingDummy::ShowLook() {
    const std::string shown = Order().GetFacilityVisualState(Place()) == 1 ? "visual1" : "visual0";
    LookOptions options;
    for (const char* part : {"visual0", "visual0Broken", "visual1", "visual1Broken"})
        if (part != shown + (IsBroken() ? "Broken" : "")) options.hidden.insert(part);
    visual->Show(visual->Model(), options);
    brokenEffect->SetActive(IsBroken());
}

void TrainingDummy::ApplyState(int newState) {
    state = newState;
    if (state == 0) {
        isVisibleUpgradeView = hasArrived = false;
        upgradeView->FadeOut(true);
        SetFurnitureActive(false);
    } else if (state == 1 || state == 2) {
        SetFurnitureActive(true);
        ShowSegments();
        // Both built states start with full hp, even if it was broken before, and so any repair
        // under way ends below.
        hp = FocusMaxHp();
        hpView->Set(1);
        ShowLook();
        EndRepair();
    }
}

void TrainingDummy::ApplyUpgradeState() {
    if (state == 0) return;
    const bool wasBroken = IsBroken();  // an upgrade mends nothing
    // The new maximum changes the divisions of the bar even on a broken dummy; only a whole one is
    // filled up to it.
    ShowSegments();
    if (!wasBroken) Refill();
    ShowLook();
}

void TrainingDummy::PlayUpgradeFx() {
    // Switched off first, so that switching it on is a change even if the last effect is still
    // active.
    upgradeFx->SetActive(false);
    upgradeFx->SetActive(true);
}

void TrainingDummy::Refill() {
    hp = FocusMaxHp();
    hpView->Set(1);
    hpView->Flash();
}

void TrainingDummy::SetHpByRatio(float ratio) {
    // A small ratio can round down to a broken dummy: 0.004 of 100 hp is 0. Unlike a blow, this
    // plays no effect and sends no event.
    hp = RoundHalfEven(std::clamp(ratio, 0.0f, 1.0f) * static_cast<float>(FocusMaxHp()));
    ShowHp();
    ShowLook();
    if (!IsBroken()) EndRepair();
}

// ---- who trains

bool TrainingDummy::Accept(CustomerEntity& customer) {
    if (!RestoreTraining(customer)) return false;
    // The dummy is claimed first, so a customer who is refused is never sent to train.
    customer.Train(*this);
    return true;
}

bool TrainingDummy::RestoreTraining(CustomerEntity& customer) {
    if (!CanTrain()) return false;
    // Occupation has a flag of its own, which only TrainingComplete clears. Without that call the
    // dummy takes nobody else.
    isOccupied = true;
    trainingCustomer = customer;
    return true;
}

void TrainingDummy::TrainingComplete() {
    isOccupied = false;
    trainingCustomer = {};
}

Vector3 TrainingDummy::GetTrainingPoint() const { return Object().World().Point(config->trainingOffset); }

void TrainingDummy::TakeDamage(int damage) {
    if (IsBroken() || damage <= 0) return;
    Order().ShowDamageText(Object().WorldPosition(), {.message = std::to_string(damage), .duration = 0.5f});
    // Stops at 0: a blow of 45 on 30 hp leaves 0, though the text above shows the full 45.
    hp = damage < hp ? hp - damage : 0;
    // The last blow has effects of its own, so it skips the wobble, the blink and the bar.
    if (IsBroken()) return Break();
    wobble.Stop();
    wobble = Run(Wobble());
    blink.Stop();
    blink = Run(Blink());
    ShowHp();
    // The timer still holds the time left from the blow before. Set any earlier, it would look as
    // if the bar were already showing.
    if (hpViewTimer <= 0 && !isVisibleHp) hpView->FadeIn(false);
    hpViewTimer = ConstantValue::TRAINING_DUMMY_HP_VIEW_DURATION;
}

Task<> TrainingDummy::Wobble() {
    SceneObject& body = visual->Object();
    // Keeps the turn about y and drops any tilt, so that a blow during a swing does not take the
    // slant for the rest position.
    const Vector3 rest = {0, body.Rotation().y, 0};
    const AtExit standStill([&body, rest] { body.SetRotation(rest); });
    // Half the vibrato per second: 8 over 1.25 s makes 5 full swings. They die out with the square
    // of the time left, so at half time a quarter of the punch rotation remains.
    const float swings = static_cast<float>(config->punchVibrato) * config->punchDuration / 2;
    co_await Animate(config->punchDuration, Linear, Clock::Game, [&](float share) {
        const float out = std::sin(share * swings * 2 * std::numbers::pi_v<float>) * (1 - share) * (1 - share);
        body.SetRotation(rest + config->punchRotation * out);
    });
}

Task<> TrainingDummy::SpringUp() {
    SceneObject& body = visual->Object();
    const AtExit standStill([&body] { body.SetScale({1, 1, 1}); });
    // Starts squashed, shoots up a little too tall and thin, then settles at its true size.
    body.SetScale({1.2f, 0.7f, 1.2f});
    co_await ScaleTo(body, {0.92f, 1.12f, 0.92f}, 0.16f, OutQuad);
    co_await ScaleTo(body, {1, 1, 1}, 0.2f);
}

Task<> TrainingDummy::Blink() {
    const MaterialEmissionHandler emission(*visual);
    emission.SetColor({1, 1, 1});
    co_await Seconds(0.1f);
}

void TrainingDummy::Break() {
    wobble.Stop();
    blink.Stop();
    ShowLook();
    Service<EffectService>().PlayEffect(config->breakVisualEffect.ToParam(Object().WorldPosition()));
    hpView->FadeOut(true);
    upgradeView->FadeOut(true);
    // Without this UpdateViews would take the bar and the button, hidden just now, for still
    // showing.
    isVisibleHp = isVisibleUpgradeView = hasArrived = false;
    repairAlertTimer = repairProgress = hpViewTimer = 0;
    // Sent last, so that listeners find the dummy broken, with the repair at zero.
    Order().SendInGameEvent(TrainingDummyEvent(TrainingDummyEventType::RepairRequired));
}

// ---- who mends it

bool TrainingDummy::CanRepair(const IRepairer& repairer) const {
    return IsBroken() && !std::ranges::count(repairers, &repairer);
}

bool TrainingDummy::TrySetup(IRepairer& repairer) {
    // Signing on twice is no error, but he must not be listed twice, or Mend would count his work
    // double.
    if (std::ranges::count(repairers, &repairer)) return true;
    repairers.push_back(&repairer);
    // Only the first repairer opens the progress bar and announces the start; the others just join
    // in.
    if (repairers.size() > 1) return true;
    repairAlertTimer = 0;
    progressView->FadeIn(false);
    Order().SendInGameEvent(TrainingDummyEvent(TrainingDummyEventType::RepairStarted));
    return true;
}

void TrainingDummy::Unlink(IRepairer& repairer) {
    // The progress made so far is kept, so the next repairer goes on from there. The bar goes only
    // when the last one leaves.
    if (std::erase(repairers, &repairer) && repairers.empty() && IsBroken()) progressView->FadeOut(false);
}

void TrainingDummy::PlayRepairHitFx() {
    if (IsBroken()) Service<EffectService>().PlayEffect(config->repairHitEffect.ToParam(Object().WorldPosition()));
}

void TrainingDummy::Mend(float deltaTime) {
    if (!IsBroken() || repairers.empty() || deltaTime <= 0) return;
    // Their speeds add up: one who needs 4 s and one who needs 2 s do three quarters in a second
    // and finish in about 1.33 s.
    for (const IRepairer* repairer : repairers) repairProgress += deltaTime / repairer->RepairTime();
    progressView->SetRatio(std::min(repairProgress, 1.0f));
    if (repairProgress < 1) return;

    // The hp comes back before EndRepair, so the repairers hear that they are done when the dummy
    // is already whole.
    Refill();
    ShowLook();
    // Shares its slot with the wobble, so the next blow stops it and the two do not run side by
    // side.
    wobble = Run(SpringUp());
    Service<EffectService>().PlayEffect(config->repairDoneEffect.ToParam(Object().WorldPosition()));
    Service<SoundService>().PlaySoundEffect(config->repairDoneSound.ToParam(&Object()));
    EndRepair();
    Order().SendInGameEvent(TrainingDummyEvent(TrainingDummyEventType::RepairCompleted));
}

// Nobody goes on hammering at what is whole.
void TrainingDummy::EndRepair() {
    repairProgress = repairAlertTimer = 0;
    progressView->FadeOut(false);
    // The list is emptied before anyone is told, so a repairer who calls Unlink in answer does not
    // disturb the loop.
    for (IRepairer* repairer : std::exchange(repairers, {})) repairer->RepairFinished(*this);
}

bool TrainingDummy::IsRepairAlertRequired() const {
    return IsBroken() && !HasRepairer() && repairAlertTimer >= Order().GetTrainingDummyRepairAlertDelay();
}

// Its field is there only while it is broken. The miner is called once when he gets into it, which is also when it
// breaks beside him; others are called whenever they stand there.
void TrainingDummy::OnTouchEnter(Collider& other) {
    if (other.Object().Find<IPlayerActor>()) hasCalledMiner = false;
    OnTouchStay(other);
}

void TrainingDummy::OnTouchStay(Collider& other) {
    // While it is whole, staying counts as leaving. That clears the miner's mark, so if it breaks
    // beside him the next touch calls him, and after a repair it takes his bubble away.
    if (!IsBroken()) return OnTouchExit(other);
    if (other.Object().Find<IPlayerActor>() && std::exchange(hasCalledMiner, true)) return;
    if (auto* repairer = other.Object().Find<IRepairer>()) repairer->Interaction(*this);
}

void TrainingDummy::OnTouchExit(Collider& other) {
    auto* player = other.Object().Find<IPlayerActor>();
    if (player && std::exchange(hasCalledMiner, false)) player->SetBlockBubble(false);
}

// ---- each frame

void TrainingDummy::Tick(float deltaTime) {
    UpdateViews(deltaTime);
    // Only time without a repairer counts, and it starts from 0 again when the last one leaves.
    repairAlertTimer = !IsBroken() || HasRepairer() ? 0 : repairAlertTimer + deltaTime;
    Mend(deltaTime);
}

void TrainingDummy::UpdateViews(float deltaTime) {
    const bool isNear = IsMinerWithin(Order().GetFacilityUpgradeViewThreshold()) && !IsBroken() && !HasRepairer();
    const bool arrived = isNear && state != 0;
    // Only the step from away to near sends the event, and only for the first dummy.
    if (std::exchange(hasArrived, arrived) != arrived && arrived && Place() == PlaceType::TrainingDummy_01)
        Order().SendInGameEvent(FacilityEvent(FacilityEventType::ArriveOnTrainingDummy));

    // Taken before the timer runs on, so that the bar fades just when this changes. A blow has
    // already faded it in and set the timer, so it is not faded in again here.
    const bool wasShown = isVisibleHp || hpViewTimer > 0;
    isVisibleHp = isNear;
    hpViewTimer = std::max(0.0f, hpViewTimer - deltaTime);
    const bool isShown = !IsBroken() && (isVisibleHp || hpViewTimer > 0);
    if (isShown && !wasShown) hpView->FadeIn(false);
    if (!isShown && wasShown) hpView->FadeOut(false);

    const bool showsButton = arrived && isFacilityUpgradeViewActive &&
                             Order().IsFacilityUpgradeUnlocked(ContentsUnlockType::TrainingDummyUpgrade) &&
                             upgradeView->HasUpgradeLeft(Place());
    // Stops here while nothing has changed, or the fade would start again in every frame.
    if (std::exchange(isVisibleUpgradeView, showsButton) == showsButton) return;
    if (showsButton) {
        upgradeView->FadeIn(false);
    } else {
        upgradeView->FadeOut(false);
    }
}
