#include "Newcomer.h"

#include <algorithm>

#include "beacons/GoldBeacon.h"
#include "beacons/UnlockBeaconBase.h"
#include "data/names/GuideQuestUpgradeScope.h"
#include "data/names/MineOf.h"
#include "data/names/MineToolType.h"
#include "data/names/MineToolUpgradeType.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/FacilityUpgradeLevelData.h"
#include "data/tables/MineToolData.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "data/tables/MineToolDiggingSpeedData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/PlayerUpgradeLevelData.h"
#include "data/tables/WeaponData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"
#include "goods/MineToolUnlockPickup.h"
#include "mine/OreContainer.h"
#include "mine/TeleportCave.h"
#include "offers/FieldRewardOfferObject.h"
#include "player/PlayerMineCarryActor.h"
#include "save/SnapshotEntries.h"
#include "save/UserCacheService.h"
#include "screens/BigBuyerUIPresenter.h"
#include "screens/DialogUIPresenter.h"
#include "screens/GuideQuestUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "screens/MineToolUIPresenter.h"
#include "screens/PopupFieldRewardOfferUIPresenter.h"
#include "screens/UpgradePopupPresenter.h"
#include "screens/UpgradeSlot.h"
#include "screens/WorkbenchUIPresenter.h"
#include "screens/WorkerUpgradeUIPresenter.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/Door.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/SpecialCustomerIntent.h"
#include "shop/TrainingCenter.h"
#include "shop/Workbench.h"
#include "uikit/DimOverlayView.h"

static constexpr MineType mines[] = {MineType::Gold, MineType::Silver, MineType::Bronze};  // the best first
static constexpr MineToolType mineTools[] = {MineToolType::Drill, MineToolType::Hammer, MineToolType::Pickaxe};

void Newcomer::PlayOn() {
    curve.emplace_back(MinutesPlayed(), Earned());
    if (!IsInTown()) return WorkInMine(MineOf(Phase().CurrentPlaygroundType()));
    EmptyHands();  // of what he has taken along in passing
    if (PressWhatIsShown() || TakeGift()) return;
    FollowCard();
    if (Shop(MineType::None)) return;
    TakeBestTool();
    for (const auto chore : {&Newcomer::TakeGold, &Newcomer::ServeBigBuyer, &Newcomer::Mend, &Newcomer::Serve,
                             &Newcomer::FillShelf, &Newcomer::Forge, &Newcomer::FetchOre})
        if ((this->*chore)()) return;
    Dig(ChooseMine());
}

void Newcomer::GoTo(Vector3 place) {
    for (int i = 0; i < 4; ++i) {
        PressWhatIsShown();
        PlayTest::GoTo(place);
        const auto isAt = [&](Vector3 there) { return (there - Miner()).Length() < 1.5f; };
        const std::vector<Vector3>& way = game->scene.services.Get<WalkMap>().Find(Miner(), place);
        if (isAt(place) || way.empty() || isAt(way.back())) return;  // large things are touched at their edge
        Play(5);  // something on the way has kept him busy, such as a broken dummy
        Walk(Miner() + Vector3{i % 2 == 0 ? -1.0f : 1.0f, 0, 1}, 1);  // or he has run against a corner
    }
}

std::string Newcomer::Situation() const {
    std::string text = " He stands at " + std::to_string(Miner().x) + ", " + std::to_string(Miner().z) + " after " +
                       std::to_string(MinutesPlayed()) + " minutes, and sees";
    for (const auto& [type, name] : NamesOf(UIType{}))
        if (game->bootstrap->ui.IsOpen(type)) text += " " + std::string(name);
    return text;
}

bool Newcomer::Walk(Vector3 place, float seconds) {
    PressWhatIsShown();
    return WalkTo(place, seconds);
}

// ---- the screen

bool Newcomer::PressWhatIsShown() {
    WatchFilm();
    int pressed = 0;
    for (const Button* button = ShownButton(); button && pressed < 9; button = ShownButton(), ++pressed) {
        Tap(*button);
        WatchFilm();
        Play(2.5f);  // some menus that were only opened to learn close by themselves
    }
    if (pressed == 0) return false;
    EXPECT_LT(pressed, 9) << "The hand points at something that is of no use." << Situation();
    return true;
}

