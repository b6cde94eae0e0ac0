#pragma once
#include "beacons/UnlockPayment.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// What is written on a pad: its name, a picture, and what is still to be paid.
class UnlockBeaconVisual final : public Component {
public:
    void Authored(Fields& field) override;

    void SetTitle(std::string_view key) { titleText->ShowKey(std::string(key)); }
    void SetPayment(const UnlockPayment& payment);
    void SetIcon(const std::string& icon) { imageIcon->icon = icon; }
    void SetRemainText(int amount) { remainText->ShowKey("UI_TEXT_VALUE", {amount}); }
    void SetRemainTextKey(const std::string& key, const std::vector<TextValue>& arguments = {}) {
        remainText->ShowKey(key, arguments);
    }
    void SetConditionState(bool isMet) { canvas->opacity = isMet ? 1 : 0.47f; }

private:
    Ref<Widget> canvas;
    Ref<Label> titleText;
    Ref<Image> imageIcon;
    Ref<Label> remainText;
    Ref<Image> payIcon;
};
