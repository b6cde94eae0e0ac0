/*
 * Works out in each late frame whether the screen should be dark. Show, SetCutoutTarget and Hide
 * store what is wanted; Follow compares it with what TargetPlace finds, starts a fade when the
 * answer changes, and hands opacity, touch and hole to the Widget and the Image beside it.
 */
#include "uikit/DimOverlayView.h"

#include "engine/Animate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Ui.h"

static const Registered<DimOverlayView> registeredDimOverlayView;

void DimOverlayView::Authored(Fields& field) {
    field("_dimColor", dimColor, AnInk);
    field("_cornerRadius", cornerRadius);
    field("_feather", feather);
    field("_cutoutPadding", cutoutPadding);
}

DimOverlayView& DimOverlayView::CreateDynamic(SceneObject& parent) {
    SceneObject& overlay = parent.AddChild("DimOverlay");
    overlay.Add<Widget>().order = 50;
    overlay.Add<Image>().frame = "focus";
    overlay.SetActive(false);
    return overlay.Add<DimOverlayView>();
}

void DimOverlayView::Show(Widget* target, float newFadeDuration, bool allowClickThrough) {
    fadeDuration = newFadeDuration;
    allowCutoutClickThrough = allowClickThrough;
    isShown = true;
    SetCutoutTarget(target);
    Object().SetActive(true);
    Follow();
}

void DimOverlayView::SetCutoutTarget(Widget* target) {
    cutoutTarget = target;
    // Kept apart from the reference: if the target is lost later, `hasHole` stays true and the
    // dark goes, while a nullptr given here darkens everything.
    hasHole = target != nullptr;
}

void DimOverlayView::Hide(float newFadeDuration) {
    // A second call changes nothing, not even the length of a fade under way.
    if (!std::exchange(isShown, false)) return;
    fadeDuration = newFadeDuration;
    Follow();
}

Task<> DimOverlayView::FadeTo(float opacity) {
    // A fade that turns round goes on from where it is: stopped at 0.4, the next one starts at 0.4
    // and takes the full duration.
    const float start = fadedIn;
    co_await Animate(fadeDuration, Linear, Clock::Real,
                     [&](float share) { fadedIn = start + (opacity - start) * share; });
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
    // The dark itself would catch the test touch, so it steps aside for one query and then gets
    // its old value back.
    const bool catchesTouch = std::exchange(dark.catchesTouch, false);
    const Widget* hit = ui.Hit(middle * ui.PixelsPerUnit());  // as if it were not dark
    dark.catchesTouch = catchesTouch;
    const SceneObject& target = cutoutTarget->Object();
    // A hit on the target, on something inside it or on something that holds it counts as reaching
    // it. No hit at all means covered.
    return !hit || !(&hit->Object() == &target || hit->Object().IsUnder(target) || target.IsUnder(hit->Object()));
}

void DimOverlayView::Follow() {
    const std::optional<Rect> place = TargetPlace();
    // A target that can't be pressed ends the dark but not `isShown`, so the object stays on and
    // the dark returns once the target is free.
    const bool wasDark = std::exchange(isDark, isShown && (place || !hasHole));
    if (isDark != wasDark) {
        fade.Stop();
        fade = Run(FadeTo(isDark ? 1 : 0));
    }
    Widget& dark = Object().Need<Widget>();
    Image& image = Object().Need<Image>();
    dark.opacity = fadedIn;
    dark.catchesTouch = isDark;
    dark.touchHole = allowCutoutClickThrough ? place : std::nullopt;
    image.colour = dimColor;
    // Padding goes on both sides: a target 100 wide at x 200 with a padding of 20 gets a hole 140
    // wide at 180.
    if (place && isDark)  // what is gone leaves its hole while the dark fades
        image.hole = {{place->x - cutoutPadding.x, place->y - cutoutPadding.y, place->width + 2 * cutoutPadding.x,
                       place->height + 2 * cutoutPadding.y},
                      cornerRadius,
                      feather};
    else if (isDark)
        image.hole = {};
    // Switched off after the fade, which needs the object until then.
    if (!isShown && !fade.IsRunning()) Object().SetActive(false);
}
