#include "engine/Animate.h"
#include "engine/ui/Widget.h"

// Lets a panel grow and fade in whenever it is switched on, in real time. It doesn't keep fingers away meanwhile; for
// popups, `LetSeeFirst` does.
class UIOpenTransition final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Task<> Grow();
    Task<> FadeIn();

    Ref<Widget> target;  // the panel that grows; what fades is the widget beside this
    float startScale = 0.92f;
    float scaleDuration = 0.18f;  // s
    Ease scaleEase = OutBack;
    float fadeDuration = 0.12f;  // s
    float originScale = 1;
    float originAlpha = 1;
};

static const Registered<UIOpenTransition> registeredUIOpenTransition;

void UIOpenTransition::Authored(Fields& field) {
    field("target", target, Required);
    field("startScale", startScale);
    field("scaleDuration", scaleDuration, AMoment);
    field("scaleEase", scaleEase);
    field("fadeDuration", fadeDuration, AMoment);
}

void UIOpenTransition::OnCreate() {
    originScale = target->scale;
    originAlpha = Object().Need<Widget>().opacity;
}

void UIOpenTransition::OnEnable() {
    target->scale = startScale * originScale;
    Object().Need<Widget>().opacity = 0;
    Run(Grow());
    Run(FadeIn());
}

void UIOpenTransition::OnDisable() {
    target->scale = originScale;
    Object().Need<Widget>().opacity = originAlpha;
}

Task<> UIOpenTransition::Grow() {
    co_await Animate(scaleDuration, scaleEase, Clock::Real,
                     [this](float share) { target->scale = originScale * (startScale + (1 - startScale) * share); });
}

Task<> UIOpenTransition::FadeIn() {
    Widget& panel = Object().Need<Widget>();
    co_await Animate(fadeDuration, OutQuad, Clock::Real, [&](float share) { panel.opacity = originAlpha * share; });
}
