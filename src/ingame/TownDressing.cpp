/*
 * Shows or hides a group of child pieces, depending on whether the saved places match a condition.
 * Begin sets them at once without any animation; after that, a change of the one place named in
 * the condition leads to Switch, which lets them grow one after another or hides them together.
 */
#include "ingame/TownDressing.h"

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Ref.h"
#include "engine/Scene.h"
#include "save/UserCacheService.h"

void TownDressing::Begin(const TerrainRuleStateCondition& newCondition) {
    condition = newCondition;
    isThere = IsWanted();
    ShowPieces(isThere);
    placesChanged = Service<UserCacheService>().OnPlacesChanged.Subscribe([this](PlaceType place, int, int) {
        if (place == condition.placeType) Switch();
    });
}

bool TownDressing::IsWanted() const {
    return condition.Matches([this](PlaceType place) { return Service<UserCacheService>().GetPlace(place); });
}

// What goes makes room at once, before a stand drops onto it.
void TownDressing::Switch() {
    if (std::exchange(isThere, IsWanted()) == isThere) return;
    // A growth still running would go on switching on pieces that are to be hidden.
    growing.Stop();
    if (isThere) {
        growing = Run(Grow());
    } else {
        ShowPieces(false);
    }
}

void TownDressing::ShowPieces(bool areThere) const {
    for (const auto& piece : Object().Children()) piece->SetActive(areThere);
}

Task<> TownDressing::Grow() {
    constexpr float untilTheStandHasLanded = 0.7f;  // s
    constexpr float growth = 0.25f;                 // s, of each piece
    co_await Seconds(untilTheStandHasLanded);
    for (const auto& piece : Object().Children()) {
        const Ref look = piece->FindChild("Look");
        const Vector3 size = look->Scale();
        // Runs also when the growth is stopped midway. Otherwise the piece would stay small, and
        // the next Grow would take that for its full size.
        const AtExit isGrown([look, size] {
            if (look) look->SetScale(size);
        });
        look->SetScale({});
        piece->SetActive(true);
        co_await Animate(growth, OutBack, Clock::Game, [&](float share) { look->SetScale(size * share); });
    }
}
