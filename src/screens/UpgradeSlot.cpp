#include "screens/UpgradeSlot.h"

#include "guide/GuideFocusTargetMarker.h"

void UpgradeSlot::Authored(Fields& field) {
    field("btnUpgrade", btnUpgrade, Required);
    field("goFrameOn", goFrameOn, Required);
    field("goFrameOff", goFrameOff, Required);
    field("upgradeSlotEffectObject", upgradeSlotEffectObject);
}

void UpgradeSlot::OnCreate() {
    press = btnUpgrade->clicked.Subscribe([this] { TryUpgrade(); });
}

void UpgradeSlot::SetID(int newID, const std::string& name) {
    id = newID;
    SceneObject& button = btnUpgrade->Object();
    auto* marker = button.Find<GuideFocusUiTargetMarker>();
    if (!marker) marker = &button.Add<GuideFocusUiTargetMarker>();
    marker->targetKey = name;
}

void UpgradeSlot::SetRequest(std::function<bool()> tryUpgrade) {
    request = std::move(tryUpgrade);
    ShowEffect(false);  // that of what this slot showed before
}

// A purchase fills the list anew, and with it this slot: the request must outlive that, and the glow comes after it.
void UpgradeSlot::TryUpgrade() {
    const auto asked = request;
    if (asked && asked()) ShowEffect(true);
}

void UpgradeSlot::ShowEffect(bool isShown) {
    if (upgradeSlotEffectObject) upgradeSlotEffectObject->SetActive(isShown);
}

void UpgradeSlot::SetMaxState(bool isMax) {
    goFrameOn->SetActive(!isMax);
    goFrameOff->SetActive(isMax);
}

void UpgradeSlot::ShowPrice(Label& text, int cost, int balance) {
    text.Show(std::to_string(cost));
    text.colour = balance < cost ? "short" : "chalk";
}

void UpgradeSlot::SetKnown(bool isKnown) {
    Object().Need<Widget>().opacity = isKnown ? 1 : 0;
    if (!isKnown) request = {};
}
