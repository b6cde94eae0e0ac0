/*
 * Keeps places at even intervals, however long the frames are, and finds those in between by
 * mixing two neighbours.
 */
#include "engine/graphics/Trail.h"

#include <algorithm>
#include <utility>

static Vector3 Between(Vector3 from, Vector3 to, float share) { return from + (to - from) * share; }

void Trail::Begin(Vector3 at) {
    std::ranges::fill(places, at);
    now = at;
    sinceNewest = 0;
}

void Trail::Move(Vector3 to, float seconds) {
    const Vector3 before = std::exchange(now, to);
    for (sinceNewest += seconds; sinceNewest >= step; sinceNewest -= step) {
        newest = (newest + 1) % places.size();
        // With 0.04 s since the newest and a frame of 0.25 s, places are kept for 0.19 s and 0.09
        // s ago.
        places[newest] = Between(to, before, std::min((sinceNewest - step) / seconds, 1.0f));
    }
}

Vector3 Trail::PlaceBefore(float seconds) const {
    if (seconds < sinceNewest) return Between(now, places[newest], seconds / sinceNewest);
    // Capped so that whole + 1 is still in the ring; anything earlier gets the place at the cap.
    const float steps = std::min((seconds - sinceNewest) / step, static_cast<float>(places.size() - 2));
    const auto whole = static_cast<std::size_t>(steps);
    return Between(Kept(whole), Kept(whole + 1), steps - static_cast<float>(whole));
}
