#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"
#include "uikit/PartUI_Gauge.h"

// What floats over the ore cart: how full it is, and a button that sends it to the town.
class OreContainerView final : public Component {
public:
    void Authored(Fields& field) override;

    void ShowLoad(int count, int capacity, bool isInstant);
    void HideLoad() { capacityStatus->Object().SetActive(false); }
    void ShowButton(bool isShown) { transferButton->Object().SetActive(isShown); }

    SceneObject& TransferButtonRect() const { return transferButton->Object(); }
    Event<>& Clicked() { return transferButton->clicked; }

private:
    Ref<Widget> capacityStatus;
    Ref<PartUI_Gauge> partGauge;
    Ref<Button> transferButton;
};