// What the hand points at, or the way out of what covers the world.
const Button* Newcomer::ShownButton() const {
    const UIService& ui = game->bootstrap->ui;
    const Button* shown = nullptr;
    if (ui.IsOpen(UIType::PopupDialogUI)) {
        shown = ui.Get<UIPresenterBase>(UIType::PopupDialogUI)->Object().Need<DialogUIView>().btnNext.Get();
    } else if (ui.IsOpen(UIType::PopupBigBuyerUI)) {
        const auto& order = *ui.Get<UIPresenterBase>(UIType::PopupBigBuyerUI)->Object().Find<BigBuyerUIView>();
        shown = &(order.btnGet->isInteractable ? *order.btnGet : *order.btnClose);
    } else if (ui.IsOpen(UIType::PopupFieldRewardOfferUI)) {
        const auto& gift = ui.Get<UIPresenterBase>(UIType::PopupFieldRewardOfferUI)->Object();
        shown = gift.Need<PopupFieldRewardOfferUIView>().btnConfirm.Get();
    } else if (ui.IsOpen(UIType::TutorialGuideUI)) {
        SceneObject& guide = ui.Get<UIPresenterBase>(UIType::TutorialGuideUI)->Object();
        const auto target = guide.Need<DimOverlayView>().TargetPlace();
        game->ui.ForEachSeen([&](const Seen& seen) {
            const Button* button = seen.widget->Object().Find<Button>();
            if (target && button && !seen.widget->touchHole &&
                target->Contains(game->ui.ScreenPlaceOf(*seen.widget).Center()))
                shown = button;
        });
    }
    for (const auto& [popup, name] : NamesOf(UIType{}))
        if (!shown && name.starts_with("Popup") && ui.IsOpen(popup)) shown = FindClose(popup);
    return shown;
}

const Button* Newcomer::FindClose(UIType popup) const {
    const Button* close = nullptr;
    game->bootstrap->ui.Get<UIPresenterBase>(popup)->Object().VisitTree([&](SceneObject& object) {
        if (object.name == "close" && object.IsActive()) close = object.Find<Button>();
    });
    return close;
}

// Scrolls until it can be pressed.
const Button* Newcomer::FindOffer(UIType popup, int id) const {
    SceneObject& screen = game->bootstrap->ui.Get<UIPresenterBase>(popup)->Object();
    for (UpgradeSlot* slot : screen.FindInChildren<UpgradeSlot>()) {
        if (slot->ID() != id || !slot->Object().IsActive()) continue;
        const Button* button = &slot->Object().Need<Button>();
        const Widget* widget = button->Object().Find<Widget>();
        if (game->ui.Hit(widget->Place().Center() * game->ui.PixelsPerUnit()) == widget) return button;
    }
    return nullptr;
}

bool Newcomer::BuyInMenu(const Button& menu, UIType popup, int id) {
    Tap(menu);
    Play(0.5f);
    const UIService& ui = game->bootstrap->ui;
    if (!ui.IsOpen(popup)) return false;
    const auto& view = *ui.Get<UIPresenterBase>(popup)->Object().Find<UpgradePopupView>();
    const Button* offer = FindOffer(popup, id);
    if (const auto* workers = dynamic_cast<const WorkerUpgradeUIView*>(&view))
        for (const auto& tab : workers->tabs) {
            if (offer) break;
            Tap(*tab.button);
            offer = FindOffer(popup, id);
        }
    for (int i = 0; i < 10 && !offer; ++i) {
        view.list->ScrollBy(200);
        Play(0.1f);
        offer = FindOffer(popup, id);
    }
    const int gold = User().GetGold();
    const int upgrades = User().GetTotalUpgradeCount(GuideQuestUpgradeScope::All);
    if (offer) Tap(*offer);
    Tap(*view.btnClose);
    Play(0.5f);
    EXPECT_GT(User().GetTotalUpgradeCount(GuideQuestUpgradeScope::All), upgrades)
        << "Upgrade " << id << " of " << ToText(popup) << " can't be bought with " << gold << " gold." << Situation();
    return User().GetTotalUpgradeCount(GuideQuestUpgradeScope::All) > upgrades;
}

// Three a day are free. For all others he watches a film.
bool Newcomer::TakeGift() {
    const auto gifts = game->scene.Root().FindInChildren<FieldRewardOfferObject>();
    const auto gift = std::ranges::find_if(gifts, [&](const auto* offer) {
        return offer->Object().IsActive() && (offer->Object().WorldPosition() - Miner()).Length() < 60;
    });
    if (gift == gifts.end()) return false;
    const Vector3 place = (*gift)->Object().WorldPosition();
    if (IsInTown()) {
        GoTo(place);
    } else {
        WalkRound(place);
    }
    Play(0.5f);
    return PressWhatIsShown();
}

// ---- the card with his quest

