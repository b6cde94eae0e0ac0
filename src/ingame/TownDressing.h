#pragma once
#include "data/tuning/TerrainTextureRuleData.h"
#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Tasks.h"

// Scenery that is there only since something is built, or only until then. Its pieces are the children.
class TownDressing final : public Component {
public:
    // Once all of them are there.
    void Begin(const TerrainRuleStateCondition& newCondition);

private:
    bool IsWanted() const;
    void Switch();
    void ShowPieces(bool areThere) const;
    Task<> Grow();

    TerrainRuleStateCondition condition;
    bool isThere = false;
    Running growing;
    Subscription placesChanged;
};
