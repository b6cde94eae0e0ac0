#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/Vector3.h"

// The way round what somebody is pushed against. It is the shortest one to a place that lies a little farther on, so he
// goes no farther aside than he must, and whoever takes one after the other never walks in circles.
class WayRound {
public:
    // False: it is longer than `reach`. `isOpen` answers whether he could stand at a place.
    bool Find(Vector3 start, Vector3 ahead, float reach, const std::function<bool(Vector3)>& isOpen);

    // Where he turns next. Nothing: he has got round, he is pushed another way now, or he can't get there any more.
    std::optional<Vector3> NextCorner(Vector3 place, Vector3 ahead);

private:
    // The ground is cut into squares, in rows that lie across the way on which he is pushed.
    struct Cell {
        float length = INFINITY;  // of the shortest way here
        int previous = -1;
        bool isClosed = false;
    };
    struct Open {
        float estimate;  // of the whole way, if it leads over this cell
        float length;
        int cell;
    };
    static constexpr float cellSize = 0.1f;  // m

    void KeepCorners(const std::function<bool(Vector3)>& isOpen);

    std::vector<Cell> cells;
    std::vector<Open> open;        // a heap; the shortest estimate is on top
    std::vector<Vector3> way;      // cell by cell, the last one first
    std::vector<Vector3> corners;  // the last one first
    Vector3 pushed;                // which way, when it was found
    float distanceBefore = 0;      // to the next corner
};
