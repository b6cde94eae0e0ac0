#pragma once
#include "screens/FloatingTextItem.h"

// Short texts that are shown again and again.
class FloatingTextPool {
public:
    void Make(SceneObject& container, int count, const std::string& look = "floating-text");
    void Show(Vector2 place, const std::string& message, float duration, PixelColour colour);
    void HideAll() { items->ReturnAll(); }

private:
    std::optional<ObjectPool> items;
};
