#pragma once
#include <functional>

#include "engine/Event.h"
#include "engine/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// What one thing to improve looks like in every list of upgrades: a button that asks the game for the next step, and
// mostly a glow once it is bought.
class UpgradeSlot : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    // Prices are red as long as the player can't pay them. He may press the button all the same.
    virtual void ShowPrices() = 0;

    // What the tutorial points at, when it means the upgrade with this ID in content. Dynamite and tools: the number of
    // its kind.
    virtual Widget& GuideTarget() const = 0;
    Widget& HandTarget() const { return btnUpgrade->Object().Need<Widget>(); }
    int ID() const { return id; }

protected:
    void SetID(int newID, const std::string& name);  // by which the guide's finger finds its button
    void SetRequest(std::function<bool()> tryUpgrade);
    void SetKnown(bool isKnown);   // false: content has no such level, so there is nothing to show
    void SetMaxState(bool isMax);  // nothing is left to buy
    static void ShowPrice(Label& text, int cost, int balance);

private:
    void TryUpgrade();
    void ShowEffect(bool isShown);

    Ref<Button> btnUpgrade;
    Ref<SceneObject> goFrameOn;
    Ref<SceneObject> goFrameOff;
    Ref<SceneObject> upgradeSlotEffectObject;  // those of tools and dynamite have none

    int id = 0;
    std::function<bool()> request;
    Subscription press;
};
