/*
 * Walks the player through numbered quests, whose step and state are kept in his saved data. Game
 * events and changes of that data lead to Reevaluate, which makes a finished quest reachable or
 * else refreshes the card. ClaimReward pays and marks the quest as claimed, and CompleteClaim
 * opens the next step. All of it hangs on Focus, which gives a quest only between Start and
 * CleanUp.
 */
#include "guide/GuideQuestManager.h"

#include <algorithm>

#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/InGameEventRecordMapper.h"
#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "data/names/GuideQuestStepState.h"
#include "data/tuning/GameConfig.h"
#include "guide/GuideFocusRuntimeController.h"
#include "guide/GuideQuestShortcutResolver.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "services/SoundService.h"

using enum GuideQuestStepState;

GuideQuestManager::GuideQuestManager(Scene& scene, InGameOrder& order, UserCacheService& user,
                                     ResourceService& resources, SoundService& sound,
                                     const InGameConditionContext& player, GuideFocusRuntimeController& guideFocus)
    : scene(scene),
      order(order),
      user(user),
      sound(sound),
      player(player),
      quests(resources.Load<GuideQuestDataGroupSO>("Data/GuideQuestDataGroup.asset")),
      claimsByItself(resources.GetGameConfig()->guideQuestAutoClaimReward),
      guideFocus(guideFocus) {}

// The subscriptions double as the sign that it has started. Without quest data, or with a step
// that the data doesn't have, there is no quest either.
const GuideQuestStepData* GuideQuestManager::Focus() const {
    return changes.empty() || !quests ? nullptr : quests->TryGet(user.GetGuideQuestFocusStep());
}

// The saved state alone is not enough: after the last quest it says in progress for a step that
// doesn't exist.
bool GuideQuestManager::IsIn(GuideQuestStepState state) const {
    return Focus() && user.GetGuideQuestFocusState() == state;
}

// Whatever a quest can ask for, one of these tells when it changes.
void GuideQuestManager::Start() {
    // A second round of subscriptions would count the same gold twice.
    if (!changes.empty()) return;
    const auto listen = [this](auto& event) {
        changes.push_back(event.Subscribe([this](auto&&...) { Reevaluate(); }));
    };
    // Gold is counted from the change itself: from 100 to 130 adds 30, while from 130 to 50 gives
    // -80, which Count drops.
    changes.push_back(user.OnGoldChanged.Subscribe([this](int before, int now) {
        const auto* record =
            Focus() ? dynamic_cast<const GuideQuestRecordCondition*>(Focus()->condition.get()) : nullptr;
        if (record && record->recordType == UserProgressRecordType::GoldEarnedAmount) Count(now - before);
    }));
    listen(user.OnUserProgressRecordChanged);
    listen(user.OnUserProgressRecordProductChanged);
    listen(user.OnUserUiActionCountChanged);
    listen(user.OnUpgradeChanged);
    listen(user.OnMineToolUpgradeChanged);
    listen(user.OnPlacesChanged);
    listen(user.OnLevelChanged);
    listen(user.OnRocksChanged);
    listen(user.OnGuideQuestFocusProgressChanged);
    listen(user.OnGuideQuestFocusChanged);

    if (!IsDefined(user.GetGuideQuestFocusState()) || user.GetGuideQuestFocusStep() < 1)
        user.SetGuideQuestFocus(user.GetGuideQuestFocusStep(), InProgress);
    // Works only after the subscriptions above, since no quest is in focus without them.
    CompleteClaim();  // the game ended before the card did it
    // A condition may be fulfilled already, with no change to come that would tell.
    Reevaluate();
    if (user.GetGuideQuestFocusStep() == 1) guideFocus->Point({.targetKey = "GuideQuest"});
}

void GuideQuestManager::CleanUp() {
    // The controller may be gone by now, as it belongs to the scene.
    if (guideFocus) guideFocus->ClearPointer();
    changes.clear();
    card.reset();
}

// ---- how far he is

// What counts from the quest's own beginning.
void GuideQuestManager::ReceiveEvent(const InGameEvent& event) {
    // Counts first, so that the check below sees the new number.
    Count(CountOf(event));
    if (dynamic_cast<const MineEvent*>(&event)) Reevaluate();  // visits to a mine are counted without a word
}

// How much an event adds to the current quest, or 0 if it is about something else. Records bring
// their own amount; an action on the screen or a way through a mine's entrance counts as 1, from
// the bool.
std::int64_t GuideQuestManager::CountOf(const InGameEvent& event) const {
    const InGameCondition* condition = Focus() ? Focus()->condition.get() : nullptr;
    const InGameEventRecord record = InGameEventRecordMapper::GetRecord(event);
    if (const auto* wanted = dynamic_cast<const GuideQuestRecordCondition*>(condition))
        return record.HasRecord() && record.Type == wanted->recordType ? record.Amount : 0;
    if (const auto* wanted = dynamic_cast<const GuideQuestEquipmentActionCountCondition*>(condition))
        return record.HasProduct() && record.Type == wanted->RecordType() && record.Product == wanted->productType
                   ? record.Amount
                   : 0;
    if (const auto* wanted = dynamic_cast<const GuideQuestUiActionCountCondition*>(condition)) {
        const auto* action = dynamic_cast<const UIEvent*>(&event);
        return action && action->type == wanted->uiEventType;
    }
    if (const auto* wanted = dynamic_cast<const MineEnterCountCondition*>(condition)) {
        const auto* mine = dynamic_cast<const MineEvent*>(&event);
        // Whatever is not an exit counts the entering.
        const auto way = wanted->accessType == GuideQuestMineAccessType::Exit ? MineEventType::ExitFromMine
                                                                              : MineEventType::EnterMine;
        return mine && mine->type == way && mine->mineType == wanted->mineType;
    }
    return 0;
}

