/*
 * Draws an effect of the world with widgets. Each frame asks the effect for the particles at the
 * present time, moves the time on and gives each particle one child. Children are added when they
 * run short and otherwise only switched off, so their number stays at the most that was needed.
 * OnCreate must have found the effect before the first frame.
 */
#include "uikit/Particles.h"

#include "engine/graphics/Effects.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "uikit/ColourText.h"

static const Registered<Particles> registeredParticles;

static constexpr float unitsPerMetre = 165;

void Particles::Authored(Fields& field) {
    field("effect", key, Required, AnEffect);
    field("sheet", sheet);
    field("useUnscaledTime", useUnscaledTime);
}

void Particles::Sheet::Authored(Fields& field) {
    field("icon", icon, Required, AnIcon);
    field("numTilesX", numTilesX, MoreThan(0));
    field("numTilesY", numTilesY, MoreThan(0));
    field("singleRow", singleRow);
    field("rowIndex", rowIndex);
    field("frameOverTime", frameOverTime);
}

void Particles::OnCreate() { effect = &Service<Effects>().Get(key); }

void Particles::Replay() {
    Object().SetActive(true);
    // If it was on already, OnEnable doesn't run, so the time is set here too.
    time = 0;
}

void Particles::Show(const Effect::Particle& particle, SceneObject& object) const {
    Widget& widget = object.Need<Widget>();
    widget.pos = Vector2{particle.place.x, particle.place.y} * unitsPerMetre;
    // At least one unit wide: 0.2 m gives 33, but 0.001 m gives 1 instead of 0.165.
    widget.size = Vector2{1, 1} * std::max(1.0f, particle.size * unitsPerMetre);
    widget.angle = particle.emitter->turn * particle.age * (particle.number % 2 == 0 ? 1.0f : -1.0f);

    Image& image = object.Need<Image>();
    const bool isStar = particle.emitter->shape == Effect::Shape::Star;
    // Icon and frame are both set anew, because the child may have shown another kind of particle
    // before.
    image.icon = isStar ? "Mark/Star" : "";
    image.frame = isStar ? "" : "plain";
    const auto part = [](float share) { return static_cast<std::uint8_t>(std::lround(255 * share)); };
    const Colour colour = particle.colour.ToSrgb();
    image.colour = ColourText({part(colour.red), part(colour.green), part(colour.blue)});
    if (sheet.icon.empty()) return;

    image.icon = sheet.icon;
    image.frame.clear();
    const int count = sheet.numTilesX * (sheet.singleRow ? 1 : sheet.numTilesY);
    const float passed = sheet.frameOverTime.At(particle.share);
    // With 4 by 2 tiles, 0.6 gives 4.8, so tile 4, the first of the second row; 1 wraps round to
    // tile 0.
    const int tile = static_cast<int>((passed - std::floor(passed)) * static_cast<float>(count)) % count +
                     (sheet.singleRow ? sheet.rowIndex * sheet.numTilesX : 0);
    const Vector2 size{1.0f / static_cast<float>(sheet.numTilesX), 1.0f / static_cast<float>(sheet.numTilesY)};
    // Rows count from the top but v from the bottom: the second row of two begins at 1 - 2 * 0.5 =
    // 0.
    image.uvRect = {static_cast<float>(tile % sheet.numTilesX) * size.x,
                    1 - static_cast<float>(tile / sheet.numTilesX + 1) * size.y, size.x, size.y};
}

void Particles::OnFrame(float) {
    constexpr float noFloor = -1000;
    particles.clear();
    effect->Find(time, 0, Placement(), noFloor, particles);
    // Only after Find, so that the first frame shows the effect at 0.
    time += Time().SecondsOn(useUnscaledTime ? Clock::Real : Clock::Game);

    while (Object().Children().size() < particles.size()) {
        SceneObject& object = Object().AddChild("particle");
        object.Add<Widget>();
        object.Add<Image>();
    }
    for (std::size_t i = 0; i < Object().Children().size(); ++i) {
        SceneObject& object = *Object().Children()[i];
        object.SetActive(i < particles.size());
        if (i < particles.size()) Show(particles[i], object);
    }
}