// He looks where it leads when it is new, when he has bought what it led to, when he has come into the mine that it
// showed, and now and then.
void Newcomer::FollowCard() {
    const int quest = User().GetGuideQuestFocusStep();
    if (quest != followed) {
        followed = quest;
        asked.clear();
        looksAgain = 0;
    }
    SceneObject& screen = game->ui.Root().FindInChildren<GuideQuestUIPresenter>().front()->Object();
    const Button& card = *screen.FindInChildren<Button>().front();
    if (!card.Object().IsActive() || !card.isInteractable || !asked.empty() || MinutesPlayed() < looksAgain) return;
    looksAgain = MinutesPlayed() + 5;
    leadsTo = MineType::None;
    Tap(card);
    Vector3 shown = Miner();
    PlayUntil(10, [&] {
        if ((LooksAt() - Miner()).Length() > (shown - Miner()).Length()) shown = LooksAt();
        return !Phase().GetCameraFollow()->IsPingPongPlaying();
    });
    const auto isShown = [&](const SceneObject& thing) { return (thing.WorldPosition() - shown).Length() < 1.5f; };
    for (const auto& [target, pad] : World().GetUnlockBeacons())
        if (pad && pad->Object().IsActive() && isShown(pad->Object())) asked = ToText(target);
    for (const MineType mine : mines)
        if (asked.empty() && isShown(*World().FindPlaceObject(MinePlaces::GetEntrancePlaceType(mine)))) leadsTo = mine;
    if (asked.empty()) asked = Fingered();
    const MineType here = MineOf(Phase().CurrentPlaygroundType());
    if (asked.empty() && !IsInTown() &&
        Mine(here).GetRoom(Mine(here).GetRoomNoAtWorldPosition(shown))->ContainsWorldPosition(shown))
        leadsTo = here;  // to a rock, or a door that is still closed
    PressWhatIsShown();  // the menu that has opened
}

// ---- shopping

// Cheap things first. New places attract more than upgrades, better weapons more than other upgrades.
std::vector<Newcomer::Wish> Newcomer::Wishes() {
    std::vector<Wish> wishes;
    WishForPads(wishes);
    WishForUpgrades(wishes);
    WishForFacilities(wishes);
    WishForTools(wishes);
    for (Wish& wish : wishes)
        if (wish.name == asked) wish.appeal *= obeysCard ? 0 : 0.75f;
    std::ranges::sort(wishes, {}, [](const Wish& wish) { return std::pair(wish.appeal, wish.name); });
    return wishes;
}

void Newcomer::WishForPads(std::vector<Wish>& wishes) {
    const auto add = [&](UnlockBeaconBase* pad, MineType mine) {
        if (!pad || !pad->Object().IsActive() || pad->IsCompleted() || pad->RequireLevel() > User().GetLevel()) return;
        if (mine != MineType::None &&
            !Mine(mine).IsRoomUnlocked(Mine(mine).GetRoomNoAtWorldPosition(pad->Object().WorldPosition())))
            return;  // behind a gate
        const int price = pad->RemainingAmount();
        const bool isGold = pad->Payment().type == UnlockPaymentType::Gold;
        if (!isGold && (pad->Payment().type != UnlockPaymentType::SpecialOre || price > User().GetSpecialOre())) return;
        wishes.push_back({std::string(ToText(pad->UnlockTarget())), isGold ? price : 0,
                          static_cast<float>(isGold ? price : 0) * 0.4f, mine,
                          [this, pad, mine] { return Pay(*pad, mine); }});
    };
    for (const auto& [target, pad] : World().Town->UnlockBeacons()) add(pad.Get(), MineType::None);
    for (const MineType mine : mines)
        for (const auto& [place, beacon] : Mine(mine).Beacons()) add(dynamic_cast<UnlockBeaconBase*>(beacon), mine);
}

void Newcomer::WishForUpgrades(std::vector<Wish>& wishes) {
    const InGameUIView& hud = game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View();
    const auto add = [&](std::string name, int gold, int star, float liking, const Button& menu, UIType popup, int id) {
        if (star <= User().GetSpecialOre())
            wishes.push_back({std::move(name), gold, static_cast<float>(gold) * liking, MineType::None,
                              [this, &menu, popup, id] { return BuyInMenu(menu, popup, id); }});
    };
    if (User().IsContentsUnlocked(ContentsUnlockType::PlayerUpgrade))
        for (const PlayerUpgradeData& upgrade : Design().GetPlayerUpgradeDataList()) {
            const int level = User().GetPlayerUpgradeLevel(upgrade.PlayerUpgradeType);
            const auto* now = Design().TryGetPlayerUpgradeLevelData(upgrade.ID, level);
            if (now && Design().TryGetPlayerUpgradeLevelData(upgrade.ID, level + 1) &&
                User().IsConditionSatisfied(upgrade.ConditionType, upgrade.ConditionValue))
                add(ToText(upgrade.PlayerUpgradeType), now->Cost, now->CostSP, 1, *hud.playerUpgrade.button,
                    UIType::PopupPlayerUpgradeUI, upgrade.ID);
        }
    if (User().IsContentsUnlocked(ContentsUnlockType::WorkerUpgrade))
        for (const WorkerUpgradeData* upgrade : Design().GetWorkerUpgradeDataList()) {
            const int level = User().GetWorkerUpgradeLevel(upgrade->PlaceType);
            const auto* now = Design().TryGetWorkerUpgradeLevelData(upgrade->ID, level);
            if (now && Design().TryGetWorkerUpgradeLevelData(upgrade->ID, level + 1) && IsThere(upgrade->PlaceType) &&
                User().IsConditionSatisfied(upgrade->ConditionType, upgrade->ConditionValue))
                add(ToText(upgrade->PlaceType), now->Cost, now->CostSP, 1, *hud.workerUpgrade.button,
                    UIType::PopupWorkerUpgradeUI, upgrade->ID);
        }
    if (User().IsContentsUnlocked(ContentsUnlockType::WeaponUpgrade))
        for (const WeaponData& weapon : Design().GetWeaponDataList()) {
            const int step = User().GetWeaponUpgradeStep(weapon.ID);
            const auto* now = Design().TryGetWeaponUpgradeData(weapon.ID, step);
            if (now && Design().TryGetWeaponUpgradeData(weapon.ID, step + 1) &&
                IsThere(GetWeaponWorkbenchPlaceType(weapon.ID)))
                add(ToText(static_cast<ProductType>(weapon.ID - 1)), now->UpgradeCost, 0, 0.7f,
                    *hud.weaponUpgrade.button, UIType::PopupWeaponUpgradeUI, weapon.ID);
        }
}

