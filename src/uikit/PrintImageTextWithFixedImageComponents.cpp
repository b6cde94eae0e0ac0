/*
 * Shows a number with a fixed row of images, one digit each, and switches off those it doesn't
 * need.
 */
#include "uikit/PrintImageTextWithFixedImageComponents.h"

#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "uikit/PrintText.h"

static const Registered<PrintImageTextWithFixedImageComponents> registeredPrintImageTextWithFixedImageComponents;

void PrintImageTextWithFixedImageComponents::Authored(Fields& field) { field("_printImages", printImages, Required); }

void PrintImageTextWithFixedImageComponents::PrintWithFixedImageComponent(int value) const {
    std::string digits = PrintText(value);
    // Three images show 1234 as 999.
    if (digits.size() > printImages.size()) digits.assign(printImages.size(), '9');
    for (std::size_t i = 0; i < printImages.size(); ++i) {
        // 42 in three images: 4, 2, and the third is off.
        printImages[i]->Object().SetActive(i < digits.size());
        if (i < digits.size()) printImages[i]->icon = std::string("Digit/") + digits[i];
    }
}
