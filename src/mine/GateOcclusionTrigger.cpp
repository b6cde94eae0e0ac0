/*
 * Drives the source and its overlays from a single flag, which is also reset on enabling, so that
 * no old visit lingers.
 */
#include "mine/GateOcclusionTrigger.h"

#include "engine/graphics/Visual.h"

static const Registered<GateOcclusionTrigger> registeredGateOcclusionTrigger;

void GateOcclusionTrigger::Authored(Fields& field) {
    field("sourceRenderer", sourceRenderer, Required);
    field("hideSourceRendererWhileOverlayVisible", hideSourceRendererWhileOverlayVisible);
    field("overlayRenderers", overlayRenderers);
}

void GateOcclusionTrigger::SetPlayerInside(bool isInside) {
    // Without the hiding option, the source stays enabled in both cases.
    sourceRenderer->SetEnabled(!isInside || !hideSourceRendererWhileOverlayVisible);
    for (const auto& overlay : overlayRenderers) overlay->SetEnabled(isInside);
}
