#pragma once
#include "engine/ui/Button.h"
#include "shop/FadingView.h"

enum class PlaceType;

// The button that upgrades a facility. Its arrow hops for as long as there is something to buy.
class UpgradeView final : public FadingView {
public:
    void Authored(Fields& field) override;

    Widget& ButtonRect() const { return upgradeButton->Object().Need<Widget>(); }
    void AddUpgradeButtonListener(std::function<void()> action) { pressed = upgradeButton->clicked.Subscribe(action); }

    bool HasUpgradeLeft(PlaceType facility) const;
    void SetAllBought(bool isAllBought) { allBought->SetActive(isAllBought); }

private:
    void SetInteractable(bool isInteractable) override { upgradeButton->isInteractable = isInteractable; }

    Ref<Button> upgradeButton;
    Ref<SceneObject> allBought;  // another face, which promises nothing
    Subscription pressed;
};
