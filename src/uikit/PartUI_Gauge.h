#pragma once
#include "engine/Fields.h"
#include "engine/ui/CodeTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

// A small bar over things in the world, with a text on it.
class PartUI_Gauge final : public Component {
public:
    void Authored(Fields& field) override;

    void SetRatio(float value);
    void SetRaio(float value, float duration);  // the ratio, too, but it moves there

    void SetGreen() { imgGauge->frame = spriteGreen; }
    void SetBlue() { imgGauge->frame = spriteBlue; }
    void SetOrange() { imgGauge->frame = spriteOrange; }
    void SetRed() { imgGauge->frame = spriteRed; }

    void SetText(const std::string& text) { textValue->ShowKey("UI_TEXT_VALUE"_text1, {text}); }
    void SetTextKey(const std::string& key, std::vector<TextValue> arguments) {
        textValue->ShowKey(key, std::move(arguments));
    }

private:
    Task<> MoveTo(float value, float duration);

    Ref<Slider> slider;
    Ref<Image> imgGauge;
    std::string spriteGreen, spriteBlue, spriteOrange, spriteRed;  // frames
    Ref<Label> textValue;
    Running motion;
};
