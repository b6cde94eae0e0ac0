#include "uikit/UIOpenTransition.h"

#include "engine/Animate.h"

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