void Newcomer::WishForFacilities(std::vector<Wish>& wishes) {
    for (const auto& [place, name] : NamesOf(PlaceType{})) {
        const FacilityType facility = GetFacilityType(place);
        const auto unlocked = facility == FacilityType::DisplayStand ? ContentsUnlockType::DisplayStandUpgrade
                                                                     : ContentsUnlockType::TrainingDummyUpgrade;
        if (facility == FacilityType::None || !IsThere(place) || !User().IsContentsUnlocked(unlocked)) continue;
        const auto type = static_cast<FacilityUpgradeType>(facility);
        const int level = User().GetFacilityUpgradeLevel(place, type);
        const auto* now = Design().TryGetFacilityUpgradeLevelData(type, level);
        if (!now || !Design().TryGetFacilityUpgradeLevelData(type, level + 1)) continue;
        const bool isFree = User().IsFreeFacilityUpgrade(place);
        const auto* dummy = World().FindFurniture<TrainingDummy>(place);
        if ((!isFree && now->CostSP > User().GetSpecialOre()) || (dummy && dummy->IsBroken())) continue;
        const int price = isFree ? 0 : now->Cost;
        wishes.push_back({std::string(name), price, static_cast<float>(price), MineType::None,
                          [this, place, id = static_cast<int>(type)] { return BuyAtFacility(place, id); }});
    }
}

void Newcomer::WishForTools(std::vector<Wish>& wishes) {
    if (!IsThere(PlaceType::Workbench)) return;
    const auto add = [&](const MineToolData& tool, const auto* next, int row, MineToolUpgradeType what) {
        if (next && next->CostSP <= User().GetSpecialOre())
            wishes.push_back({ToText(tool.Type) + ToText(what), next->Cost, static_cast<float>(next->Cost),
                              MineType::None, [this, id = tool.ID, row] { return BuyAtWorkbench(id, row); }});
    };
    const MineToolData& tool = *Design().GetMineToolData(User().GetEquippedMineToolID());
    const int power = User().GetMineToolDiggingPowerLevel(tool.ID);
    const int speed = User().GetMineToolDiggingSpeedLevel(tool.ID);
    add(tool, Design().TryGetMineToolDiggingPowerData(tool.ID, power + 1), 0, MineToolUpgradeType::DiggingPower);
    add(tool, Design().TryGetMineToolDiggingSpeedData(tool.ID, speed + 1), 1, MineToolUpgradeType::DiggingSpeed);
}

// The first wish that is too dear ends the list: he saves for it.
std::optional<Newcomer::Wish> Newcomer::NextPurchase(MineType here) {
    int left = User().GetGold();
    std::vector<Wish> wishes = Wishes();
    if (lovesDearThings) {
        std::erase_if(wishes, [&](const Wish& wish) { return wish.price > left; });
        std::ranges::sort(wishes, {}, [](const Wish& wish) { return std::pair(-wish.price, wish.name); });
    }
    for (Wish& wish : wishes) {
        left -= wish.price;
        if (left < 0) break;
        if (wish.mine == here) return std::move(wish);
    }
    return {};
}

bool Newcomer::Shop(MineType here) {
    const auto wish = NextPurchase(here);
    if (!wish || !wish->buy()) return false;
    Remember(wish->name, wish->price);
    if (wish->name == asked) {
        asked.clear();
        looksAgain = 0;
    }
    return true;
}

void Newcomer::Remember(const std::string& name, int price) {
    const auto halfAnHourAgo =
        std::ranges::find_if(curve, [&](const auto& point) { return point.first > MinutesPlayed() - 30; });
    const float minutes = halfAnHourAgo == curve.end() ? 1 : std::max(1.0f, MinutesPlayed() - halfAnHourAgo->first);
    const int before = halfAnHourAgo == curve.end() ? 0 : halfAnHourAgo->second;
    purchases.push_back({name, price, MinutesPlayed(), static_cast<float>(Earned() - before) / minutes});
}

