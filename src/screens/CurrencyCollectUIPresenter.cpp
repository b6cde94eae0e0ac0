#include "screens/CurrencyCollectUIPresenter.h"

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Format.h"
#include "engine/Random.h"
#include "engine/ui/Ui.h"
#include "services/ResourceService.h"
#include "services/SoundService.h"

static const Registered<CurrencyCollectUIPresenter> registered;

void CurrencyCollectUIPresenter::Authored(Fields& field) { field("Container", container, Required); }

void CurrencyCollectUIPresenter::Open(std::shared_ptr<UIModelBase> model) {
    Object().SetActive(true);
    for (const CurrencyCollectInfo& info : dynamic_cast<const CurrencyCollectUIModel&>(*model).infos)
        if (info.sourceAnchor && info.destinationAnchor) Run(Play(info));
}

Task<> CurrencyCollectUIPresenter::Play(CurrencyCollectInfo info) {
    static const CurrencyCollectPreset usual;
    const auto* table =
        Service<ResourceService>().Load<CurrencyCollectInfoTable>("Data/CurrencyCollectInfoTable.asset");
    const CurrencyCollectPreset* known = table ? table->TryGet(info.iconKey) : nullptr;
    const CurrencyCollectPreset& preset = known ? *known : usual;
    const Vector2 middle = Service<Ui>().Canvas().Center();
    const auto flight = std::make_shared<Flight>(Flight{.preset = preset,
                                                        .info = info,
                                                        .from = info.sourceAnchor->Place().Center() - middle,
                                                        .to = info.destinationAnchor->Place().Center() - middle,
                                                        .pace = info.durationScale > 0 ? info.durationScale : 1,
                                                        .flying = preset.iconCount});
    if (info.playSound) PlaySound(preset.spawnSoundEffect);
    for (int i = 0; i < preset.iconCount; ++i) Run(FlyIcon(flight, i));
    co_await Until([flight] { return flight->flying == 0; });
    constexpr Vector2 below{0, -150};  // it rises towards the counter, which is close to the upper edge
    if (info.amount > 0)
        amounts.Show(flight->to + middle + below, Format("+{0:N0}", {info.amount}), 1, {255, 255, 255, 255});
}

Task<> CurrencyCollectUIPresenter::FlyIcon(std::shared_ptr<Flight> flight, int index) {
    const CurrencyCollectPreset& preset = flight->preset;
    const Ref<Widget> icon = Service<ResourceService>().Get<Widget>(flight->info.iconKey, *container);
    if (!icon) {
        --flight->flying;
        co_return;
    }
    const AtExit remove([icon] {
        if (icon) icon->Object().Destroy();
    });
    auto& random = Service<Random>();
    const Vector2 burst = flight->from + random.InDisc() * preset.spreadRadius;
    const float hold = preset.holdDuration + random.Between(0, preset.holdRandom);
    icon->size = preset.iconSize;
    icon->pos = flight->from;
    icon->scale = 0;

    co_await Seconds(preset.spawnStagger * flight->pace * static_cast<float>(index));
    co_await Animate(preset.spreadDuration * flight->pace, Linear, Clock::Game, [&](float share) {
        icon->scale = preset.popEase(share);
        icon->pos = flight->from + (burst - flight->from) * preset.spreadEase(share);
    });
    co_await Seconds(hold * flight->pace);
    co_await Animate(preset.absorbDuration * flight->pace, Linear, Clock::Game, [&](float share) {
        icon->scale = 1 + (preset.absorbEndScale - 1) * InCubic(share);
        icon->pos = burst + (flight->to - burst) * preset.absorbEase(share);
    });
    if (index == 0 && flight->info.playSound) PlaySound(preset.absorbSoundEffect);
    --flight->flying;
    co_await Animate(preset.disappearDuration * flight->pace, InCubic, Clock::Game,
                     [&](float share) { icon->scale = preset.absorbEndScale * (1 - share); });
}

void CurrencyCollectUIPresenter::PlaySound(const SoundEffectData& sound) {
    if (!sound.key.empty()) Service<SoundService>().PlaySoundEffect(sound.ToParam());
}
