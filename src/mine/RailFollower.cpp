/*
 * Puts an object on a rail and moves it along, over junctions too. Once there is a rail, Move ends
 * in Follow, whichever way it takes. Only Follow writes the rail and the distance, and it clamps
 * the distance to the rail.
 */
#include "mine/RailFollower.h"

#include "engine/Facing.h"

void RailFollower::Follow(MineRail& newRail, float newDistance, Direction newDirection) {
    rail = newRail;
    distance = std::clamp(newDistance, 0.0f, newRail.Length());
    direction = newDirection;
    const Vector3 ahead = newRail.ForwardAt(distance) * static_cast<float>(direction);
    Object().SetWorldPosition(newRail.WorldAt(distance));
    Object().SetRotation({0, LookAngle_OnlyYAxis(ahead), 0});
}

void RailFollower::Move(float metres) {
    if (!rail) return;
    const float sign = static_cast<float>(direction);
    for (const auto& junction : rail->junctions) {
        if (!junction) continue;
        const float here = rail->DistanceTo(junction->ConnectionOf(*rail)->point);
        const float away = (here - distance) * sign;
        const auto* next = junction->WayOn(*rail, direction);
        if (away < -0.001f || away > metres || !next || !next->rail) continue;
        // Rails can run against each other: then the direction turns, and one rides on as before.
        const float start = next->rail->DistanceTo(next->point);
        const bool isTurned = Dot(rail->ForwardAt(here), next->rail->ForwardAt(start)) < 0;
        const float onwards = isTurned ? -sign : sign;
        // With sign 1, from 8 m with 5 m to go and a junction at 10 m, away is 2 and 3 m remain: a
        // rail entered at its 20 m mark and running the other way gets 17.
        return Follow(*next->rail, start + (metres - away) * onwards, static_cast<Direction>(onwards));
    }
    Follow(*rail, distance + metres * sign, direction);
}

bool RailFollower::IsAtEnd() const {
    // Exact comparison works because Follow clamps to these very values.
    return !rail || distance == (direction == Direction::Forward ? rail->Length() : 0);
}
