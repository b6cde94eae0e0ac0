#pragma once
#include "engine/Fields.h"

// The number of the room behind a gate, written over it. It shines once the room is open.
class CaveGateNumber final : public Component {
public:
    void Show(int roomNo, bool isLit);
};
