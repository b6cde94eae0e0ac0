/*
 * Plays flights of currency icons between two widgets, then shows the collected amount near the
 * destination. `Open` starts one independent coroutine per usable entry of the model, and these
 * share the icon effector and the pool of amount texts that `OnCreate` sets up. `OnCreate`
 * therefore has to run before the first `Open`.
 */
#include "screens/CurrencyCollectUIPresenter.h"

#include "engine/ui/Ui.h"
#include "services/HapticService.h"
#include "services/ResourceService.h"
#include "services/SoundService.h"
#include "uikit/CurrencyCounter.h"
#include "uikit/PrintText.h"

static const Registered<CurrencyCollectUIPresenter> registeredCurrencyCollectUIPresenter;

void CurrencyCollectUIPresenter::Authored(Fields& field) { field("Container", container, Required); }

void CurrencyCollectUIPresenter::OnCreate() {
    amounts.Make(*container, 1, "collected-amount");
    icons = container->Add<CurrencyEffector>();
    icons->makeIcon = [this](const std::string& key) {
        return Service<ResourceService>().Get<SceneObject>(key, *container);
    };
}

void CurrencyCollectUIPresenter::Open(std::shared_ptr<UIModelBase> model) {
    Object().SetActive(true);
    // An entry that lacks either anchor is skipped whole, including its sounds and its amount.
    for (const CurrencyCollectInfo& info : dynamic_cast<const CurrencyCollectUIModel&>(*model).infos)
        if (info.sourceAnchor && info.destinationAnchor) Run(Play(info));
}

// `info` is taken by value because the coroutine goes on after `Open` has returned, when the model
// may be gone.
Task<> CurrencyCollectUIPresenter::Play(CurrencyCollectInfo info) {
    static const CurrencyCollectPreset usual;
    const auto* table =
        Service<ResourceService>().Load<CurrencyCollectInfoTable>("Data/CurrencyCollectInfoTable.asset");
    // Without a table, or without an entry for this icon, the flight uses the default style in
    // `usual`.
    const CurrencyCollectPreset* known = table ? table->TryGet(info.iconKey) : nullptr;
    const CurrencyCollectPreset& preset = known ? *known : usual;
    // The effector gets both ends relative to the middle of the canvas: with the middle at (500,
    // 900), a target at (800, 1700) becomes (300, 800). They are measured once, so a widget that
    // moves later is not followed.
    const Vector2 middle = Service<Ui>().Canvas().Center();
    const Vector2 to = info.destinationAnchor->Place().Center();
    const Ref<CurrencyCounter> counter = CurrencyCounter::Of(*info.destinationAnchor);
    if (info.playSound) PlaySound(preset.spawnSoundEffect);
    co_await icons->Play(preset, {.icon = info.iconKey,
                                  .from = info.sourceAnchor->Place().Center() - middle,
                                  .to = to - middle,
                                  .pace = info.durationScale > 0 ? info.durationScale : 1,
                                  .arrived = [&](int number) {
                                      // Icons are numbered from 0, so the absorb sound is heard
                                      // once per flight. The counter may be null, in which case
                                      // there is no haptic pulse either.
                                      if (number == 0 && info.playSound) PlaySound(preset.absorbSoundEffect);
                                      if (counter && counter->OnAbsorbParticle())
                                          Service<HapticService>().PlayHaptic(HapticParam::Light());
                                  }});
    constexpr Vector2 below{0, -90};  // it rises towards the counter, which is close to the upper edge
    if (info.amount > 0)
        amounts.Show(to + below, PrintText(info.amount, NeedComma | NeedSign), 1, {255, 255, 255, 255});
}

void CurrencyCollectUIPresenter::PlaySound(const SoundEffectData& sound) {
    if (!sound.key.empty()) Service<SoundService>().PlaySoundEffect(sound.ToParam());
}