void GuideQuestManager::Count(std::int64_t amount) {
    if (amount <= 0 || !IsIn(InProgress)) return;
    // Only a count that begins with the quest is added up here. Any other condition finds its
    // numbers through the player's context.
    const auto* counting = dynamic_cast<const ScopedCountCondition*>(Focus()->condition.get());
    if (counting && counting->scope == GuideQuestRecordScope::Focus) user.AddGuideQuestFocusProgress(amount);
}

// Once it is paid, the card stays as it is until it has been looked at.
void GuideQuestManager::Reevaluate() {
    if (IsIn(Claimed)) return;
    const GuideQuestStepData* quest = Focus();
    // On the second round the quest is reachable, so it gets past this line and the card is
    // refreshed just then. A quest without a condition never becomes reachable here.
    if (IsIn(InProgress) && quest->condition && quest->condition->IsSatisfied(player))
        return user.SetGuideQuestFocus(user.GetGuideQuestFocusStep(), Reachable);  // and this comes again
    if (card) card->Refresh(CardState());
}

GuideQuestUIState GuideQuestManager::CardState() const {
    const GuideQuestStepData* quest = Focus();
    if (!quest) return {};
    GuideQuestUIState state{.step = user.GetGuideQuestFocusStep(),
                            .titleKey = quest->titleKey,
                            .claimable = IsIn(Reachable),
                            .playCompletion = IsIn(Reachable) && claimsByItself,
                            .rewardGold = quest->reward.gold,
                            .rewardSpecialOre = quest->reward.specialOre,
                            .hasShortcut = HasShortcut()};
    if (const auto* progress = dynamic_cast<const IProgressCondition*>(quest->condition.get())) {
        state.target = progress->GetTarget(player);
        state.current = progress->GetCurrent(player);
        // 7 of 5 is shown as 5 of 5. Without a target there is nothing to cut to.
        if (state.target > 0) state.current = std::min(state.current, state.target);
    }
    return state;
}

AnalyticsUserState::GuideQuestState GuideQuestManager::GetAnalyticsState() const {
    // Current and target are those of the card, already cut; the raw progress goes beside them.
    const GuideQuestUIState shown = CardState();
    return {.step = user.GetGuideQuestFocusStep(),
            .state = static_cast<int>(user.GetGuideQuestFocusState()),
            .focusProgressValue = user.GetGuideQuestFocusProgressValue(),
            .current = shown.current,
            .target = shown.target};
}

// ---- the way there, and the reward

bool GuideQuestManager::HasShortcut() const { return Focus() && !Focus()->shortcuts.empty(); }

void GuideQuestManager::RequestShortcut() {
    if (!HasShortcut()) return;
    const GuideQuestStepData& quest = *Focus();
    // Before the shortcuts and the next finger, which it would otherwise take away.
    guideFocus->ClearPointer();  // he has understood
    ExecuteAll(scene, quest.shortcuts, {order, player, quest.shortcutDirect});
    // The screen needn't be open yet: the finger keeps looking for the row until it can be seen.
    if (const std::string offer = GuideQuestShortcutResolver::GetOfferKey(quest.condition.get()); !offer.empty())
        guideFocus->Point({.targetKey = offer});
}

// All of it gets into the same save.
void GuideQuestManager::ClaimReward() {
    // A second press finds the quest claimed and pays nothing.
    if (!IsIn(Reachable)) return;
    guideFocus->ClearPointer();
    const GuideQuestStepData& quest = *Focus();
    // Comes before the gold: Count takes only quests in progress, so the reward adds to no quest,
    // and Reevaluate leaves the card alone. The step stays the same until CompleteClaim.
    user.SetGuideQuestFocus(user.GetGuideQuestFocusStep(), Claimed);
    user.AddGold(quest.reward.gold);
    user.AddSpecialOre(quest.reward.specialOre);
    order.GiveExpToPlayer(quest.reward.exp, {});
    if (quest.rewardID > 0) order.TryApplyReceive(quest.rewardID);
    // State and payment must both be in before this. If the game ends afterwards, Start finds the
    // quest claimed and moves on without paying again.
    user.SaveDiectly();
    sound.PlaySoundEffect({.Key = "sfx_UI_Click_Buy_1", .Volume = 0.5f});
    order.OpenGuideQuestRewardCollect(quest.reward.gold, quest.reward.specialOre, quest.reward.exp);
}

void GuideQuestManager::CompleteClaim() {
    // May go past the last quest; Focus then finds none.
    if (IsIn(Claimed)) user.SetGuideQuestFocus(user.GetGuideQuestFocusStep() + 1, InProgress);
}
