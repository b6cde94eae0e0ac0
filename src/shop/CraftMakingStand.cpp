/*
 * Forges weapons from ore with a state machine: Idle until there are a smith and ore, Ready for a
 * short delay, then Making, and back. The ore goes from the material stand into consumeOre, and
 * the finished product to the output stand. If the smith leaves, consumeOre, isPrepared,
 * isHotMetal and the timer of Making stay, so the next one goes on where he stopped. Tick drives
 * the machine first and then both stands, and ShowParts turns the present state into what one
 * sees.
 */
#include "shop/CraftMakingStand.h"

#include <algorithm>
#include <limits>

#include "contract/IPlayerActor.h"
#include "contract/IProductMaker.h"
#include "contract/InGameOrder.h"
#include "contract/TownEvents.h"
#include "data/ConstantValue.h"
#include "data/names/WeaponPlaces.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/MathUtil.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Collider.h"
#include "goods/ObjectProperties.h"
#include "services/EffectService.h"
#include "services/Instantiate.h"
#include "services/SoundService.h"

static const Registered<CraftMakingStand> registeredCraftMakingStand;
static const Registered<CraftProgressView> registeredCraftProgressView;

void CraftMakingStand::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("makingZone", makingZone, Required);
    field("materialStand", materialStand, Required);
    field("outputStand", outputStand, Required);
    field("visual", visual, Required);
    field("standRoot", standRoot, Required);
    field("smoke", smoke, Required);
    landing.Authored(field);
    field("spin", spin);
}

void CraftMakingStand::OnCreate() {
    staying = makingZone->TriggerStay.Subscribe([this](Collider& other) { OnStay(other); });
    leaving = makingZone->TriggerExit.Subscribe([this](Collider& other) { OnExit(other); });
}

void CraftMakingStand::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    FurnitureBase::Initialize(inGameOrder, place);
    // The place decides the weapon, and both stands are given the same type.
    productType = WeaponAt(place);
    model = "CraftMakingStand" + ToText(productType);
    materialStand->Initialize(inGameOrder, place);
    outputStand->Initialize(inGameOrder, place);
    materialStand->SetProduceType(productType);
    outputStand->SetProduceType(productType);
    progressView = &Object().Need<CraftProgressView>();
    progressView->FadeOut(true);
    progressView->SetRatio(0);
    machine.ChangeState(&idle);
}

void CraftMakingStand::Tick(float deltaTime) {
    machine.Tick(deltaTime);
    materialStand->Tick(deltaTime);
    outputStand->Tick(deltaTime);
}

void CraftMakingStand::CleanUp() {
    machine.CleanUp();
    maker = nullptr;
    oreMotion.Stop();
    if (consumeOre) {
        // HeatOre may have hidden it, and it must not be released that way.
        consumeOre->SetVisible(true);
        consumeOre->Release();
    }
    consumeOre = {};
    isPrepared = isHotMetal = hasMarkedProductBlock = false;
    // The timer outlives the state, so without this the next ore would start partly done.
    making.timer = 0;
    materialStand->CleanUp();
    outputStand->CleanUp();
    FurnitureBase::CleanUp();
}

void CraftMakingStand::ApplyState(int state) {
    materialStand->ApplyState(state);
    outputStand->ApplyState(state);
    // Both stands are told of every state, but the forge itself reacts only to 0 and 1.
    if (state == 0 || state == 1) SetFurnitureActive(state == 1);
}

// ---- who works here

// Not while it still drops into its place, or he would hang in the air beside it.
void CraftMakingStand::OnStay(Collider& other) {
    if (InSequence()) return;
    if (auto* one = other.Object().Find<IProductMaker>()) one->Interaction_Smith(*this);
}

void CraftMakingStand::OnExit(Collider& other) {
    auto* player = other.Object().Find<IPlayerActor>();
    if (!player) return;
    hasMarkedProductBlock = false;
    player->SetBlockBubble(false);
}

bool CraftMakingStand::TryMarkProductBlock() { return !std::exchange(hasMarkedProductBlock, true); }

bool CraftMakingStand::TrySetup(IProductMaker& newMaker) {
    if (maker) return false;
    maker = &newMaker;
    maker->SetPos(MakerPosition(), MakerRotation());
    // Does not ask for ore: if there is none, Ready goes back to Idle at its first update.
    if (machine.CurrentState() == &idle) machine.ChangeState(&ready);
    return true;
}

void CraftMakingStand::Unlink(IProductMaker& oldMaker) {
    if (maker != &oldMaker) return;
    // Leaving Making runs its Exit, which fades the progress out. The ore and the time spent on it
    // are kept.
    machine.ChangeState(&idle);
    maker = nullptr;
}

