#pragma once
#include "engine/ui/Button.h"
#include "shop/FadingView.h"

// The button that upgrades a facility.
class UpgradeView final : public FadingView {
public:
    void Authored(Fields& field) override;

    Widget& ButtonRect() const { return upgradeButton->Object().Need<Widget>(); }
    void AddUpgradeButtonListener(std::function<void()> action) { pressed = upgradeButton->clicked.Subscribe(action); }

private:
    void SetInteractable(bool isInteractable) override { upgradeButton->isInteractable = isInteractable; }

    Ref<Button> upgradeButton;
    Subscription pressed;
};
