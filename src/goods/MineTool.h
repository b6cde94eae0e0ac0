#pragma once
#include "engine/Fields.h"

class Animator;
struct MineToolData;

// A tool that the miner holds. It moves while he digs: a drill turns.
class MineTool final : public Component {
public:
    void Initialize(const MineToolData& data);
    void SetMining(bool isMining);

private:
    Animator* animator = nullptr;
};
