#pragma once
#include "beacons/UnlockPayment.h"
#include "engine/ui/CodeTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

class Visual;

// What one reads on a pad: its name, a picture, what is still to be paid, and a bar that rises softly with what is
// paid.
class UnlockBeaconVisual final : public Component {
public:
    void Authored(Fields& field) override;

    void SetProgressBar(Ref<Visual> bar);  // the part "fill" of its model
    void SetTitle(std::string_view key) { titleText->ShowKey(std::string(key)); }
    void SetPayment(const UnlockPayment& payment);
    void SetIcon(const std::string& icon) { imageIcon->icon = icon; }
    void SetMark(std::string_view icon);  // may be empty
    void SetRemainText(int amount) { remainText->ShowKey("UI_TEXT_VALUE"_text1, {amount}); }
    void SetRemainTextKey(const std::string& key, const std::vector<TextValue>& arguments = {}) {
        remainText->ShowKey(key, arguments);
    }
    void SetConditionState(bool isMet);

    void SetProgress(float share, bool instantly);
    void SetDancing(bool isOn) { isDancing = isOn; }  // the gold beside the price, while coins fly onto the pad
    void Tick(float deltaTime);

private:
    void ApplyProgress(float share);

    Ref<Widget> canvas;
    Ref<Label> titleText;
    Ref<Image> imageIcon;
    Ref<Image> imageMark;  // beside it
    Ref<Label> remainText;
    Ref<Image> payIcon;
    float progressLerpSpeed = 2;  // of the bar in a second

    bool hasPrice = false;
    bool isDancing = false;
    float danced = 0;  // s
    Ref<Visual> progressBar;
    float currentProgress = 0;
    float targetProgress = 0;
};
