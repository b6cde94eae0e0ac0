#pragma once
#include <map>

#include "engine/Ease.h"
#include "engine/Fields.h"
#include "engine/ObjectPool.h"
#include "engine/Random.h"

// Lets the icons of a gain fly: they burst out of a place, hang for a moment, and are drawn into a counter.
class CurrencyEffector final : public Component {
public:
    struct Style {
        Vector2 iconSize{64, 64};
        int iconCount = 12;
        float spreadMinRadius = 0;  // more: a ring
        float spreadRadius = 140;
        float spreadDuration = 0.28f;  // s
        Ease spreadEase = OutCubic;
        Ease popEase = OutBack;
        float holdDuration = 0.08f;
        float holdRandom = 0.12f;  // at most so much longer
        float absorbDuration = 0.45f;
        float absorbLonger = 0;  // for the icon that is furthest away, so that the nearest arrives first
        Ease absorbEase = InBack;
        float absorbEndScale = 0.2f;
        float disappearDuration = 0.1f;
        float spawnStagger = 0.03f;  // between one icon and the next
    };

    // Icons for an amount: not one for each coin, and never more than one can see.
    static int CountFor(std::int64_t amount, float perUnit = 0.8f, int least = 1, int most = 30);

    // Places are in units of the canvas, from its middle.
    struct Flight {
        std::string icon;
        Vector2 from;
        Vector2 to;
        float pace = 1;                           // multiplies all times
        std::function<void(int number)> arrived;  // an icon, the first is number 0
    };
    Task<> Play(Style style, Flight flight);  // until all have arrived, or it is off

    void HideAllParticle() {  // none of them arrives any more
        SetEnabled(false);
        SetEnabled(true);
    }

    // A new icon of a name, as a child of this; nullptr if there is none. Those that have arrived are used again.
    std::function<SceneObject*(const std::string& icon)> makeIcon;

private:
    struct Flying;
    Task<> FlyIcon(std::shared_ptr<Flying> flying, int number);
    ObjectPool& IconsOf(const std::string& icon);

    std::map<std::string, ObjectPool> icons;
};
