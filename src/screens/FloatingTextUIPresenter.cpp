#include "screens/FloatingTextUIPresenter.h"

#include <algorithm>

#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"

static const Registered<DamageTextUIPresenter> registeredDamage;
static const Registered<FloatingRewardUIPresenter> registeredReward;

static constexpr int warmupCount = 12;

void FloatingTextUIPresenter::Authored(Fields& field) {
    field("Container", container, Required);
    field("WorldOffsetY", worldOffsetY);
    field("SpreadRadius", spreadRadius);
}

void FloatingTextUIPresenter::OnCreate() {
    for (int i = 0; i < warmupCount; ++i) Make();
}

FloatingTextItem& FloatingTextUIPresenter::Make() {
    SceneObject& object = Service<ScreenTemplates>().Create("floating-text", *container);
    object.SetActive(false);
    return *items.emplace_back(object.Find<FloatingTextItem>());
}

void FloatingTextUIPresenter::Show(Vector3 worldPosition, const std::string& message, float duration,
                                   PixelColour colour) {
    const auto place = Service<Ui>().PointOf(worldPosition + Vector3{0, worldOffsetY, 0});
    if (!place) return;
    const auto free =
        std::ranges::find_if(items, [](const auto& item) { return !item->Object().IsActiveSelf(); });
    FloatingTextItem& item = free == items.end() ? Make() : **free;
    item.Show(*place + Service<Random>().InDisc() * spreadRadius, message, duration, colour);
}

void FloatingTextUIPresenter::Close() {
    for (const auto& item : items) item->Object().SetActive(false);
    Object().SetActive(false);
}
