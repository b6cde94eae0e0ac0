/*
 * Chooses which of several requested places and beacons the guide points at. Requests are kept
 * until they are released, and the newest one that fits the current playground wins, so releasing
 * it brings back an older one. Each Show, Release and Clear changes the entries and then calls
 * Refresh, which finds the target, marks it and hands its key to the controller.
 */
#include "guide/GuideFocusManager.h"

#include "contract/InGameOrder.h"
#include "guide/GuideFocusRuntimeController.h"
#include "guide/GuideFocusTargetMarker.h"

GuideFocusManager::GuideFocusManager(InGameOrder& order, GuideFocusRuntimeController& guideFocus)
    : order(order), guideFocus(guideFocus) {}

GuideFocusManager::~GuideFocusManager() = default;

void GuideFocusManager::Show(PlaceType place, PlaygroundType activePlayground, float offsetY) {
    if (place == PlaceType::None) return;
    // Showing a place again replaces its entry and makes it the newest. Both maps share lastOrder,
    // so places and beacons can be compared by age.
    placeEntries[place] = {
        .place = place, .activePlayground = activePlayground, .offsetY = offsetY, .order = ++lastOrder};
    Refresh();
}

void GuideFocusManager::Show(UnlockBeacon beacon, PlaygroundType activePlayground, float offsetY) {
    if (beacon == UnlockBeacon::None) return;
    beaconEntries[beacon] = {
        .beacon = beacon, .activePlayground = activePlayground, .offsetY = offsetY, .order = ++lastOrder};
    Refresh();
}

void GuideFocusManager::Release(PlaceType place) {
    placeEntries.erase(place);
    Refresh();
}

void GuideFocusManager::Release(UnlockBeacon beacon) {
    beaconEntries.erase(beacon);
    Refresh();
}

const GuideFocusManager::Entry* GuideFocusManager::FindNewest() const {
    const Entry* newest = nullptr;
    const auto look = [&](const auto& entries) {
        for (const auto& [key, entry] : entries) {
            const PlaygroundType where = entry.activePlayground;
            // An entry with playground None fits everywhere. The current playground is asked for
            // in each search, so a change of it takes effect with the next Refresh.
            if (where != PlaygroundType::None && where != order.CurrentPlaygroundType()) continue;
            // With entries 3 and 5, number 5 wins unless it is bound to another playground; then 3
            // is shown.
            if (!newest || entry.order > newest->order) newest = &entry;
        }
    };
    look(placeEntries);
    look(beaconEntries);
    return newest;
}

void GuideFocusManager::Refresh() {
    if (!guideFocus) return;
    const Entry* newest = FindNewest();
    SceneObject* target = nullptr;
    if (newest)
        target = newest->beacon != UnlockBeacon::None ? order.GetGuideFocusTarget(newest->beacon)
                                                      : order.GetGuideFocusTarget(newest->place);
    // If the newest entry has no target, the focus is cleared and no older entry is tried. Past
    // this line newest can't be null, since a target comes from an entry.
    if (!target) return guideFocus->ClearTarget();
    // Nothing new to show, so the focus that runs is not started again.
    if (target == guideFocus->Target() && newest->IsSame(active)) return;
    // A copy, because the entry may be erased from its map while it is still needed for
    // comparison.
    active = *newest;
    // The prefix keeps a beacon and a place with the same text apart.
    const std::string key =
        active.beacon != UnlockBeacon::None ? "Beacon:" + ToText(active.beacon) : "Place:" + ToText(active.place);
    // Focus is given a key and no object, so the target has to carry that key first.
    Mark(*target, key);
    guideFocus->Focus({.targetKey = key, .navigationArrowOffsetY = active.offsetY});
}

// The same place can be another thing now: in a mine, the way out.
void GuideFocusManager::Mark(SceneObject& target, const std::string& key) {
    // The old target loses its key, so that no two markers set here carry one at the same time.
    if (marker) marker->targetKey.clear();
    marker = target.Find<GuideFocusTargetMarker>();
    if (!marker) marker = target.Add<GuideFocusTargetMarker>();
    marker->targetKey = key;
}

void GuideFocusManager::Clear() {
    placeEntries.clear();
    beaconEntries.clear();
    // With no entries left, this clears the target.
    Refresh();
}

SceneObject* GuideFocusManager::GetActiveTarget() const { return guideFocus ? guideFocus->Target() : nullptr; }
