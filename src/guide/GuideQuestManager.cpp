#include "guide/GuideQuestManager.h"

#include <algorithm>

#include "beacons/UnlockBeaconBase.h"
#include "contract/GuidanceEvents.h"
#include "contract/GuideQuestPlaceGroupResolver.h"
#include "contract/InGameConditions.h"
#include "contract/InGameEventRecordMapper.h"
#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "data/ResourceKey.h"
#include "data/names/GuideQuestStepState.h"
#include "data/tuning/GameConfig.h"
#include "engine/ui/CodeTexts.h"
#include "guide/GuideFocusRuntimeController.h"
#include "guide/GuideQuestShortcutResolver.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "save/UserCacheService.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"
#include "services/UIService.h"

using enum GuideQuestStepState;

GuideQuestManager::GuideQuestManager(Scene& scene, InGameOrder& order, UserCacheService& user,
                                     ResourceService& resources, SoundService& sound,
                                     const InGameConditionContext& player, const InGameConditionBeaconTracker& pads,
                                     GuideFocusRuntimeController& guideFocus)
    : scene(scene),
      order(order),
      user(user),
      sound(sound),
      player(player),
      pads(pads),
      quests(NeedSettings<GuideQuestDataGroupSO>(resources, "Data/GuideQuestDataGroup.asset")),
      config(*resources.GetGameConfig()),
      guideFocus(guideFocus),
      hint(order, scene.services.Get<UIService>(), pads, guideFocus) {}

const GuideQuestStepData* GuideQuestManager::Focus() const {
    return changes.empty() ? nullptr : quests.TryGet(user.GetGuideQuestFocusStep());
}

bool GuideQuestManager::IsIn(GuideQuestStepState state) const {
    return Focus() && user.GetGuideQuestFocusState() == state;
}

// Whatever a quest can ask for, one of these tells when it changes.
void GuideQuestManager::Start() {
    if (!changes.empty()) return;
    const auto listen = [this](auto& event) {
        changes.push_back(event.Subscribe([this](auto&&...) { Reevaluate(); }));
    };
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
    listen(user.OnUnlockPaymentChanged);
    listen(user.OnLevelChanged);
    listen(user.OnRocksChanged);
    listen(user.OnGuideQuestFocusProgressChanged);
    listen(user.OnGuideQuestFocusChanged);

    if (!IsDefined(user.GetGuideQuestFocusState()) || user.GetGuideQuestFocusStep() < 1)
        user.SetGuideQuestFocus(user.GetGuideQuestFocusStep(), InProgress);
    CompleteClaim();  // the game ended before the card did it
    Reevaluate();
    if (user.GetGuideQuestFocusStep() == 1) guideFocus->Focus({.targetKey = "GuideQuest"});
}

void GuideQuestManager::CleanUp() {
    if (guideFocus) guideFocus->ClearPointer();
    hint.SetAim({});
    changes.clear();
    card.reset();
}

// Ore comes and goes without a word.
void GuideQuestManager::Tick(float seconds) {
    constexpr float aMoment = 1;  // s
    hint.Tick(seconds);
    sinceLook += seconds;
    if (sinceLook < aMoment || !Focus()) return;
    sinceLook = 0;
    Reevaluate();
}

// ---- how far he is

// What counts from the quest's own beginning.
void GuideQuestManager::ReceiveEvent(const InGameEvent& event) {
    Count(CountOf(event));
    // Visits to a mine are counted without a word, and a pad that appears changes no record.
    if (dynamic_cast<const MineEvent*>(&event) || dynamic_cast<const UnlockBeaconEvent*>(&event)) Reevaluate();
}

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
        const auto way = wanted->accessType == GuideQuestMineAccessType::Exit ? MineEventType::ExitFromMine
                                                                              : MineEventType::EnterMine;
        return mine && mine->type == way && mine->mineType == wanted->mineType;
    }
    return 0;
}

void GuideQuestManager::Count(std::int64_t amount) {
    if (amount <= 0 || !IsIn(InProgress)) return;
    const auto* counting = dynamic_cast<const ScopedCountCondition*>(Focus()->condition.get());
    if (counting && counting->scope == GuideQuestRecordScope::Focus) user.AddGuideQuestFocusProgress(amount);
}

// Once it is paid, the card stays as it is until it has been looked at.
void GuideQuestManager::Reevaluate() {
    if (IsIn(Claimed)) return;
    const GuideQuestStepData* quest = Focus();
    if (IsIn(InProgress) && quest->condition && quest->condition->IsSatisfied(player))
        return user.SetGuideQuestFocus(user.GetGuideQuestFocusStep(), Reachable);  // and this comes again
    const GuideQuestUIState shown = CardState();
    if (card) card->Refresh(shown);
    hint.SetAim(FindAim(shown));
}

static const InGameShortcut* WayOf(const GuideQuestStepData& quest) {
    return quest.shortcuts.empty() ? nullptr : quest.shortcuts.front().get();
}

// None: it asks for something else.
UnlockBeacon GuideQuestManager::PadOf(const GuideQuestStepData& quest) const {
    const InGameShortcut* way = WayOf(quest);
    if (const auto* pad = dynamic_cast<const FocusUnlockBeaconShortcut*>(way)) return pad->unlockBeacon;
    const auto* group = dynamic_cast<const FocusPlaceGroupShortcut*>(way);
    return group ? pads.FindBuilderOf(
                       GuideQuestPlaceGroupResolver::FindFirstNotAtState(player, group->group, group->state))
                 : UnlockBeacon::None;
}

