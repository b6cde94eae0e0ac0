#include "screens/FloatingTextPool.h"

#include <algorithm>

#include "engine/Scene.h"
#include "engine/ui/ScreenTemplates.h"

void FloatingTextPool::Make(SceneObject& newContainer, int count) {
    container = newContainer;
    for (int i = 0; i < count; ++i) {
        SceneObject& object = container->scene.services.Get<ScreenTemplates>().Create("floating-text", *container);
        object.SetActive(false);
        items.push_back(&object.Need<FloatingTextItem>());
    }
}

void FloatingTextPool::Show(Vector2 place, const std::string& message, float duration, PixelColour colour) {
    const auto isFree = [](const auto& item) { return !item->Object().IsActiveSelf(); };
    if (std::ranges::none_of(items, isFree)) Make(*container, 1);
    (*std::ranges::find_if(items, isFree))->Show(place, message, duration, colour);
}

void FloatingTextPool::HideAll() const {
    for (const auto& item : items) item->Object().SetActive(false);
}
