#pragma once
#include "contract/IMineTarget.h"
#include "data/names/MineType.h"
#include "data/names/OreType.h"
#include "engine/Fields.h"

class InGameOrder;
class MineRoom;
struct ImmortalRockDesignData;

// Stands at the end of a mine and never breaks. Whoever goes on hitting it gets ore out of it, thrown to his side.
class ImmortalRock final : public Component, public IMineTarget {
public:
    void ApplyDesignData(const ImmortalRockDesignData& data);

    // The ore lies in this room and is saved with it.
    void Initialize(MineType mine, MineRoom& lastRoom);

    SceneObject& Transform() const override { return Object(); }
    bool CanBeMined() const override { return Object().IsActive() && IsEnabled(); }
    void TakeDamage(int damage, const MineAttacker& attacker) override;

private:
    void DropOre(Vector3 attackerPosition);
    Vector3 OutwardFromMiddle(Vector3 point) const;

    int damageThreshold = 10;
    int orePerDrop = 1;
    OreType dropOreType = OreType::None;
    Ref<MineRoom> room;
    std::int64_t damageSoFar = 0;  // since ore last came out
};
