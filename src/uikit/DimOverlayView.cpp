#include "uikit/DimOverlayView.h"

#include "engine/Animate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Ui.h"

static const Registered<DimOverlayView> registered;

void DimOverlayView::Authored(Fields& field) {
    field("_dimColor", dimColor, Required);
    field("_cutoutPadding", cutoutPadding);
}

void DimOverlayView::Show(Widget& target, float fadeDuration, bool allowClickThrough) {
    cutoutTarget = target;
    allowCutoutClickThrough = allowClickThrough;
    Object().Need<Image>().colour = dimColor;
    Object().SetActive(true);
    fade.Stop();
    fade = Run(FadeIn(fadeDuration));
    Cut();
}

void DimOverlayView::Hide() {
    cutoutTarget = nullptr;
    fade.Stop();
    fadedIn = 0;
    Object().SetActive(false);
}

Task<> DimOverlayView::FadeIn(float duration) {
    const float start = fadedIn;
    co_await Animate(duration, Linear, Clock::Real, [&](float share) { fadedIn = start + (1 - start) * share; });
}

std::optional<Rect> DimOverlayView::TargetPlace() const {
    if (!cutoutTarget || !cutoutTarget->Object().IsActive()) return {};
    const Rect place = Service<Ui>().ScreenPlaceOf(*cutoutTarget);
    return IsCovered(place.Center()) ? std::nullopt : std::optional(place);
}

// By another screen, or because it is outside the picture.
bool DimOverlayView::IsCovered(Vector2 middle) const {
    if (!allowCutoutClickThrough) return false;  // it need not be pressed
    const auto& ui = Service<Ui>();
    if (!ui.Canvas().Contains(middle)) return true;
    Widget& dark = Object().Need<Widget>();
    const bool catchesTouch = std::exchange(dark.catchesTouch, false);
    const Widget* hit = ui.Hit(middle * ui.PixelsPerUnit());  // as if it were not dark
    dark.catchesTouch = catchesTouch;
    const SceneObject& target = cutoutTarget->Object();
    return !hit || !(&hit->Object() == &target || hit->Object().IsUnder(target) || target.IsUnder(hit->Object()));
}

void DimOverlayView::Cut() {
    Widget& dark = Object().Need<Widget>();
    const std::optional<Rect> place = TargetPlace();
    dark.opacity = place ? fadedIn : 0;
    dark.catchesTouch = place.has_value();
    if (!place) return;
    Object().Need<Image>().hole = {place->x - cutoutPadding.x, place->y - cutoutPadding.y,
                                   place->width + 2 * cutoutPadding.x, place->height + 2 * cutoutPadding.y};
    dark.touchHole = allowCutoutClickThrough ? place : std::nullopt;
}