bool Newcomer::Pay(UnlockBeaconBase& pad, MineType mine) {
    const Vector3 place = pad.Object().WorldPosition();
    if (mine == MineType::None) {
        GoTo(place);
    } else {
        GoToRoom(mine, Mine(mine).GetRoomNoAtWorldPosition(place));
        WalkRound(place);
        if ((place - Miner()).Length() > 2) return false;  // rocks were in his way, or the way out
    }
    const auto isPaid = [&] { return pad.IsCompleted(); };
    bool isBought = PlayUntil(6, isPaid);
    if (!isBought) {  // something was shown to him meanwhile
        PressWhatIsShown();
        WaitForCamera();
        isBought = PlayUntil(6, isPaid);
    }
    EXPECT_TRUE(isBought) << ToText(pad.UnlockTarget()) << " can't be paid." << Situation();
    Play(2);  // he looks at it
    return isBought;
}

bool Newcomer::BuyAtFacility(PlaceType place, int id) {
    SceneObject& facility = *World().FindPlaceObject(place);
    const auto level = [&] { return User().GetFacilityUpgradeLevel(place, static_cast<FacilityUpgradeType>(id)); };
    const int before = level();
    GoTo(facility);
    const auto* upgradable = facility.Find<IFacility>();
    const auto* dummy = facility.Find<TrainingDummy>();
    const bool isShown = PlayUntil(3, [&] { return upgradable->IsFacilityUpgradeButtonVisible(); });
    if (level() != before) return false;  // a big buyer has thanked him with it
    EXPECT_TRUE(isShown || (dummy && dummy->IsBroken()))
        << "Nobody sees how to upgrade " << ToText(place) << "." << Situation();
    return isShown && BuyInMenu(*upgradable->FacilityUpgradeButtonRect().Object().Find<Button>(),
                                UIType::PopupFacilityUpgradeUI, id);
}

bool Newcomer::BuyAtWorkbench(int toolID, int row) {
    const auto& bench = *World().FindFurniture<Workbench>(PlaceType::Workbench);
    GoTo(bench.Object());
    Play(1);
    if (PressWhatIsShown()) return false;  // a lesson has begun meanwhile
    Tap(*bench.ButtonRect().Object().Find<Button>());
    if (Phase().IsSequenceRunning()) return false;  // a scene has
    const UIService& ui = game->bootstrap->ui;
    EXPECT_TRUE(ui.IsOpen(UIType::PopupWorkbenchUI)) << "Nobody can use the workbench." << Situation();
    if (!ui.IsOpen(UIType::PopupWorkbenchUI)) return false;
    const auto& view = *ui.Get<UIPresenterBase>(UIType::PopupWorkbenchUI)->Object().Find<WorkbenchUIView>();
    Tap(*view.tabs[toolID - 1].button);
    const auto level = [&] {
        return User().GetMineToolDiggingPowerLevel(toolID) + User().GetMineToolDiggingSpeedLevel(toolID);
    };
    const int before = level();
    Tap(view.list->CellOf(row)->Need<Button>());
    Tap(*view.btnClose);
    EXPECT_GT(level(), before) << "The workbench sells nothing." << Situation();
    return level() > before;
}

// The newest digs best.
void Newcomer::TakeBestTool() {
    const auto tool = std::ranges::find_if(
        mineTools, [&](MineToolType type) { return User().IsMineToolUnlocked(Design().GetMineToolData(type)->ID); });
    if (tool == std::end(mineTools) || User().GetEquippedMineToolID() == Design().GetMineToolData(*tool)->ID) return;
    const UIService& ui = game->bootstrap->ui;
    Tap(*ui.Get<InGameUIPresenter>(UIType::InGameUI)->View().mineTool.button);
    if (!ui.IsOpen(UIType::PopupMineToolUI)) return;
    const auto& view = *ui.Get<UIPresenterBase>(UIType::PopupMineToolUI)->Object().Find<MineToolUIView>();
    Tap(*std::ranges::find(view.tabs, *tool, &MineToolPopupView::Tab::tool)->button);
    Tap(*view.btnEquip);
    Tap(*view.btnClose);
}

// ---- chores

int Newcomer::Earned() const {
    return static_cast<int>(User().GetUserProgressRecord(UserProgressRecordType::GoldEarnedAmount));
}

// Once a cashier is there, only now and then.
bool Newcomer::TakeGold() {
    if (IsThere(PlaceType::Worker_Cashier) && MinutesPlayed() < lastVisit + 0.67f) return false;
    for (const SaleType place : {SaleType::CashCounter, SaleType::TrainingCenter}) {
        GoldBeacon* gold = World().GetGoldBeacon(place);
        if (!gold || gold->StoredGold() == 0) continue;
        const int before = User().GetGold();
        GoTo(gold->Object());
        PlayUntil(2, [&] { return User().GetGold() > before; });
        if (Earned() > 0) firstGold = std::min(firstGold, MinutesPlayed());
        return User().GetGold() > before;
    }
    lastVisit = MinutesPlayed();
    return false;
}

