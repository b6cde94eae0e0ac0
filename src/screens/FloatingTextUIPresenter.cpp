/*
 * Turns a point in the world into a place on the canvas and shows a pooled text there. OnCreate
 * makes the pool that Show and Close rely on.
 */
#include "screens/FloatingTextUIPresenter.h"

#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/ui/Ui.h"

static const Registered<DamageTextUIPresenter> registeredDamageTextUIPresenter;
static const Registered<FloatingRewardUIPresenter> registeredFloatingRewardUIPresenter;

static constexpr int warmupCount = 12;

void FloatingTextUIPresenter::Authored(Fields& field) {
    field("Container", container, Required);
    field("WorldOffsetY", worldOffsetY);
    field("SpreadRadius", spreadRadius);
}

void FloatingTextUIPresenter::OnCreate() { texts.Make(*container, warmupCount); }

void FloatingTextUIPresenter::Show(Vector3 worldPosition, const std::string& message, float duration,
                                   PixelColour colour) {
    // The point is first lifted by worldOffsetY. If it has no place on the canvas, the text is
    // dropped.
    if (const auto place = Service<Ui>().PointOf(worldPosition + Vector3{0, worldOffsetY, 0}))
        texts.Show(*place + Service<Random>().InDisc() * spreadRadius, message, duration, colour);
}

void FloatingTextUIPresenter::Close() {
    texts.HideAll();
    Object().SetActive(false);
}
