#include "uikit/DimOverlayView.h"

#include "engine/Animate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Ui.h"

static const Registered<DimOverlayView> registered;

void DimOverlayView::Authored(Fields& field) {
    field("_dimColor", dimColor, Required);
    field("_cutoutPadding", cutoutPadding);
}

void DimOverlayView::Show(Widget* target, float fadeDuration, bool allowClickThrough) {
    cutoutTarget = target;
    hasHole = target != nullptr;
    allowCutoutClickThrough = allowClickThrough;
    isHiding = false;
    Object().SetActive(true);
    fade.Stop();
    fade = Run(FadeTo(1, fadeDuration));
    Cut();
}

// Fingers are free at once.
void DimOverlayView::Hide(float fadeDuration) {
    if (!Object().IsActive() || std::exchange(isHiding, true)) return;
    fade.Stop();
    fade = Run(FadeTo(0, fadeDuration));
    Cut();
}

Task<> DimOverlayView::FadeTo(float opacity, float duration) {
    const float start = fadedIn;
    co_await Animate(duration, Linear, Clock::Real, [&](float share) { fadedIn = start + (opacity - start) * share; });
    if (isHiding) Object().SetActive(false);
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
    Image& image = Object().Need<Image>();
    const std::optional<Rect> place = TargetPlace();
    const bool isDark = place || !hasHole;
    dark.opacity = isDark ? fadedIn : 0;
    dark.catchesTouch = isDark && !isHiding;
    dark.touchHole = allowCutoutClickThrough ? place : std::nullopt;
    image.colour = dimColor;
    image.hole = place;
    if (!place) return;
    image.hole = {place->x - cutoutPadding.x, place->y - cutoutPadding.y, place->width + 2 * cutoutPadding.x,
                  place->height + 2 * cutoutPadding.y};
}
