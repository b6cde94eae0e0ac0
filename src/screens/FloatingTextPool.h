#pragma once
#include "screens/FloatingTextItem.h"

// Short texts that are shown again and again. Those that are over wait, switched off, for the next one.
class FloatingTextPool {
public:
    void Make(SceneObject& newContainer, int count);
    void Show(Vector2 place, const std::string& message, float duration, PixelColour colour);
    void HideAll() const;

private:
    Ref<SceneObject> container;
    std::vector<Ref<FloatingTextItem>> items;
};
