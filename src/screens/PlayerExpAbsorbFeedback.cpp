/*
 * Turns a gain of experience into orbs that fly across the UI to the gauge. PlayExpGain splits the
 * gain and starts one FlyOrb coroutine per orb; each takes an orb from the pool, scatters, waits,
 * flies in, and hands its share to Arrive, which passes it to the ExpGauge on the same object. The
 * count in flying is shared by all gains under way, so the gauge hears of the last arrival only
 * when no other orb is in the air.
 */
#include <algorithm>

#include "contract/IExpGainDisplay.h"
#include "data/ResourceKey.h"
#include "engine/AtExit.h"
#include "engine/Random.h"
#include "engine/ui/Ui.h"
#include "screens/ExpGauge.h"
#include "screens/InGameUIView.h"
#include "services/EffectParam.h"
#include "services/NeedSettings.h"
#include "uikit/Particles.h"
#include "uikit/Punch.h"

// "Player/Config/PlayerExpEffectConfig.asset": how experience flies.
struct PlayerExpEffectConfig {
    void Authored(Fields& field);

    EffectData expEffect;           // of an orb
    int maxCount = 10;              // orbs of a gain
    float scatterRadius = 1;        // m, around what has given it
    float scatterHeight = 1.6f;     // m
    float scatterDuration = 0.2f;   // s
    float absorbDuration = 0.45f;   // s
    float arrivalInterval = 0.06f;  // s
    // Only x and y reach the punch; z is dropped in Arrive.
    Vector3 gaugePunchScale{0.12f, 0.12f, 0};
    float gaugePunchDuration = 0.16f;  // s
    Ease scatterEase = OutQuad;
    Ease absorbEase = InCubic;
};

// Orbs of experience burst out of what the player has broken or paid, and fly into the gauge beside this. Each brings
// its share.
class PlayerExpAbsorbFeedback final : public Component, public IExpGainDisplay {
public:
    void PlayExpGain(int gain, std::optional<Vector3> from) override;

private:
    Task<> FlyOrb(Vector3 from, int share, float wait);
    void Arrive(int share);
    SceneObject& FreeOrb();

    std::vector<Ref<SceneObject>> orbs;  // those that are off wait for the next gain
    int flying = 0;
    Running punch;
};

static const Registered<PlayerExpEffectConfig> registeredPlayerExpEffectConfig;
static const Registered<PlayerExpAbsorbFeedback> registeredPlayerExpAbsorbFeedback;

void PlayerExpEffectConfig::Authored(Fields& field) {
    field("expEffect", expEffect);
    field("maxCount", maxCount, From(1));
    field("scatterRadius", scatterRadius);
    field("scatterHeight", scatterHeight);
    field("scatterDuration", scatterDuration, AMoment);
    field("absorbDuration", absorbDuration, AMoment);
    field("arrivalInterval", arrivalInterval, AMoment);
    field("gaugePunchScale", gaugePunchScale);
    field("gaugePunchDuration", gaugePunchDuration, AMoment);
    field("scatterEase", scatterEase);
    field("absorbEase", absorbEase);
}

static const PlayerExpEffectConfig& ConfigIn(const Component& component) {
    return NeedSettings<PlayerExpEffectConfig>(component.Service<ResourceService>(),
                                               ResourceKey::PLAYER_CONFIG_PLAYEREXPEFFECTCONFIG);
}

// Without a place of origin, or when that place has no point on the screen, the gauge gets the
// whole gain at once and no orb flies.
void PlayerExpAbsorbFeedback::PlayExpGain(int gain, std::optional<Vector3> from) {
    if (gain <= 0 || !Object().IsActive()) return;
    const PlayerExpEffectConfig& look = ConfigIn(*this);
    const int count = std::min(gain, look.maxCount);
    if (!from || count <= 0 || !Service<Ui>().PointOf(*from)) return Object().Need<ExpGauge>().PlayExpGain(gain);
    // The whole count is added before the first orb starts, so that no orb can take itself for the
    // last while others are still to come.
    flying += count;
    for (int i = 0; i < count; ++i)
        Run(FlyOrb(
            *from, gain / count + (i < gain % count ? 1 : 0),
            std::max(look.scatterDuration, look.arrivalInterval * static_cast<float>(i)) - look.scatterDuration));
}

Task<> PlayerExpAbsorbFeedback::FlyOrb(Vector3 from, int share, float wait) {
    const PlayerExpEffectConfig& look = ConfigIn(*this);
    const Ref<SceneObject> orb = FreeOrb();
    // Runs however the coroutine ends, so the count and the pool stay right even if the flight is
    // cut short. The orb itself may be gone by then, hence the test.
    const AtExit end([&] {
        --flying;
        if (orb) orb->SetActive(false);
    });
    const Vector2 aside = Service<Random>().InDisc() * look.scatterRadius;
    const Vector3 above = from + Vector3{aside.x, look.scatterHeight, aside.y};

    // The world moves on below; the orb keeps to the picture.
    const Ui& ui = Service<Ui>();
    // Positions are counted from the middle of the orb's parent, so every point on the screen has
    // it subtracted.
    const Vector2 middle = orb->Need<Widget>().Parent()->Place().Center();
    // Relies on PlayExpGain having found that this point exists.
    const Vector2 start = *ui.PointOf(from) - middle;
    // If the point above is not on the screen, this comes out as start, and the orb stays in place
    // during the scatter.
    const Vector2 burst = ui.PointOf(above).value_or(start + middle) - middle;
    const Vector2 gauge = Object().Need<Widget>().Place().Center() - middle;
    const auto fly = [&orb](Vector2 a, Vector2 b) {
        return [&orb, a, b](float passed) { orb->Need<Widget>().pos = a + (b - a) * passed; };
    };
    // Placed before it is shown, or it would appear where its last flight ended. It must be on
    // before the first wait, because FreeOrb hands out any orb that is off.
    fly(start, start)(0);
    orb->SetActive(true);
    co_await Animate(look.scatterDuration, look.scatterEase, Clock::Game, fly(start, burst));
    co_await Seconds(wait);
    co_await Animate(look.absorbDuration, look.absorbEase, Clock::Game, fly(burst, gauge));
    Arrive(share);
}

void PlayerExpAbsorbFeedback::Arrive(int share) {
    const PlayerExpEffectConfig& look = ConfigIn(*this);
    // Arrivals can be 0.06 s apart while a punch lasts 0.16 s, so the one still running is stopped
    // before the next begins.
    punch.Stop();
    punch =
        Run(Punch(Object().Need<Widget>(), {look.gaugePunchScale.x, look.gaugePunchScale.y}, look.gaugePunchDuration));
    // The orb that arrives is still counted here, as FlyOrb takes it off only on its way out; 1
    // therefore means that it is the last.
    Object().Need<ExpGauge>().PlayExpGain(share, flying == 1);
}

SceneObject& PlayerExpAbsorbFeedback::FreeOrb() {
    const auto free = std::ranges::find_if(orbs, [](const auto& orb) { return !orb->IsActiveSelf(); });
    if (free != orbs.end()) return **free;
    // The pool grows only when every orb is in use, and nothing here removes one. Orbs hang under
    // the InGameUIView above this object, and start switched off until FlyOrb has placed them.
    SceneObject& orb = Object().FindInParents<InGameUIView>()->Object().AddChild("ExpOrb");
    orb.SetActive(false);
    orb.Add<Widget>();
    orb.Add<Particles>().key = ConfigIn(*this).expEffect.key;
    orbs.emplace_back(orb);
    return orb;
}
