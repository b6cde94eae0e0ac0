/*
 * Reveals a label's letters at an even pace by raising its count of shown letters.
 */
#include "uikit/TypeOut.h"

#include "engine/Animate.h"
#include "engine/ui/Label.h"

Task<> TypeOut(Ref<Label> text, float secondsPerLetter) {
    const int letters = text->CountLetters();
    text->shownLetters = 0;
    co_await Animate(static_cast<float>(letters) * secondsPerLetter, Linear, Clock::Game, [&](float share) {
        // The label may go away meanwhile. Fractions are cut off: 0.55 of 10 letters shows 5.
        if (text) text->shownLetters = static_cast<int>(share * static_cast<float>(letters));
    });
}