SpecialCustomerEntity* Newcomer::WaitingBuyer() const {
    for (auto* buyer : game->scene.Root().FindInChildren<SpecialCustomerEntity>())
        if (buyer->Object().IsActive() && buyer->CurrentState() == SpecialCustomerEntity::State::OrderWait &&
            !buyer->IsFullyFulfilled() && !(hopelessBuyer == buyer) && FindGoodsFor(*buyer))
            return buyer;
    return nullptr;
}

const SceneObject* Newcomer::FindGoodsFor(const SpecialCustomerEntity& buyer) const {
    if (const auto* weapons = dynamic_cast<const SpecialCustomerIntentForProduct*>(&buyer.Intent())) {
        for (const CraftMakingStand* forge : Forges())
            if (forge->Type() == weapons->Product && forge->OutputStand().HasProduct())
                return &forge->OutputStand().Object();
        return nullptr;
    }
    const auto& ores = dynamic_cast<const SpecialCustomerIntentForOre&>(buyer.Intent());
    for (const SpecialOreRequirement& wanted : ores.Requirements) {
        if (std::ranges::count(buyer.Received(), wanted.oreType) >= wanted.quantity) continue;
        const OreStand* stand = World().GetTargetOreStand(wanted.oreType);
        const auto ore = stand->CaptureOreSnapshot();  // the last ones lie on top
        const auto reach = std::min<std::size_t>(ore.size(), World().Player->Status().HandCapacity());
        if (std::ranges::count(ore.end() - reach, ore.end(), wanted.oreType, &OreStackSnapshotEntry::oreType))
            return &stand->Object();
    }
    return nullptr;
}

// He pays more than the shop.
bool Newcomer::ServeBigBuyer() {
    SpecialCustomerEntity* buyer = WaitingBuyer();
    if (!buyer) return false;
    const auto before = buyer->Received().size();
    GoTo(*FindGoodsFor(*buyer));
    Play(2);
    GoTo(buyer->Object().World().Point({0, 0, 1}));
    PlayUntil(4, [&] { return !HasFullHands(); });
    if (buyer->Received().size() == before) hopelessBuyer = buyer;
    return true;
}

bool Newcomer::Mend() {
    const auto* center = World().FindBuilt<TrainingCenter>(PlaceType::Facility_TrainingCenter);
    if (!center || IsThere(PlaceType::Worker_Repairer_01)) return false;
    const auto broken = std::ranges::find_if(
        center->Dummies(), [](const auto& dummy) { return dummy->Object().IsActive() && dummy->IsBroken(); });
    if (broken == center->Dummies().end()) return false;
    GoTo((*broken)->Object());
    return PlayUntil(15, [&] { return !(*broken)->IsBroken(); });
}

bool Newcomer::Serve() {
    const auto* counter = World().FindBuilt<CashCounter>(PlaceType::Facility_CashCounter);
    const auto* center = World().FindBuilt<TrainingCenter>(PlaceType::Facility_TrainingCenter);
    const auto isDone = [&] { return !counter->HasCustomer() || (center && center->IsFull()); };
    if (!counter || counter->HasCasher() || isDone()) return false;
    GoTo(counter->CashierZone());
    PlayUntil(30, isDone);
    return true;
}

std::vector<CraftMakingStand*> Newcomer::Forges() const {
    std::vector<CraftMakingStand*> forges;
    for (const PlaceType place : {PlaceType::Workbench_Sword, PlaceType::Workbench_Axe, PlaceType::Workbench_Hammer})
        if (auto* forge = World().FindBuilt<CraftMakingStand>(place)) forges.push_back(forge);
    return forges;
}

DisplayStand* Newcomer::ShelfWithSpace(ProductType weapon) const {
    for (FurnitureBase* furniture : World().FurnitureBases)
        if (auto* shelf = dynamic_cast<DisplayStand*>(furniture);
            shelf && shelf->Object().IsActive() && shelf->Type() == weapon && !shelf->IsFull())
            return shelf;
    return nullptr;
}

bool Newcomer::FillShelf() {
    const int few = IsThere(PlaceType::Worker_Display_01) ? 5 : 0;  // that is what the shelf keeper is there for
    for (const CraftMakingStand* forge : Forges()) {
        const DisplayStand* shelf = ShelfWithSpace(forge->Type());
        if (!shelf || forge->OutputStand().Count() <= few) continue;
        GoTo(forge->OutputStand().Object());
        PlayUntil(2, [&] { return !forge->OutputStand().HasProduct(); });
        GoTo(shelf->Object());
        PlayUntil(3, [&] { return !HasFullHands(); });
        EmptyHands();
        return true;
    }
    return false;
}

