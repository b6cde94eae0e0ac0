#pragma once
#include "mine/MineRail.h"

// Where two rails meet. Its bridges say in which direction one leaves for which of them.
class MineRailJunctionSwitch final : public Component {
public:
    enum class Direction { Backward = -1, None = 0, Forward = 1 };

    struct Connection {
        Ref<MineRail> rail;
        int point = 0;
    };
    // A follower on `b` that rides in `aDirection` leaves through `a`, and the other way round.
    struct Bridge {
        bool active = true;
        int a = 0;
        Direction aDirection = Direction::Backward;
        int b = 1;
        Direction bDirection = Direction::Forward;
    };

    // The usual one, between the end of a rail and the beginning of the next. Nothing, if one is missing or has no
    // points.
    static MineRailJunctionSwitch* Connect(MineRail* a, MineRail* b, const std::string& name, SceneObject& parent);
    static MineRailJunctionSwitch& Connect(const Connection& a, const Connection& b, const Bridge& bridge,
                                           const std::string& name, SceneObject& parent);

    const Connection* ConnectionOf(const MineRail& rail) const;

    // Where somebody goes on who comes here on this rail. Nothing: he stays on it.
    const Connection* WayOn(const MineRail& rail, Direction direction) const;

    std::vector<Bridge> bridges;

private:
    std::vector<Connection> connections;
};
