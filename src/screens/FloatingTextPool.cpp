/*
 * Lends out pooled objects made from a screen template, one for each text. Make must come before
 * Show and HideAll, which use the pool unchecked.
 */
#include "screens/FloatingTextPool.h"

#include "engine/Scene.h"
#include "engine/ui/ScreenTemplates.h"

void FloatingTextPool::Make(SceneObject& container, int count, const std::string& look) {
    auto& screens = container.scene.services.Get<ScreenTemplates>();
    items.emplace([&screens, &container, look] { return &screens.Create(look, container); }, count);
}

void FloatingTextPool::Show(Vector2 place, const std::string& message, float duration, PixelColour colour) {
    items->Get()->Need<FloatingTextItem>().Show(place, message, duration, colour, *items);
}