bool Newcomer::Forge() {
    for (const CraftMakingStand* forge : Forges()) {
        const auto isDone = [&] {
            return (!forge->MaterialStand().HasMaterial() && !forge->HasOre()) || forge->OutputStand().Count() > 10;
        };
        if (forge->HasMaker() || isDone()) continue;
        GoTo(forge->ZoneTransform());
        return PlayUntil(60, isDone);
    }
    return false;
}

bool Newcomer::FetchOre() {
    for (const CraftMakingStand* forge : Forges())
        for (const OreType ore : {OreType::Gold, OreType::Silver, OreType::Bronze}) {
            const OreStand* stand = World().GetTargetOreStand(ore);
            if (forge->MaterialStand().MaterialCount() > 3 || !stand->HasMaterial()) continue;
            GoTo(stand->Object());
            PlayUntil(2, [&] { return stand->Count() == 0; });
            GoTo(forge->MaterialStand().Object());
            PlayUntil(3, [&] { return !HasFullHands(); });
            EmptyHands();
            return true;
        }
    return false;
}

// With something in his hands he can't work.
void Newcomer::EmptyHands() {
    if (!HasFullHands()) return;
    GoTo(*Phase().GetGuideFocusTarget(PlaceType::TrashCan));
    PlayUntil(5, [&] { return !HasFullHands(); });
}

// ---- the mine

// Where his card leads; else where he wants to buy something; else where ore is lacking; else the newest.
MineType Newcomer::ChooseMine() {
    const auto hasRocks = [&](MineType mine) { return RoomToDig(mine) > 0 || FindRock(mine); };
    if (leadsTo != MineType::None && hasRocks(leadsTo)) return leadsTo;
    for (const MineType mine : mines)
        if (NextPurchase(mine)) return mine;
    MineType best = MineType::Bronze;
    int least = INT_MAX;
    for (const MineType mine : mines) {
        const auto entrance = MinePlaces::GetEntrancePlaceType(mine);
        const int ore = World().GetTargetOreStand(OreOf(mine))->Count() / 20;
        if (!IsThere(entrance) || ore >= least || !hasRocks(mine)) continue;
        best = mine;
        least = ore;
    }
    return best;
}

void Newcomer::Dig(MineType mine) {
    const TeleportCave& cave = World().Town->GetTeleport(mine);
    GoTo(cave.Out());
    if (HasFullHands()) return;  // he has taken something along on the way
    WalkRound(cave.Beacon().Object().WorldPosition(), [&] { return !IsInTown(); });
    ASSERT_TRUE(PlayUntil(10, [&] { return !IsInTown(); })) << "He can't enter the mine." << Situation();
    Play(2);
    WorkInMine(mine);
}

void Newcomer::WorkInMine(MineType mine) {
    float end = MinutesPlayed() + 1;  // then the shop needs him
    for (const PlaceType worker : {PlaceType::Worker_Cashier, PlaceType::Worker_Sword, PlaceType::Worker_Display_01})
        if (IsThere(worker)) end += 0.5f;
    if (mine == leadsTo) looksAgain = 0;
    FollowCard();
    do {
        while (Shop(mine)) {
        }
        BreakRocks(mine);
        if (IsInTown()) return;
        TakeGift();
        PayWithOre(mine);
    } while (EmptyBackpack(mine) && MinutesPlayed() < end && !WaitingBuyer());
    const TeleportCave& exit = *Mine(mine).GetHighestUnlockedTeleportExit();
    GoToRoom(mine, Mine(mine).GetRoomNo(&exit));
    WalkRound(exit.Out().WorldPosition());
    WalkRound(exit.Beacon().Object().WorldPosition(), [&] { return IsInTown(); });
    ASSERT_TRUE(PlayUntil(10, [&] { return IsInTown(); })) << "He can't leave the mine." << Situation();
    Play(3);
}

// The last that has any rocks; 0: none.
int Newcomer::RoomToDig(MineType mine) const {
    int room = Mine(mine).RoomCount();
    while (room > 0 && !(Mine(mine).IsRoomUnlocked(room) && Mine(mine).GetRoomProgress(room) < 1)) --room;
    return room;
}

// When all rocks are gone, there may be endless ones.
const SceneObject* Newcomer::FindRock(MineType mine) const {
    if (const int room = RoomToDig(mine)) return Mine(mine).GetRoom(room)->TryGetNearestMineableRock(Miner());
    const SceneObject* endless = Mine(mine).GetImmortalRockObject();
    return endless && endless->IsActive() ? endless : nullptr;
}

