/*
 * Adds up damage over many blows and pays out ore for each full threshold, thrown towards the
 * attacker into the last room's loot. ApplyDesignData has to come before Initialize, which picks
 * the mine's own metal only if the data names no ore.
 */
#include "mine/ImmortalRock.h"

#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Collider.h"
#include "mine/MineRoom.h"

static const Registered<ImmortalRock> registeredImmortalRock;

void ImmortalRock::ApplyDesignData(const ImmortalRockDesignData& data) {
    // At least 1, or the loop in TakeDamage would not end.
    damageThreshold = std::max(data.RequireDamage, 1);
    orePerDrop = std::max(data.DropCount, 1);
    dropOreType = data.DropOreType;
}

void ImmortalRock::Initialize(MineType mine, MineRoom& lastRoom) {
    room = lastRoom;
    damageSoFar = 0;
    if (dropOreType == OreType::None)
        dropOreType = mine == MineType::Gold     ? OreType::Gold
                      : mine == MineType::Silver ? OreType::Silver
                                                 : OreType::Bronze;
    LookOptions options{.hidden = {"bronze", "silver", "gold"}};
    // The visible vein follows the mine, even if the data lets another ore drop.
    options.hidden.erase(mine == MineType::Gold ? "gold" : mine == MineType::Silver ? "silver" : "bronze");
    auto& visual = Object().Need<Visual>();
    visual.Show("ImmortalRock", options);
    visual.SetInk(IsSpecial(dropOreType) ? "special" : "");
}

void ImmortalRock::TakeDamage(int damage, const MineAttacker& attacker) {
    if (damage <= 0 || !CanBeMined()) return;
    damageSoFar += damage;
    // With a threshold of 10, 7 so far and a blow of 15, ore comes out twice and 2 are kept.
    for (; damageSoFar >= damageThreshold; damageSoFar -= damageThreshold)
        for (int i = 0; i < orePerDrop; ++i) DropOre(attacker.transform.WorldPosition());
}

Vector3 ImmortalRock::OutwardFromMiddle(Vector3 point) const {
    Vector3 way = point - Object().WorldPosition();
    way.y = 0;
    if (Dot(way, way) >= 0.001f) return Normalized(way);
    // An attacker right in the middle gives no direction to normalize, so chance picks one.
    const Vector2 any = Object().scene.services.Get<Random>().InDisc();
    return Normalized({any.x, 0, any.y});
}

void ImmortalRock::DropOre(Vector3 attackerPosition) {
    // Nobody carries off more. Without an end, the pile would one day fill the memory.
    constexpr std::size_t largestPile = 5000;
    if (room->Loot().all.Size() > largestPile) return;
    const Vector3 outward = OutwardFromMiddle(attackerPosition);
    const float radius = Object().Need<Collider>().Settings().radius;
    // Starts just outside the collider and above the ground.
    const Vector3 place = Object().WorldPosition() + outward * (radius + 0.15f) + Vector3{0, 0.5f, 0};
    const Vector2 aside = Object().scene.services.Get<Random>().InDisc() * 0.25f;
    const Vector3 impulse = Normalized(outward * 0.6f + Vector3{aside.x, 3, aside.y}) * 1.5f;
    room->Loot().DropOre(dropOreType, place, impulse, true);
}
