#pragma once
#include <array>

#include "data/names/BuffEffectType.h"
#include "engine/Event.h"
#include "engine/OrderedMap.h"
#include "offers/ActiveBuffInfo.h"

class DesignData;
struct BuffDetailData;

// What makes the miner better for a few minutes: faster boots, a larger backpack. Whoever wants to know what an effect
// is like now asks here, and subscribes to hear when to ask again. Where two buffs have the same effect, that of the
// later one holds. Nothing of this is saved: buffs end with the game.
//
// Everybody who is told of a buff may subscribe, or activate another one, at once.
class BuffManager {
public:
    explicit BuffManager(const DesignData& design) : design(design) {}

    // For so many seconds from now on, also if it is in force already.
    void ActivateBuff(int buffID, int duration);
    void Tick(float deltaTime);
    void CleanUp();

    Subscription Subscribe(BuffEffectType effect, std::function<void(bool isActive)> handler);
    const BuffDetailData* TryGetBuffDetailData(BuffEffectType effect) const { return effects.GetOr(effect, nullptr); }

    bool IsActive(int buffID) const { return Find(buffID); }
    float GetRemainTime(int buffID) const;  // s
    const std::vector<ActiveBuffInfo>& GetActiveBuffs() const { return activeBuffs; }

    Event<> OnActiveBuffsChanged;     // one more, or one less
    Event<> OnBuffActivated;          // also again
    Event<bool> OnBuffActiveChanged;  // the first has begun, or the last has ended

private:
    const ActiveBuffInfo* Find(int buffID) const;
    std::vector<const BuffDetailData*> DetailsOf(int buffID) const;
    void RebuildEffects();

    const DesignData& design;
    std::vector<ActiveBuffInfo> activeBuffs;  // in the order in which they began
    OrderedMap<BuffEffectType, const BuffDetailData*> effects;
    std::array<Event<bool>, NamesOf(BuffEffectType{}).size()> events;
};