// Until his backpack is full, or he gets at none.
void Newcomer::BreakRocks(MineType mine) {
    for (int misses = 0; !IsInTown() && !IsBackpackFull() && misses < 3;) {
        FetchTool(mine);
        const int room = RoomToDig(mine);
        if (room == 0 && !FindRock(mine)) return;
        GoToRoom(mine, room > 0 ? room : Mine(mine).RoomCount());  // rooms far away are empty
        const SceneObject* rock = FindRock(mine);
        if (!rock) return;
        const Vector3 place = rock->WorldPosition();
        const auto hits = [&] { return User().GetUserProgressRecord(UserProgressRecordType::RockAttackCount); };
        const std::int64_t start = hits();
        std::int64_t before = start;
        WalkRound(place, [&] { return hits() > before; });
        const auto isDone = [&] { return FindRock(mine) != rock || IsBackpackFull(); };
        for (; hits() > before && !isDone(); PlayUntil(3, isDone)) before = hits();
        Walk(place, 1);  // over what has fallen out
        misses = hits() > start ? 0 : misses + 1;
    }
}

// A better one may lie in a cave.
void Newcomer::FetchTool(MineType mine) {
    for (const auto* tool : Mine(mine).Object().FindInChildren<MineToolUnlockPickup>()) {
        const Vector3 place = tool->Object().WorldPosition();
        const int room = Mine(mine).GetRoomNoAtWorldPosition(place);
        if (!tool->Object().IsActive() || !Mine(mine).IsRoomUnlocked(room)) continue;
        GoToRoom(mine, room);
        WalkRound(place);
        Play(2);
        PressWhatIsShown();
    }
}

// He reads the gauge over his head: "10/10", or "71/46" when a larger backpack was only lent to him.
bool Newcomer::IsBackpackFull() const {
    const auto& gauge = *World().Player->Transform().FindInChildren<PlayerMineCarryActor>().front();
    const std::string& text = gauge.Object().FindInChildren<Label>().front()->Text();
    return std::atoi(text.c_str()) >= std::atoi(text.c_str() + text.find('/') + 1);
}

void Newcomer::PayWithOre(MineType mine) {
    for (const auto& [place, beacon] : Mine(mine).Beacons()) {
        auto* pad = dynamic_cast<UnlockBeaconBase*>(beacon);
        if (!pad || !pad->Object().IsActive() || pad->IsCompleted() || !HasFullHands()) continue;
        const int room = Mine(mine).GetRoomNoAtWorldPosition(pad->Object().WorldPosition());
        if (pad->Payment().GetOreType() != OreOf(mine) || !Mine(mine).IsRoomUnlocked(room)) continue;
        GoToRoom(mine, room);
        WalkRound(pad->Object().WorldPosition());
        if (PlayUntil(5, [&] { return pad->IsCompleted() || !HasFullHands(); }) && pad->IsCompleted())
            Remember(ToText(pad->UnlockTarget()), 0);
    }
}

// Whatever stands in his way, he passes on one side or the other.
void Newcomer::WalkRound(Vector3 place, const std::function<bool()>& isTrue) {
    const bool wasInTown = IsInTown();  // he may stumble into a cave
    const auto isDone = [&] { return isTrue() || IsInTown() != wasInTown; };
    for (int i = 0; i < 12; ++i) {
        const Vector3 ahead = Normalized(place - Miner());
        PressWhatIsShown();
        if (WalkTo(place, 2 + (place - Miner()).Length() / 3, isDone)) return;
        const float side = i % 2 == 0 ? 1.5f : -3;
        Walk(Miner() + Vector3{ahead.z, 0, -ahead.x} * side, 1.5f);
    }
}

// From door to door.
void Newcomer::GoToRoom(MineType mine, int room) {
    const auto placeOf = [&](int roomNo) { return Mine(mine).GetRoom(roomNo)->Object().WorldPosition(); };
    for (int here = Mine(mine).GetRoomNoAtWorldPosition(Miner()); here != room;) {
        const int next = here < room ? here + 1 : here - 1;
        const Vector3 ahead = Normalized(placeOf(next) - placeOf(here));
        const Vector3 door = Mine(mine).GetRoom(std::max(here, next))->EntranceDoor()->Object().WorldPosition();
        WalkRound(door - ahead);
        WalkRound(door + ahead * 1.5f);
        here = next;
    }
}

// Into the cart, if there is one. Then he sends it to the town.
bool Newcomer::EmptyBackpack(MineType mine) {
    const OreContainer& cart = Mine(mine).GetOreContainer();
    if (Mine(mine).GetHighestUnlockedOreContainerRoom() == 0) return false;
    GoToRoom(mine, Mine(mine).GetRoomNoAtWorldPosition(cart.Object().WorldPosition()));
    Walk(cart.Object().WorldPosition(), 8);
    const bool isEmpty = PlayUntil(5, [&] { return !HasFullHands(); });
    if (!PressWhatIsShown() && cart.HasStoredOre()) Tap(*cart.TransferButtonRect().Find<Button>());
    return isEmpty;
}
