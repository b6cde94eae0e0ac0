#pragma once
#include "mine/MineRailJunctionSwitch.h"

// Rides along rails, and over each junction onto those behind it.
class RailFollower final : public Component {
public:
    using Direction = MineRailJunctionSwitch::Direction;

    void Follow(MineRail& newRail, float newDistance, Direction newDirection);
    void Move(float metres);  // at the end of the line it stops
    void TurnBack() { direction = direction == Direction::Forward ? Direction::Backward : Direction::Forward; }

    bool IsAtEnd() const;
    const MineRail* Rail() const { return rail.Get(); }
    float Distance() const { return distance; }  // m from the beginning of this rail
    Direction GetDirection() const { return direction; }

private:
    Ref<MineRail> rail;
    float distance = 0;
    Direction direction = Direction::None;
};
