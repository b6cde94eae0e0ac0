/*
 * Opens `_url` when its button is clicked, reading it at that moment, so it can be set after
 * OnCreate.
 */
#include "notices/LinkButton.h"

#include "engine/IDesktop.h"
#include "engine/SceneObject.h"
#include "engine/ui/Button.h"

static const Registered<LinkButton> registeredLinkButton;

void LinkButton::OnCreate() {
    clicked = Object().Need<Button>().clicked.Subscribe([this] {
        if (!_url.empty()) Service<IDesktop>().Open(_url);
    });
}
