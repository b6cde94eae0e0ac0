#pragma once
#include "engine/ui/Button.h"
#include "shop/FadingView.h"

class ResourceService;
class UserCacheService;
enum class PlaceType;

// Of a shelf or a dummy. False: all is bought.
bool HasUpgradeLeft(PlaceType facility, const ResourceService& design, const UserCacheService& user);

// The button that upgrades a facility. Its arrow hops for as long as there is something to buy.
class UpgradeView final : public FadingView {
public:
    void Authored(Fields& field) override;

    Widget& ButtonRect() const { return upgradeButton->Object().Need<Widget>(); }
    void AddUpgradeButtonListener(std::function<void()> action) { pressed = upgradeButton->clicked.Subscribe(action); }

    void SetAllBought(bool isAllBought) { allBought->SetActive(isAllBought); }

private:
    void SetInteractable(bool isInteractable) override { upgradeButton->isInteractable = isInteractable; }

    Ref<Button> upgradeButton;
    Ref<SceneObject> allBought;  // another face, which promises nothing
    Subscription pressed;
};
