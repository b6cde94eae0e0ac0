/*
 * Switches the miner's looks between mine and surface and finds the places where he holds things.
 * Which parts of the model are hidden is gathered in one set, and a change is seen only once the
 * model is shown again with it.
 */
#include "player/PlayerVisual.h"

#include <algorithm>
#include <utility>

#include "engine/Animate.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"

static const Registered<PlayerVisual> registeredPlayerVisual;

void PlayerVisual::ToolAnchors::Authored(Fields& field) {
    field("tool", tool, Required);
    field("anchors", anchors, Required);
}

void PlayerVisual::Authored(Fields& field) {
    field("carryAnchor", carryAnchor, Required);
    field("dynamiteAnchor", dynamiteAnchor, Required);
    field("mineDetector", mineDetector, Required);
    field("brannicEffect", brannicEffect, Required);
    field("lamp", lamp, Required);
    field("mineToolAnchors", mineToolAnchors);
}

void PlayerVisual::OnCreate() {
    model = &Object().Need<Visual>();
    animator = &Object().Need<Animator>();
    // Taken before anything can shrink the anchor, as it is the size to return to.
    carryAnchorScale = carryAnchor->Scale();
    // Entered by hand, because ShowHammer(None) would return early: no hammer is already the
    // initial state.
    hiddenParts = {"blackSmithHammer", "repairHammer"};
    SetMineVisual(false);
}

void PlayerVisual::HidePart(const char* part, bool hide) {
    if (hide) {
        hiddenParts.insert(part);
    } else {
        hiddenParts.erase(part);
    }
}

void PlayerVisual::SetMineVisual(bool show) {
    SetCarryAnchor(show, true);
    for (const char* part : {"backpack", "minerLight", "helmet"}) HidePart(part, !show);
    lamp->SetActive(show);
    HidePart("hair", show);
    model->Show(model->Model(), {.hidden = hiddenParts});
}

void PlayerVisual::ShowHammer(HeldHammer hammer) {
    if (hammer == std::exchange(heldHammer, hammer)) return;
    HidePart("blackSmithHammer", hammer != HeldHammer::BlackSmith);
    HidePart("repairHammer", hammer != HeldHammer::Repair);
    model->Show(model->Model(), {.hidden = hiddenParts});
}

void PlayerVisual::SetCarryAnchor(bool show, bool immediate) {
    // A shrinking still under way would otherwise switch the load off after it was shown again.
    shrinking.Stop();
    if (!show && !immediate) {
        shrinking = Run(ShrinkCarryAnchor());
        return;
    }
    // Needed even when hiding, since a stopped shrinking leaves the anchor at some size in
    // between.
    carryAnchor->SetScale(carryAnchorScale);
    carryAnchor->SetActive(show);
}

Task<> PlayerVisual::ShrinkCarryAnchor() {
    co_await ScaleTo(*carryAnchor, {}, 0.3f, InSine, Clock::Real);
    // Switched off before it regains its size, so the full load doesn't flash up.
    carryAnchor->SetActive(false);
    carryAnchor->SetScale(carryAnchorScale);
}

SceneObject* PlayerVisual::GetMineToolAnchor(MineToolType tool) const {
    const auto found = std::ranges::find(mineToolAnchors, tool, &ToolAnchors::tool);
    if (found == mineToolAnchors.end() || found->anchors.empty()) return nullptr;
    // The second anchor is for walking; a tool with just one uses it for both.
    return found->anchors[isMineToolAnchorMoving && found->anchors.size() > 1 ? 1 : 0].Get();
}
