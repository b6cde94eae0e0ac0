/*
 * Pops a notice up and shrinks it away through its widget's scale. isOn holds what was asked for
 * last, while the object stays active until ScaleTo(0) is through. SetOn and SetOff stop the
 * running motion before they start another, so that two never write the scale at once.
 */
#include "uikit/NotiOnHead.h"

#include <algorithm>

static const Registered<NotiOnHead> registeredNotiOnHead;

void NotiOnHead::Authored(Fields& field) {
    field("icon", icon);
    field("_scaleDuration", scaleDuration, AMoment);
    field("_cameraDepthOffset", cameraDepthOffset);
}

void NotiOnHead::OnCreate() {
    if (auto* board = Object().FindInParents<Board>()) board->nearer = cameraDepthOffset;
}

void NotiOnHead::SetActive(bool active) {
    if (isOn == active) return;
    if (active) {
        SetOn();
    } else {
        SetOff();
    }
}

// Its owner may have gone, too: then it comes back with him as it should be.
void NotiOnHead::OnDisable() {
    Object().Need<Widget>().scale = 1;
    if (!isOn) Object().SetActive(false);
}

void NotiOnHead::SetOn() {
    isOn = true;
    Object().SetActive(true);
    // Still not active means that something above it is off, so there is nothing to animate.
    if (!Object().IsActive()) return;
    Object().Need<Widget>().scale = 0;
    motion.Stop();
    motion = Run(ScaleTo(1));
}

void NotiOnHead::SetOff() {
    isOn = false;
    if (!Object().IsActive()) return Object().SetActive(false);
    motion.Stop();
    motion = Run(ScaleTo(0));
}

void NotiOnHead::ForceOff() {
    isOn = false;
    Object().SetActive(false);
}

void NotiOnHead::ShowIcon(const std::string& name) { icon->icon = name; }

Task<> NotiOnHead::ScaleTo(float target) {
    Widget& widget = Object().Need<Widget>();
    // Begins at the present scale, so hiding a half-grown notice doesn't jump; from 0.5 it still
    // takes the whole scaleDuration.
    const float start = widget.scale;
    for (float elapsed = 0; elapsed < scaleDuration; co_await NextFrame()) {
        elapsed += Time().seconds;
        widget.scale = start + (target - start) * std::min(elapsed / scaleDuration, 1.0f);
    }
    // Also sets the scale when scaleDuration is 0 and the loop never runs.
    widget.scale = target;
    if (target == 0) Object().SetActive(false);
}