float CraftMakingStand::MakingTime() const {
    // There must be a maker. A rate of 0.25 leaves 0.75 of the time, so 8 s become 6 s.
    const float left = 1 - std::clamp(maker->CraftTimeRate(), 0.0f, 1.0f);
    // A rate of 1 would give 0, and Ratio divides by this; the smallest normal float keeps it
    // finite.
    return std::max(std::numeric_limits<float>::min(), left * Order().GetMakingTime(productType));
}

void CraftMakingStand::RefreshMakingTime() {
    if (!IsMaking()) return;
    // Keeps the share, not the seconds: 4 s done of 8 become 3 s when the whole now takes 6 s.
    const float done = making.Ratio();
    making.makingTime = MakingTime();
    making.timer = done * making.makingTime;
}

// ---- nobody is here, or there is nothing to work on

void CraftMakingStand::Idle::Enter() {
    stand.bellowsTime = 0;
    stand.ShowParts();
}

void CraftMakingStand::Idle::Update(float) {
    // Ready returns here on the opposite ore condition, so the two states don't flip back and
    // forth.
    if (stand.maker && (stand.materialStand->HasMaterial() || stand.HasOre())) stand.machine.ChangeState(&stand.ready);
}

// ---- he waits for ore, or for room on the table

void CraftMakingStand::Ready::Enter() {
    timer = 0;
    stand.ShowParts();
    // Showing it is optional: a maker without this interface works all the same, and a null maker
    // gives null here too.
    if (auto* shown = dynamic_cast<ICraftMakerPresentation*>(stand.maker)) shown->EnterCraftReadyAnimation();
}

void CraftMakingStand::Ready::Update(float deltaTime) {
    if (!stand.materialStand->HasMaterial() && !stand.HasOre()) return stand.machine.ChangeState(&stand.idle);
    stand.Breathe(deltaTime);
    timer += deltaTime;
    // The timer is not set back when TakeNextOre gives up, so after the delay it is tried in each
    // tick until there is room.
    if (timer >= ConstantValue::CRAFT_READY_DELAY) stand.TakeNextOre();
}

void CraftMakingStand::TakeNextOre() {
    // Asked before any ore is taken, so none leaves the stand for a table that is full.
    if (!maker || outputStand->IsFull()) return;
    // Ore left from interrupted work is used up first; only without it is a new piece taken.
    if (!consumeOre) {
        consumeOre = dynamic_cast<Ore*>(materialStand->Give(ObjectOnlyMaterial(), nullptr));
        if (!consumeOre) return;
        consumeOre->SetVisible(true);
        consumeOre->SetMisplaced(MisplacedOreState::Crafting, Place());
    }
    machine.ChangeState(&making);
    Order().SendInGameEvent(CraftStand(CraftStandEventType::MakingStart, productType));
}

// ---- he hammers

float CraftMakingStand::Making::Ratio() const { return std::clamp(timer / makingTime, 0.0f, 1.0f); }

void CraftMakingStand::Making::Enter() {
    // The timer is not set back here. It is 0 after a finished piece and otherwise holds the
    // seconds already worked, measured against the new smith's time: 3 s done are half of 6 s, but
    // a quarter of 12 s.
    makingTime = stand.MakingTime();
    // Whoever goes on with somebody's work does not do all of it again.
    const float done = Ratio();
    // If work resumes at 0.2, the first blow counts as done and only the second is still to come.
    hasDeformed1 = done >= 0.15f;
    hasDeformed2 = done >= 0.35f;
    stand.progressView->FadeIn(false);
    stand.PutOreOnAnvil();
    if (auto* shown = dynamic_cast<ICraftMakerPresentation*>(stand.maker)) shown->EnterCraftMakingAnimation();
}

void CraftMakingStand::Making::Update(float deltaTime) {
    timer += deltaTime;
    const float done = Ratio();
    stand.progressView->SetRatio(done);
    // The flag is exchanged only once the ratio is reached, so each blow falls once. A long tick
    // may pass several stages, and they are then run in order.
    if (done >= ConstantValue::CRAFT_DEFORM_STAGE1_RATIO && !std::exchange(hasDeformed1, true)) stand.DeformOre(0.8f);
    if (done >= ConstantValue::CRAFT_DEFORM_STAGE2_RATIO && !std::exchange(hasDeformed2, true)) stand.DeformOre(0.4f);
    // This flag belongs to the stand and not to the state, so metal that was hot stays hot when
    // the smith changes.
    if (done >= ConstantValue::CRAFT_HOT_METAL_RATIO && !stand.isHotMetal) stand.HeatOre();
    stand.Breathe(deltaTime);
    if (done < 1) return;
    // Set back before FinishProduct, because the next Making starts from this timer. If no product
    // can be made, the state stays and the whole time runs again.
    timer = 0;
    stand.FinishProduct();
}

