/*
 * Scatters dots at random and keeps their places in a tree, which OnFrame asks for the one nearest
 * to each finger. The number of a dot is both its key in the tree and its index among the
 * children, so the children must keep their order.
 */
#include "devtools/NearestDot.h"

#include "engine/Random.h"
#include "engine/ui/Anchor.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/Image.h"

static constexpr int count = 300;
static constexpr int levels = 4;

void NearestDot::OnCreate() {
    const Rect canvas = Service<Ui>().Canvas();
    dots.emplace(canvas.Center(), canvas.Size(), levels);
    Random random;  // its own, so that the game's stays as it is
    for (int i = 0; i < count; ++i) {
        const Vector2 place{random.Between(0, canvas.width), random.Between(0, canvas.height)};
        SceneObject& dot = Object().AddChild("dot");
        auto& widget = dot.Add<Widget>();
        widget.at = Anchor::bottomLeft;
        widget.size = {24, 24};
        // `pos` is the lower left corner: a dot around 100 begins at 88.
        widget.pos = place - widget.size * 0.5f;
        dot.Add<Image>().frame = "plain";
        dots->Add(i, place);
    }
}

void NearestDot::Light(int dot, const char* colour) const { Object().Children()[dot]->Need<Image>().colour = colour; }

void NearestDot::OnFrame(float) {
    for (const auto& finger : Service<Fingers>().All()) {
        if (lit) Light(*lit, "");
        lit = dots->TryGetNearby(finger.place);
        if (!lit) continue;
        Light(*lit, "goldLight");
        if (finger.phase != Fingers::Phase::Ended) continue;
        dots->Remove(*lit);
        // Hidden, not destroyed: otherwise the later children would move up and no longer match
        // their keys.
        Object().Children()[*lit]->SetActive(false);
    }
}