// Ore for the forges; or what brings the quest's own pad, as a press on the card shows it; or what that costs.
void GuideQuestManager::SayWhatIsMissing(const GuideQuestStepData& quest, GuideQuestUIState& state) const {
    const auto* place = dynamic_cast<const FocusPlaceShortcut*>(WayOf(quest));
    if (place && place->HasToDig(order)) state.firstKey = "UI_TEXT_QUEST_DIG_ORE"_text;
    const UnlockBeacon wanted = PadOf(quest);
    const UnlockBeacon first = pads.FindFirstOnTheWayTo(wanted);
    const UnlockBeaconBase* pad = pads.Find(first);
    if (!pad) return;
    if (pads.IsWaiting(first)) {
        const auto* rocks = dynamic_cast<const IRoomShareCondition*>(pads.WhatShows(first));
        if (!rocks) return;
        state.firstKey = CodeText<"UI_TEXT_QUEST_DIG_CAVE", 2>::Key();
        state.firstNumbers = {rocks->GetPercent(player), rocks->GetRoomNumber(player)};
        state.current = rocks->GetBrokenPercent(player);
        state.target = rocks->GetPercent(player);
        state.isPercent = true;
    } else if (first != wanted) {
        state.firstKey = ResourceKey::GetUnlockBeaconTitle(first);
    } else if (user.GetLevel() < pad->RequireLevel()) {
        state.firstKey = "UI_TEXT_LEVEL_FORMAT"_text1;
        state.firstNumbers = {pad->RequireLevel()};
    } else if (pad->Payment().type == UnlockPaymentType::Gold) {
        state.price = pad->RemainingAmount();
    }
}

// Later he knows that a press on the card shows the way. But while he digs, he forgets that he can pay for the next
// cave.
GuideQuestHint::Aim GuideQuestManager::FindAim(const GuideQuestUIState& shown) const {
    if (!IsIn(InProgress) || !shown.hasShortcut) return {};
    GuideQuestHint::Aim aim{.step = shown.step, .progress = shown.current};
    const UnlockBeacon first = pads.FindFirstOnTheWayTo(PadOf(*Focus()));
    const UnlockBeaconBase* pad = pads.Find(first);
    if (pads.IsWaiting(first)) {
        aim.progress = user.GetUserProgressRecord(UserProgressRecordType::RockBreakCount);  // until enough are gone
    } else if (pad) {
        aim.pad = first;
        aim.canPay = pad->CanBePaid();
    }
    const bool isInHisMine = pad && order.CurrentPlaygroundType() != PlaygroundType::OnGround &&
                             order.GetGuideFocusTarget(first) == &pad->Object();
    const bool isLed = shown.step <= config.guideQuestsWithHint || (isInHisMine && aim.canPay);
    return isLed ? aim : GuideQuestHint::Aim();
}

GuideQuestUIState GuideQuestManager::CardState() const {
    const GuideQuestStepData* quest = Focus();
    if (!quest) return {};
    const AnalyticsUserState::GuideQuestState counted = GetAnalyticsState();
    GuideQuestUIState state{.step = counted.step,
                            .titleKey = quest->titleKey,
                            .current = counted.current,
                            .target = counted.target,
                            .claimable = IsIn(Reachable),
                            .playCompletion = IsIn(Reachable) && config.guideQuestAutoClaimReward,
                            .rewardGold = quest->reward.gold,
                            .rewardSpecialOre = quest->reward.specialOre,
                            .hasShortcut = HasShortcut()};
    if (IsIn(InProgress)) SayWhatIsMissing(*quest, state);
    return state;
}

AnalyticsUserState::GuideQuestState GuideQuestManager::GetAnalyticsState() const {
    AnalyticsUserState::GuideQuestState state{.step = user.GetGuideQuestFocusStep(),
                                              .state = static_cast<int>(user.GetGuideQuestFocusState()),
                                              .focusProgressValue = user.GetGuideQuestFocusProgressValue()};
    const GuideQuestStepData* quest = Focus();
    const auto* progress = quest ? dynamic_cast<const IProgressCondition*>(quest->condition.get()) : nullptr;
    if (!progress) return state;
    state.target = progress->GetTarget(player);
    state.current = progress->GetCurrent(player);
    if (state.target > 0) state.current = std::min(state.current, state.target);
    return state;
}

// ---- the way there, and the reward

bool GuideQuestManager::HasShortcut() const { return Focus() && !Focus()->shortcuts.empty(); }

void GuideQuestManager::RequestShortcut() {
    if (!HasShortcut()) return;
    const GuideQuestStepData& quest = *Focus();
    guideFocus->ClearPointer();  // he has understood
    ExecuteAll(scene, quest.shortcuts, {order, player, pads, quest.shortcutDirect});
    if (const std::string offer = GuideQuestShortcutResolver::GetOfferKey(quest.condition.get()); !offer.empty())
        guideFocus->Focus({.targetKey = offer});
}

// All of it gets into the same save.
void GuideQuestManager::ClaimReward() {
    if (!IsIn(Reachable)) return;
    guideFocus->ClearPointer();
    const GuideQuestStepData& quest = *Focus();
    user.SetGuideQuestFocus(user.GetGuideQuestFocusStep(), Claimed);
    user.AddGold(quest.reward.gold);
    user.AddSpecialOre(quest.reward.specialOre);
    order.GiveExpToPlayer(quest.reward.exp, {});
    if (quest.rewardID > 0) order.TryApplyReceive(quest.rewardID);
    user.SaveDiectly();
    sound.PlaySoundEffect({.Key = "sfx_UI_Click_Buy_1", .Volume = 0.5f});
    order.OpenGuideQuestRewardCollect(quest.reward.gold, quest.reward.specialOre, quest.reward.exp);
}

void GuideQuestManager::CompleteClaim() {
    if (IsIn(Claimed)) user.SetGuideQuestFocus(user.GetGuideQuestFocusStep() + 1, InProgress);
}
