/*
 * Searches a small grid around the start for the shortest way to a row farther on, then reduces it
 * to the corners where the direction changes. NextCorner hands these out one by one as he moves.
 * It compares his distance with that of the call before, so it expects him to have moved in
 * between.
 */
#include "engine/physics/WayRound.h"

#include <algorithm>

// A*, as in WalkMap. So near, there are few cells, and none has to be prepared.
bool WayRound::Find(Vector3 start, Vector3 ahead, float reach, const std::function<bool(Vector3)>& isOpen) {
    constexpr int rowsFartherOn = 4;  // then he has passed the corner of a thing
    const int middle = static_cast<int>(reach / cellSize) + 1;
    const int across = 2 * middle + 1;
    // `ahead` has to be level and of length 1, or the squares would not measure cellSize.
    const Vector3 right{ahead.z, 0, -ahead.x};
    const auto placeOf = [&](int cell) {
        const auto column = static_cast<float>(cell % across - middle);
        const auto row = static_cast<float>(cell / across - middle);
        return start + (right * column + ahead * row) * cellSize;
    };
    const auto goTo = [&](int cell, float length, int previous) {
        const int rowsLeft = middle + rowsFartherOn - cell / across;
        // A step gains at most one row, so this never overestimates, and the first cell taken from
        // the goal row ends a shortest way.
        const float estimate = length + static_cast<float>(rowsLeft) * cellSize;
        // The test against `reach` has to come first: it turns away whatever lies outside the grid
        // before `cells` is read.
        if (estimate > reach || cells[cell].isClosed || length >= cells[cell].length) return;
        const bool isNew = cells[cell].length == INFINITY;
        // isOpen is asked once for a cell, when it is first reached, and not for the start, where
        // he stands already.
        cells[cell].isClosed = isNew && previous >= 0 && !isOpen(placeOf(cell));
        if (cells[cell].isClosed) return;
        cells[cell].length = length;
        cells[cell].previous = previous;
        open.push_back({estimate, length, cell});
        std::ranges::push_heap(open, std::greater(), &Open::estimate);
    };

    corners.clear();
    open.clear();
    cells.assign(across * across, {});
    goTo(middle * across + middle, 0, -1);
    while (!open.empty()) {
        std::ranges::pop_heap(open, std::greater(), &Open::estimate);
        const auto [estimate, length, cell] = open.back();
        open.pop_back();
        if (cell / across == middle + rowsFartherOn) {
            way.clear();
            for (int i = cell; i >= 0; i = cells[i].previous) way.push_back(placeOf(i));
            KeepCorners(isOpen);
            pushed = ahead;
            distanceBefore = INFINITY;
            return true;
        }
        // A cell that was reached again by a shorter way is in the heap twice; this is the older
        // entry.
        if (length > cells[cell].length) continue;
        // Row 0 with column 0 is the cell itself, which goTo turns down because the way to it got
        // longer.
        for (const int row : {-across, 0, across})
            for (const int column : {-1, 0, 1})
                goTo(cell + row + column, length + (row && column ? 1.4142f : 1.0f) * cellSize, cell);
    }
    return false;
}

// Between them he goes straight, not from cell to cell.
void WayRound::KeepCorners(const std::function<bool(Vector3)>& isOpen) {
    const auto isStraight = [&](std::size_t from, std::size_t to) {
        // `way` begins at the goal, so `from`, the nearer end, has the larger index.
        const Vector3 step = (way[to] - way[from]) * (1 / static_cast<float>(from - to));
        for (std::size_t i = 1; i < from - to; ++i)
            if (!isOpen(way[from] + step * static_cast<float>(i))) return false;
        return true;
    };
    for (std::size_t from = way.size() - 1; from > 0;) {
        // Tries the goal first, then ever nearer cells. It ends at from - 1 at the latest, as
        // nothing lies between neighbours.
        std::size_t to = 0;
        while (!isStraight(from, to)) ++to;
        corners.push_back(way[to]);
        from = to;
    }
    std::ranges::reverse(corners);
}

std::optional<Vector3> WayRound::NextCorner(Vector3 place, Vector3 ahead) {
    constexpr float sameWay = 0.9f;  // cosine of how far a thumb wavers
    constexpr float aStep = 0.2f;    // m
    if (Dot(ahead, pushed) < sameWay) corners.clear();
    const auto distance = [&] { return std::hypot(corners.back().x - place.x, corners.back().z - place.z); };
    // From 0.15 m to 0.17 m, the corner counts as passed and the next one follows. From 0.8 m to
    // 0.8 m, the whole way is given up.
    if (!corners.empty() && distance() >= distanceBefore) {
        // He has passed it. Or something holds him, or he was carried off.
        if (distanceBefore < aStep)
            corners.pop_back();
        else
            corners.clear();
        distanceBefore = INFINITY;
    }
    if (corners.empty()) return {};
    distanceBefore = distance();
    return corners.back();
}