void CraftMakingStand::Making::Exit() { stand.progressView->FadeOut(false); }

void CraftMakingStand::PutOreOnAnvil() {
    // Ore from interrupted work already lies there and must not land a second time.
    if (std::exchange(isPrepared, true)) return;
    oreMotion = Run(landing.Play(consumeOre->Object(), standRoot, {}, spin));
    ShowParts();
}

void CraftMakingStand::DeformOre(float height) {
    // Landing and squeezing share oreMotion, so the one before has to end first.
    oreMotion.Stop();
    oreMotion = Run(ScaleTo(consumeOre->Object(), {1, height, 1}, 0.1f, OutBack));
}

void CraftMakingStand::HeatOre() {
    oreMotion.Stop();
    // Undoes what DeformOre did, so that the ore has its full size again when it is released
    // later.
    consumeOre->Object().SetScale({1, 1, 1});
    consumeOre->SetVisible(false);
    isHotMetal = true;
    // The old strike is stopped first, since its end clears isStriking. The other way round it
    // could wipe out the flag of the new one.
    strike.Stop();
    strike = Run(Strike());
}

void CraftMakingStand::FinishProduct() {
    auto* product = Instantiate<Product>(Service<ResourceService>(), "Product/Product.prefab", *standRoot);
    if (!product) return;  // tried again when the time has passed once more
    // The product takes its type from the ore, so the ore may be given up only after this.
    product->Initialize(Order(), productType, consumeOre->Type());
    // The next ore is then put on the anvil anew, and ShowParts hides the hot metal.
    isPrepared = isHotMetal = false;
    strike.Stop();
    strike = Run(Strike());

    // The place on the table was free when he began; if it no longer is, the weapon is laid on top.
    if (!outputStand->TryTake(*product, nullptr)) outputStand->StoreOverflow(*product, true);
    // Emptied before the state changes, so Ready has to take a new piece.
    Ore& used = *std::exchange(consumeOre, {});
    used.SetVisible(true);
    used.Release();
    // The cast is needed because the two state types have no common type of their own.
    machine.ChangeState(maker ? static_cast<IState*>(&ready) : &idle);
    Service<EffectService>().PlayEffect(
        {.Key = "WeaponDone", .Position = standRoot->WorldPosition(), .Duration = 0.8f});
    Service<SoundService>().PlaySoundEffect({.Key = "Weapon_Done", .Volume = 1, .Origin = Object()});
    Order().SendInGameEvent(CraftStand(CraftStandEventType::MakingEnd, productType));
}

// ---- what one sees of the forge

// Made once: every blow of every smith shows another one.
static const LookOptions& LookOfForge(bool isHotMetal, bool isStriking, bool isBurning) {
    // At most eight looks for three flags. A std::map doesn't move its entries when it grows, so
    // the returned reference stays valid.
    static thread_local std::map<std::array<bool, 3>, LookOptions> looks;
    const auto [look, isNew] = looks.try_emplace({isHotMetal, isStriking, isBurning});
    if (isNew) {
        look->second.moving = {"bellows"};
        // Hot metal in a burning forge between two blows hides only the impact.
        if (!isHotMetal) look->second.hidden.insert("hotMetal");
        if (!isStriking) look->second.hidden.insert("impact");
        if (!isBurning) look->second.hidden.insert("embers");
    }
    return look->second;
}

void CraftMakingStand::ShowParts() {
    // Every state but Idle burns, with smoke and embers.
    const bool isBurning = machine.CurrentState() != &idle;
    smoke->SetActive(isBurning);
    visual->Show(model, LookOfForge(isHotMetal, isStriking, isBurning));
    // A step of zero poses the bellows for the look just shown without moving it on.
    Breathe(0);
}

Task<> CraftMakingStand::Strike() {
    isStriking = true;
    ShowParts();
    // Clears the flag also if the task is stopped during the wait, or later looks would go on
    // showing the impact.
    const AtExit end([this] { isStriking = false; });
    co_await Seconds(0.15f);
    isStriking = false;
    ShowParts();
}

void CraftMakingStand::Breathe(float deltaTime) {
    constexpr float deepest = 0.45f;  // how much lower the bellows gets
    bellowsTime += deltaTime;
    const auto pressed = static_cast<float>(MathUtil::PingPong(bellowsTime, 1));
    // Fully pressed, the height is 0.55 of the whole; half pressed, 0.775.
    visual->Current().PosePart("bellows", {.size = {1, 1 - deepest * pressed, 1}});
}
