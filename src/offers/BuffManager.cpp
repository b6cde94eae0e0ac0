/*
 * Runs timed buffs and holds, for each effect in force, the detail that counts now. ActivateBuff
 * adds or restarts a buff and overwrites its effects; Tick counts all buffs down and, once one has
 * ended, rebuilds the effects from those left. Both report through one event per effect and a few
 * general ones.
 */
#include "offers/BuffManager.h"

#include "data/DesignData.h"
#include "data/tables/BuffData.h"
#include "data/tables/BuffDetailData.h"

Subscription BuffManager::Subscribe(BuffEffectType effect, std::function<void(bool isActive)> handler) {
    return events.at(static_cast<std::size_t>(effect)).Subscribe(std::move(handler));
}

// The pointer leads into the vector, so it holds only until a buff is added or erased.
const ActiveBuffInfo* BuffManager::Find(int buffID) const {
    const auto found = std::ranges::find(activeBuffs, buffID, &ActiveBuffInfo::buffID);
    return found == activeBuffs.end() ? nullptr : &*found;
}

float BuffManager::GetRemainTime(int buffID) const {
    const ActiveBuffInfo* buff = Find(buffID);
    return buff ? buff->remainTime : 0;
}

// Those that have an effect.
std::vector<const BuffDetailData*> BuffManager::DetailsOf(int buffID) const {
    std::vector<const BuffDetailData*> details;
    if (const BuffData* data = design.GetBuffData(buffID))
        for (const int id : data->BuffKey)
            if (const auto* detail = design.GetBuffDetailData(id); detail && detail->EffectType != BuffEffectType::None)
                details.push_back(detail);
    return details;
}

void BuffManager::ActivateBuff(int buffID, int duration) {
    const std::vector<const BuffDetailData*> details = DetailsOf(buffID);
    // An unknown buff, or one without an effect, is ignored without an event. Past this line its
    // design row is sure to exist.
    if (details.empty()) return;
    const bool isNew = !IsActive(buffID);
    const bool isFirst = activeBuffs.empty();
    if (isNew) {
        const BuffData& data = *design.GetBuffData(buffID);
        activeBuffs.push_back({.buffID = buffID,
                               .iconKey = data.IconKey,
                               .backgroundKey = data.BackgroundKey,
                               .showValue = data.ShowValue,
                               .valueMode = details.front()->ValueMode,
                               .value = details.front()->Value});
    }
    ActiveBuffInfo& buff = *std::ranges::find(activeBuffs, buffID, &ActiveBuffInfo::buffID);
    // Restarts the clock instead of adding to it: with 20 s left, a duration of 60 gives 60, not
    // 80.
    buff.remainTime = buff.totalTime = static_cast<float>(duration);

    for (const BuffDetailData* detail : details) {
        effects[detail->EffectType] = detail;
        events[static_cast<std::size_t>(detail->EffectType)].Raise(true);
    }
    if (isFirst) OnBuffActiveChanged.Raise(true);
    if (isNew) OnActiveBuffsChanged.Raise();
    OnBuffActivated.Raise();
}

void BuffManager::Tick(float deltaTime) {
    for (ActiveBuffInfo& buff : activeBuffs) buff.remainTime -= deltaTime;
    if (std::erase_if(activeBuffs, [](const ActiveBuffInfo& buff) { return buff.remainTime <= 0; }) == 0) return;
    if (activeBuffs.empty()) OnBuffActiveChanged.Raise(false);
    RebuildEffects();
    OnActiveBuffsChanged.Raise();
}

void BuffManager::RebuildEffects() {
    const auto before = std::exchange(effects, {});
    for (const ActiveBuffInfo& buff : activeBuffs)
        for (const BuffDetailData* detail : DetailsOf(buff.buffID)) effects[detail->EffectType] = detail;
    // An effect is reported as over only if no remaining buff has it. Where another one still
    // does, its handlers hear true below and can read the detail that holds now.
    for (const auto& [effect, detail] : before)
        if (!effects.Contains(effect)) events[static_cast<std::size_t>(effect)].Raise(false);
    // A handler may activate a buff and so change the effects, hence the loop over a copy.
    const auto now = effects;
    for (const auto& [effect, detail] : now) events[static_cast<std::size_t>(effect)].Raise(true);
}

void BuffManager::CleanUp() {
    activeBuffs.clear();
    effects.Clear();
}
