#pragma once
#include <cstdint>
#include <map>

#include "data/names/PlaceType.h"
#include "data/names/PlaygroundType.h"
#include "data/names/UnlockBeacon.h"
#include "engine/Ref.h"

class GuideFocusRuntimeController;
class GuideFocusTargetMarker;
class InGameOrder;
class SceneObject;

// Several parties want to lead the miner somewhere, each to a place or a pad. The arrow shows him the newest of those
// that are meant for where he is.
class GuideFocusManager {
public:
    GuideFocusManager(InGameOrder& order, GuideFocusRuntimeController& guideFocus);
    ~GuideFocusManager();

    void Show(PlaceType place, PlaygroundType activePlayground, float offsetY);  // anew, if it is there already
    void Show(UnlockBeacon beacon, PlaygroundType activePlayground, float offsetY);
    void Release(PlaceType place);
    void Release(UnlockBeacon beacon);
    void Refresh();  // the miner has come to another place
    void Clear();

    SceneObject* GetActiveTarget() const;

private:
    struct Entry {
        PlaceType place = PlaceType::None;
        UnlockBeacon beacon = UnlockBeacon::None;  // one of the two is set
        PlaygroundType activePlayground{};
        float offsetY = 0;       // m
        std::int64_t order = 0;  // higher is newer

        bool IsSame(const Entry& other) const {
            return place == other.place && beacon == other.beacon && offsetY == other.offsetY;
        }
    };
    const Entry* FindNewest() const;
    void Mark(SceneObject& target, const std::string& key);

    InGameOrder& order;
    Ref<GuideFocusRuntimeController> guideFocus;
    std::map<PlaceType, Entry> placeEntries;
    std::map<UnlockBeacon, Entry> beaconEntries;
    std::int64_t lastOrder = 0;
    Entry active;  // the one that the arrow shows
    Ref<GuideFocusTargetMarker> marker;
};
