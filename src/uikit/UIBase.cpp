/*
 * Subscribes once, at creation, so buttons added below it later aren't heard.
 */
#include "uikit/UIBase.h"

#include "engine/SceneObject.h"

void UIBase::OnCreate() {
    for (Button* button : Object().FindInChildren<Button>())
        clicks.push_back(button->clicked.Subscribe([this, button] { OnButtonEvent(*button); }));
}
