/*
 * Loads the data that leads a player through the game, and searches it for whatever would leave
 * him stuck. Load reads the files, and Explain gives a glossary the tests for names that occur in
 * them. FindUnreachable sends a JourneyWalk through the data three times: once doing everything at
 * once, then step by step as an eager player and as one who follows the guide. Each walk starts
 * with a player of its own and takes over only the faults and the faulty things found before, so
 * that one cause isn't told again by its effects. FindUntaught checks separately that workers have
 * rows for their lessons.
 */
#include "ingame/Journey.h"

#include <set>

#include "contract/GameNouns.h"
#include "contract/GuidanceCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/MineCommands.h"
#include "contract/ScreenCommands.h"
#include "contract/TradeEvents.h"
#include "data/ConstantValue.h"
#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/names/MineOf.h"
#include "data/names/MineUnlockBeaconResolver.h"
#include "data/tables/FacilityUpgradeData.h"
#include "data/tables/FieldRewardOfferData.h"
#include "data/tables/MineToolUnlockPickupData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Glossary.h"
#include "ingame/GuidanceCheck.h"
#include "ingame/PatientPlayer.h"
#include "kit/TextReading.h"
#include "save/UserDataRuntime.h"

static const std::string assetFolder = "content/journey/assets/";
static const std::string stepFile = "Data/OnboardingStepDataGroup";
static const std::string padFile = "Data/UnlockBeaconDataGroup";
static const std::string standaloneFile = "Data/StandAloneUnlockDataGroup";
static const std::string levelFile = "Data/LevelUnlockDataGroup";
static const std::string questFile = "Data/GuideQuestDataGroup";

// The glossary may be null; then the remark about quests is left out.
Journey Journey::Load(Glossary* glossary) {
    Journey journey;
    const auto load = [&](auto& settings, const std::string& name) {
        Fields::Load(settings, assetFolder + name + ".json", glossary);
    };
    load(journey.onboarding, stepFile);
    const auto isMissing = [](const std::string& track) {
        return !std::filesystem::exists(assetFolder + track + ".json");
    };
    // Names without a file are set aside first and erased next, and only then is the rest loaded.
    // So tracks[i] belongs to subStepTracks[i], and JourneyWalk pairs them by that index. If B has
    // no file among A, B and C, missingTracks gets B, and both lists hold A and C.
    std::ranges::copy_if(journey.onboarding.subStepTracks, std::back_inserter(journey.missingTracks), isMissing);
    std::erase_if(journey.onboarding.subStepTracks, isMissing);
    for (const std::string& track : journey.onboarding.subStepTracks) load(journey.tracks.emplace_back(), track);
    load(journey.pads, padFile);
    load(journey.standalone, standaloneFile);
    load(journey.byLevel, levelFile);
    const std::filesystem::path questPath = assetFolder + questFile + ".json";
    // A journey may do without quests: the group then stays empty, and CheckQuests finds nothing
    // to test.
    if (exists(questPath)) {
        load(journey.quests, questFile);
    } else if (glossary) {
        glossary->remark("There is no " + questPath.string() + ", and so no quest.");
    }
    journey.town = TownPlan::Load(glossary).layout;
    return journey;
}

static constexpr MineType allMines[] = {MineType::Bronze, MineType::Silver, MineType::Gold};

static int RoomCount(const DesignData& design, MineType mine) {
    return static_cast<int>(design.GetMineLayoutDesignData(mine)->Rooms.size());
}

// Another place stands there, which has been told.
static bool IsReadable(const TownPlan::Thing& thing) { return thing.place != PlaceType::None; }

// Tells whether a place exists. The commands for mines are asked which places they stand for, up
// to the greatest number of rooms that is supported. If the place is one of those, the design
// decides: with four rooms, what belongs to room 5 is refused. Otherwise the things in the town
// decide.
static bool HasPlace(const TownPlan::Layout& town, const DesignData& design, PlaceType place) {
    for (const MineType mine : allMines)
        for (int room = 1; room <= MineLayoutDesignData::MaxSupportedRoomCount; ++room)
            for (const PlaceType inRoom :
                 {UnlockMineRoomCommand(OreOf(mine), room).Place(), UnlockMineExitCommand(OreOf(mine), room).Place(),
                  BuildOreContainerCommand(OreOf(mine), room).Place(),
                  BuildDynamiteBoxCommand(OreOf(mine), room).Place()})
                if (inRoom == place) return room <= RoomCount(design, mine);
    // A thing whose own place couldn't be read may be the one that is asked for. The answer is yes
    // then, as a no would be a second fault with the same cause.
    for (const TownPlan::Thing& thing : town.things)
        if (thing.place == place || !IsReadable(thing)) return true;
    // Others are parts of something, unless things of their kind stand in the town, as workers do.
    const std::string name = ToText(place);
    // TrainingDummy_01 is of the kind TrainingDummy_. A name without an underscore gives an empty
    // kind, since npos + 1 is 0; every name starts with that, so it is refused as soon as the town
    // holds anything.
    const std::string kind = name.substr(0, name.find('_') + 1);
    return std::ranges::none_of(town.things, [&](const auto& thing) { return ToText(thing.place).starts_with(kind); });
}

// Without a journey each name is accepted. The tests refer to the journey and the design instead
// of copying them, so both have to live as long as the glossary may ask.
void Journey::Explain(Glossary& glossary, const Journey* journey, const DesignData& design) {
    const auto explain = [&](const Noun& noun, auto knows) {
        glossary.ExplainData(noun, [=](const auto& asked) { return !journey || knows(asked.name); });
    };
    explain(APlace, [=, &design](const std::string& name) {
        return HasPlace(journey->town, design, FromText<PlaceType>(name).value_or(PlaceType::None));
    });
    // A name that can't be read becomes None, and is then looked up like any other.
    explain(APad, [=](const std::string& name) {
        return journey->pads.TryGet(FromText<UnlockBeacon>(name).value_or(UnlockBeacon::None)) != nullptr;
    });
    explain(AWorker, [&design](const std::string& name) {
        return design.GetWorkerUpgradeData(FromText<PlaceType>(name).value_or(PlaceType::None)) != nullptr;
    });
    // 0 is accepted without a row. Text that is no number is looked up as 0 and needs one.
    explain(AReward, [&design](const std::string& name) {
        return name == "0" || design.GetReceiveData(ToNumber<int>(name).value_or(0)) != nullptr;
    });
    explain(ATrack, [=](const std::string& name) {
        return std::ranges::count(journey->tracks, name, &OnboardingSubStepDataSO::subStepKey) > 0;
    });
}

namespace {

// A row of steps: the main ones, or a track beside them.
struct StepRow {
    // Of two, the later one; one that is disabled if there is no other, as that is told already.
    const OnboardingStepData* Find(int number) const {
        const OnboardingStepEntry* found = nullptr;
        // An enabled entry replaces whatever was found before it. A disabled one is taken only if
        // nothing, or another disabled one, was found.
        for (const OnboardingStepEntry& entry : steps)
            if (entry.step == number && (!found || found->isDisabled || !entry.isDisabled)) found = &entry;
        return found ? &found->data : nullptr;
    }
    // Disabled steps don't count: with 1, 2 and a disabled 3, the last one is 2. A row without
    // enabled steps gives 0, so loops from 1 up to it do nothing.
    int Last() const {
        int last = 0;
        for (const OnboardingStepEntry& entry : steps) last = std::max(last, entry.isDisabled ? 0 : entry.step);
        return last;
    }

    // These are the journey's own entries, not copies, so the journey has to outlive the walk.
    const std::vector<OnboardingStepEntry>& steps;
    std::string file;
    std::string key = {};                         // of a track
    int step = 1;                                 // where the player is
    const OnboardingStepData* running = nullptr;  // he has begun it
    bool isPadPaid = false;                       // since then, the one that it waits for
};

// A pad with all that the walk knows of it. Where it stands and what opens it is found once, in
// the constructor. isArmed and isPaid change on the way, and only from false to true.
struct PadOnWay {
    const UnlockBeaconData& data;
    const ConditionalBeaconData* gate = nullptr;  // shows it by itself
    std::string gateFile = {};
    bool isInTown = false;
    MineType mine = MineType::None;  // or there, in a room
    int room = 0;
    bool isArmed = false;  // a command has shown it
    bool isPaid = false;
};

// Finds what no player could ever reach: from a new game, it takes every step, pays every pad and enters every room, by
// rules alone. It is no game of its own: it asks the game's conditions and events, and knows from commands what they
// leave in a save.
class JourneyWalk {
public:
    JourneyWalk(const Journey& journey, const DesignData& design) : journey(journey), design(design), player(design) {
        // The main steps have to be the first row, since BuyNext takes that one for the guide. The
        // pads have to be there before FindPadsInMines, which only adds mine and room to them.
        rows.push_back({journey.onboarding.mainSteps, stepFile});
        for (std::size_t i = 0; i < journey.tracks.size(); ++i)
            rows.push_back(
                {journey.tracks[i].steps, journey.onboarding.subStepTracks[i], journey.tracks[i].subStepKey});
        for (const UnlockBeaconData& data : journey.pads.datas) AddPad(data);
        FindPadsInMines();
    }

    // Does everything at once. What isn't there even then has a fault of its own.
    void FindMissing() {
        for (const std::string& pad : padsWithoutPrice) Tell(nullptr, pad);
        for (const std::string& track : journey.missingTracks)
            Tell(nullptr, assetFolder + stepFile + ".json, subStepTracks: there is no " + track);
        // The commands of all steps are done without asking for events or skip conditions. What
        // doesn't hold after that, and after all pads are paid, can't be brought about by any
        // order of play.
        for (StepRow& row : rows) {
            for (const OnboardingStepEntry& entry : row.steps)
                for (const auto* commands :
                     {&entry.data.commands, &entry.data.startCommands, &entry.data.completeCommands})
                    Do(*commands);
            // A finished row is saved as one past its last step, as GoOn leaves it, so conditions
            // that ask for progress see it as done.
            row.step = row.Last() + 1;
            SaveStep(row);
        }
        // Everything is paid before anything is checked, because one pad may build what another
        // waits for. CheckWhatItBuilds may still add a place to the save, so it comes before the
        // tools and the other checks.
        for (PadOnWay& pad : pads) Pay(pad);
        for (const PadOnWay& pad : pads) CheckWhatItBuilds(pad);
        PickUpTools();
        for (const StepRow& row : rows) CheckSteps(row);
        for (const PadOnWay& pad : pads) CheckPad(pad);
        CheckGuidance();
        CheckConditions();
        CheckQuests();
        CheckWorld();
    }

    // Does each thing when its time has come: an eager player buys whatever there is at once, another one only what the
    // guide shows him, as long as it does. Where he is stuck, he is helped, and goes on.
    void FindObstacles(bool isEager) {
        PickUpTools();
        // Goes on until neither a step nor a purchase is possible; then Help clears one obstacle
        // and it starts again. The order around || makes the difference between the players: the
        // eager one tries to buy first, the other only when no step moves. This ends because each
        // round finishes steps or pays pads, and none comes back.
        do {
            while (isEager ? BuyNext() || GoOnEverywhere() : GoOnEverywhere() || BuyNext()) {
            }
        } while (Help());
    }

    std::vector<std::string> faults;
    // Steps and pads are known by the address of their data in the journey. That stays the same
    // for all walks, while each walk makes its own StepRow and PadOnWay.
    std::set<const void*> faulty;  // steps and pads

private:
    void AddPad(const UnlockBeaconData& data) {
        PadOnWay& pad = pads.emplace_back(PadOnWay{data});
        // If several entries name the same beacon, the last one wins, and those by level come
        // after the standalone ones. gateFile goes with the winner, so that a fault names the
        // right file.
        for (const auto& [group, file] :
             {std::pair(&journey.standalone, &standaloneFile), {&journey.byLevel, &levelFile}})
            for (const ConditionalBeaconData& gate : group->datas)
                if (gate.beacon == data.beacon) {
                    pad.gate = &gate;
                    pad.gateFile = *file;
                }
        for (const auto* group : {&journey.town.sequenceUnlockBeacons, &journey.town.standAloneUnlockBeacons})
            pad.isInTown |= group->Contains(ToText(data.beacon));
    }

    // Brings together what is kept apart: the layout knows which pads are placed in which room,
    // and the pad data know the price. A placed pad without data is only noted here, and
    // FindMissing tells it.
    void FindPadsInMines() {
        for (const MineType mine : allMines) {
            const MineLayoutDesignData& layout = *design.GetMineLayoutDesignData(mine);
            const int roomCount = static_cast<int>(layout.Rooms.size());
            for (int room = 1; room <= roomCount; ++room)
                for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{})) {
                    const auto place =
                        MineUnlockBeaconResolver::TryGetPlaceType(room, roomCount, !layout.ImmortalRocks.empty(), role);
                    const auto target = place ? MineUnlockBeaconResolver::TryGetTarget(mine, *place) : std::nullopt;
                    // Rooms count from 1 and the list from 0, so room 3 is Rooms[2]; the message
                    // below uses the number of the list.
                    if (!layout.Rooms[room - 1].Beacons.Of(role).Placed) continue;
                    bool hasPrice = false;
                    for (PadOnWay& pad : pads)
                        if (target && pad.data.beacon == *target) {
                            pad.mine = mine;
                            pad.room = room;
                            hasPrice = true;
                        }
                    if (!hasPrice)
                        padsWithoutPrice.push_back(FileOf(mine) + ": _rooms[" + std::to_string(room - 1) +
                                                   "]: the pad for " + std::string(name) + " has no price");
                }
        }
    }

    // ---- What he can do

    bool GoOnEverywhere() {
        bool hasMoved = false;
        // With |= each row gets its turn. A || would pass over the remaining rows once one has
        // moved.
        for (StepRow& row : rows) hasMoved |= GoOn(row);
        return hasMoved;
    }

    // Takes one row as far as it goes: it begins a step, does its commands, ends it if it can, and
    // goes to the next. True means that at least one step was ended or skipped; one that has
    // merely begun doesn't count.
    bool GoOn(StepRow& row) {
        bool hasMoved = false;
        for (;; hasMoved = true) {
            if (!row.running) {
                while (row.step <= row.Last() && !row.Find(row.step)) ++row.step;  // that is told by CheckSteps
                row.running = row.Find(row.step);
                // What was paid before the step began doesn't count for it.
                row.isPadPaid = false;
                // The save gets the number before the step's conditions and commands are used, as
                // these may ask for it. Past the last step nothing is found, and the row stays
                // finished with that number.
                SaveStep(row);
                if (!row.running) return hasMoved;
                // This is asked before the step's own commands, so a slot has to be open through
                // what came earlier.
                CheckSlots(row);
                // A skipped step does none of its commands.
                if (row.running->IsSkippedBy(player)) {
                    row.running = nullptr;
                    ++row.step;
                    continue;
                }
                Do(row.running->commands);
                Do(row.running->startCommands);
            }
            if (!CanEnd(row)) return hasMoved;
            End(row);
        }
    }

    // A step that isn't Standard, or has no event, ends at once. For other events than those of
    // pads, it is enough that they are possible now.
    bool CanEnd(const StepRow& row) const {
        const InGameEvent* event = row.running->requireEvent.get();
        if (row.running->type != OnboardingStepType::Standard || !event) return true;
        const auto* ofPad = dynamic_cast<const UnlockBeaconEvent*>(event);
        if (!ofPad) return event->IsPossible(player);
        // Payment happens once. If the pad was paid before this step began, the step can't end by
        // itself, and Help has to tell it.
        if (ofPad->type == UnlockBeaconEventType::Completed) return row.isPadPaid;
        const PadOnWay* pad = Find(ofPad->target);
        // Other events of a pad need it to be there, or to have been there.
        return pad && (pad->isPaid || IsShown(*pad));
    }

    void End(StepRow& row) {
        Do(std::exchange(row.running, nullptr)->completeCommands);
        ++row.step;
    }

    // An empty key stands for the main steps, which the save keeps apart from the tracks.
    void SaveStep(const StepRow& row) {
        if (row.key.empty())
            player.user.SetOnboardingMainStep(row.step);
        else
            player.user.SetOnboardingSubStepProgress(row.key, row.step);
    }

    const PadOnWay* Find(UnlockBeacon beacon) const {
        const auto found = std::ranges::find_if(pads, [&](const PadOnWay& pad) { return pad.data.beacon == beacon; });
        return found == pads.end() ? nullptr : &*found;
    }

    // A gate without a condition shows its pad from the start. A pad without a gate needs a
    // command that shows it.
    bool IsShown(const PadOnWay& pad) const {
        return pad.isArmed || (pad.gate && (!pad.gate->requireCondition || player.Holds(*pad.gate->requireCondition)));
    }

    bool CanPay(const PadOnWay& pad) const { return IsForSale(pad) && !IsTooDear(pad); }

    bool IsForSale(const PadOnWay& pad) const {
        const UnlockPayment& price = pad.data.payment;
        // Special ore is taken to come from the bronze mine, any other ore from its own. Where
        // that names no mine, the price counts as coins.
        const MineType source =
            price.type == UnlockPaymentType::SpecialOre ? MineType::Bronze : MineOf(price.GetOreType());
        // This asks whether he can earn any of it at all: he has to be able to take coins, or to
        // enter the first room of the mine. How much he can earn is left to IsTooDear and
        // CheckPrice. A price of 0 needs no source.
        const bool canEarn = source == MineType::None ? GlobalEvent(GlobalEventType::TakeCoin).IsPossible(player)
                                                      : player.CanEnter(source, 1);
        return IsShown(pad) && (pad.mine == MineType::None || player.CanEnter(pad.mine, pad.room)) &&
               (price.amount == 0 || canEarn) && (!pad.gate || player.GetLevel() >= pad.gate->requireLevel);
    }

    // What the guide shows him, or else whatever is there.
    bool BuyNext() {
        // The pad for which the main step waits goes first, and only its price is checked against
        // his patience. If it can't be paid, the first one that can be is taken, in the order of
        // the data.
        const StepRow& guide = rows.front();
        const auto* asked =
            guide.running ? dynamic_cast<const UnlockBeaconEvent*>(guide.running->requireEvent.get()) : nullptr;
        const auto canBuy = [&](const PadOnWay& pad) { return !pad.isPaid && CanPay(pad); };
        auto next = std::ranges::find_if(
            pads, [&](const PadOnWay& pad) { return asked && pad.data.beacon == asked->target && canBuy(pad); });
        if (next != pads.end())
            CheckPrice(*next);
        else
            next = std::ranges::find_if(pads, canBuy);
        if (next == pads.end()) return false;
        // This is counted before Pay, since the pad may bring the dummy itself, and its gold still
        // had to be earned without one.
        if (!HasDummy()) spentBeforeTraining += GoldFor(*next);
        Pay(*next);
        // The pad may have opened a room in which a tool lies.
        PickUpTools();
        return true;
    }

    // ---- What he earns. Whoever has bought something waits for a dummy. Until there is one, their line fills, and
    // then nobody can pay any more.

    static constexpr int roomInLine = 6;

    bool HasDummy() const { return player.GetPlace(PlaceType::TrainingDummy_01) > 0; }
    static int GoldFor(const PadOnWay& pad) {
        return pad.data.payment.type == UnlockPaymentType::Gold ? pad.data.payment.amount : 0;
    }
    // The price in the weapon's first row. Without a row it is 0, so that such a weapon brings
    // nothing.
    int FirstPrice(ProductType weapon) const {
        const WeaponUpgradeData* sale = design.TryGetWeaponUpgradeData(ConstantValue::EquipID(weapon), 0);
        return sale ? sale->SellPrice : 0;
    }

    // He may spend it on any of them.
    bool IsTooDear(const PadOnWay& pad) const {
        if (GoldFor(pad) == 0 || HasDummy() || isHelped) return false;
        // Adds up what is spent already and the gold for all that is for sale, this pad included,
        // as he may buy the others first. If a sword brings 10, six customers bring 60. With 20
        // spent and two pads for 25 each, the sum is 70, and neither can be counted on.
        int cost = spentBeforeTraining;
        for (const PadOnWay& other : pads)
            if (!other.isPaid && IsForSale(other)) cost += GoldFor(other);
        return cost > roomInLine * FirstPrice(ProductType::Sword);
    }

    // For what the guide leads him to, he serves one customer after the other.
    void CheckPrice(const PadOnWay& pad) {
        if (isHelped) return;
        constexpr int patience = 50;
        // The dearest weapon whose forge stands sets the measure, at its first price. If that is
        // 10, up to 500 gold is accepted. Without any forge the limit is 0, so any price in gold
        // is told; prices in ore count as 0 gold and pass.
        int perCustomer = 0;
        for (const ProductType weapon : {ProductType::Sword, ProductType::Axe, ProductType::Hammer})
            if (player.GetPlace(ForgeOf(weapon)) > 0) perCustomer = std::max(perCustomer, FirstPrice(weapon));
        Need(GoldFor(pad) <= patience * perCustomer, &pad.data,
             PriceOf(pad) + ": more than " + std::to_string(patience) +
                 " customers must pay for this, and so long the guide shows the player nothing else");
    }

    void Pay(PadOnWay& pad) {
        pad.isPaid = true;
        // Only steps that are running now can notice the payment, which is why CanEnd relies on
        // this mark and not on isPaid.
        for (StepRow& row : rows)
            row.isPadPaid |= row.running && row.running->requireEvent &&
                             row.running->requireEvent->IsSame(UnlockBeaconEvent(pad.data.beacon));
        // The pad's own commands come first, then those of its gate.
        Do(pad.data.completeCommands);
        if (pad.gate) Do(pad.gate->completeCommands);
        if (faulty.contains(&pad.data)) BuildAnyway(pad);
    }

    // What was told once isn't told again of all that waits for it.
    void BuildAnyway(const PadOnWay& pad) {
        // Puts the place that the gate promises into the save, even if no command builds it. If
        // the gate waits for something else than a place, nothing is done.
        const auto* built =
            pad.gate ? dynamic_cast<const PlaceStateCondition*>(pad.gate->completeCondition.get()) : nullptr;
        if (built && !player.Holds(*built))
            player.user.SetPlace(built->placeType, static_cast<int>(built->GetTarget(player)));
    }

    // Applies what each command leaves in the save. That a pad is shown is noted in isArmed as
    // well, because IsShown asks there.
    void Do(const std::vector<NextCommand>& commands) {
        ForEachCommand(commands, [this](const InGameCommand& command) {
            command.ApplyTo(player.user, design);
            if (const auto* shown = dynamic_cast<const ActivateUnlockBeaconCommand*>(&command))
                for (PadOnWay& pad : pads) pad.isArmed |= pad.data.beacon == shown->beacon;
        });
    }

    void PickUpTools() {
        // Goes through all open rooms anew each time. He has to be able to enter the room, as a
        // tool behind a closed one is out of reach.
        for (const MineType mine : allMines)
            for (int room = 1; room <= player.GetMineRoomCount(mine); ++room)
                for (const auto& pickup : design.GetMineLayoutDesignData(mine)->Rooms[room - 1].MineToolUnlockPickups)
                    if (const auto* tool = design.GetMineToolUnlockPickupData(pickup.MineToolUnlockPickupID);
                        tool && player.CanEnter(mine, room))
                        player.user.UnlockMineTool(tool->MineToolKey);
    }

    // ---- What he can't do

    // False: he has done everything.
    bool Help() {
        // Called when nothing moves any more. It clears one obstacle for each call, and known
        // causes go before new ones, so that their effects aren't blamed. From here on the time at
        // which he gets things isn't his own, so IsTooDear and CheckPrice no longer object.
        isHelped = true;
        for (PadOnWay& pad : pads)
            if (!pad.isPaid && IsForSale(pad)) {
                Tell(&pad.data, PriceOf(pad) + ": until there is a dummy, only " + std::to_string(roomInLine) +
                                    " customers pay, and that isn't enough for all that is for sale by then");
                // The comma pays first and then returns true, so that FindObstacles goes on.
                return Pay(pad), true;
            }
        // What is known already explains why others wait.
        for (PadOnWay& pad : pads)
            if (!pad.isPaid && faulty.contains(&pad.data)) return Pay(pad), true;
        // A step with a known fault is ended without another word.
        for (StepRow& row : rows)
            if (row.running && faulty.contains(row.running)) return End(row), true;
        // A step that waits for an unpaid pad isn't to blame; the search for the stuck pad below
        // deals with that.
        for (StepRow& row : rows)
            if (row.running && !IsForUnpaidPad(row)) {
                Tell(row.running,
                     Place(row, row.step) + ".requireEvent: this may have happened before, and never comes again");
                return End(row), true;
            }
        // There is none only when all pads are paid, and then the walk is over.
        PadOnWay* pad = FindStuckPad();
        if (!pad) return false;
        Tell(&pad->data, Place(*pad) + ": this pad waits for itself, or for another that waits for it");
        return Pay(*pad), true;
    }

    bool IsForUnpaidPad(const StepRow& row) const {
        const auto* event = dynamic_cast<const UnlockBeaconEvent*>(row.running->requireEvent.get());
        const PadOnWay* pad = event ? Find(event->target) : nullptr;
        return pad && !pad->isPaid;
    }

    // The one that would be there if only all others were paid is not to blame.
    PadOnWay* FindStuckPad() {
        // Tries each unpaid pad as if all other unpaid ones had done their work. If it still can't
        // be paid, its own gate is to blame, as with a pad that needs what only it builds. In a
        // ring of two, each could be paid once the other is done, so neither is blamed that way,
        // and the first unpaid one is returned.
        PadOnWay* first = nullptr;
        for (PadOnWay& pad : pads) {
            if (pad.isPaid) continue;
            if (!first) first = &pad;
            // The trial works on the player's real save, which is therefore copied before it and
            // put back after it.
            const UserDataRuntime before = player.user.Data();
            for (const PadOnWay& other : pads)
                if (!other.isPaid && &other != &pad) Do(other.data.completeCommands);
            const bool isToBlame = pad.gate && !CanPay(pad);
            player.user.Data() = before;
            if (isToBlame) return &pad;
        }
        return first;
    }

    // A hand can point at a slot that isn't open yet: he could press nothing at all.
    void CheckSlots(const StepRow& row) {
        // Commands that don't point anywhere pass, and so do hands for which IsOpenSlot knows no
        // rule.
        ForEachCommand(row.running->startCommands, [&](const InGameCommand& command) {
            const auto* hand = dynamic_cast<const UICommand*>(&command);
            Need(!hand || IsOpenSlot(hand->type, hand->intValue), row.running,
                 Place(row, row.step) + ".startCommands: the hand points at slot " +
                     std::to_string(hand ? hand->intValue : 0) + ", which isn't open by then");
        });
    }
    bool IsOpenSlot(UICommandType hand, int id) const {
        switch (hand) {
            case UICommandType::FocusPlayerUpgradeButton: return IsOpen(design.GetPlayerUpgradeData(id));
            case UICommandType::FocusWorkerUpgradeSlot: return IsOpen(design.GetWorkerUpgradeData(id));
            case UICommandType::FocusFacilityUpgradeSlot: return IsOpen(design.GetFacilityUpgradeData(id));
            // The IDs of weapons are one above their ProductType: ID 1 is the type with the value
            // 0. The slot counts as open once the forge for that type stands.
            case UICommandType::FocusWeaponUpgradeButton:
                return design.GetWeaponData(id) && player.GetPlace(ForgeOf(ProductType(id - 1))) > 0;
            default: return true;
        }
    }
    // An ID without a row gives null, which counts as closed.
    bool IsOpen(const auto* row) const {
        return row && player.user.IsConditionSatisfied(row->ConditionType, row->ConditionValue);
    }

    // ---- What has a fault of its own

    void CheckSteps(const StepRow& row) {
        // This runs after everything has been done, so a condition that doesn't hold now never
        // will.
        for (int step = 1; step <= row.Last(); ++step) {
            const std::string place = Place(row, step);
            // Only enabled steps count. With 1, 2 and 4, number 3 gives 0 and is told here, while
            // GoOn passes over the gap to test what follows.
            const auto count = std::ranges::count_if(
                row.steps, [&](const OnboardingStepEntry& entry) { return entry.step == step && !entry.isDisabled; });
            Need(count > 0, &row, place + ": it is missing or disabled, so whoever gets there goes no further");
            Need(count < 2, &row, place + ": there are two with this number");
            const OnboardingStepData* data = row.Find(step);
            Need(!data || !data->skipCondition || player.Holds(*data->skipCondition), data,
                 place + ".skipCondition: this never comes true");
            // Only Standard steps wait for an event; CanEnd lets the others go at once.
            if (!data || data->type != OnboardingStepType::Standard) continue;
            Need(data->requireEvent != nullptr, data, place + ".requireEvent: without one, the step never ends");
            if (!data->requireEvent) continue;
            const auto* ofPad = dynamic_cast<const UnlockBeaconEvent*>(data->requireEvent.get());
            const PadOnWay* awaited = ofPad ? Find(ofPad->target) : nullptr;
            Need(ofPad ? awaited != nullptr : data->requireEvent->IsPossible(player), data,
                 place + ".requireEvent: this never happens");
            Need(!ofPad || data->eventTargetCount < 2, data, place + ".eventTargetCount: this happens only once");
            // Whoever has paid the pad before gets past the step only by its skip condition. That
            // has to be something the pad itself brings, or he would wait for a payment that can't
            // come again.
            Need(!awaited || ofPad->type != UnlockBeaconEventType::Completed || !data->skipCondition ||
                     Brings(*awaited, *data->skipCondition),
                 data, place + ".skipCondition: this has nothing to do with the pad for which the step waits");
            // A pad with a gate is shown by its condition. One without depends on the command, so
            // the step that gives it has to stay the current one until the pad is paid.
            ForEachCommand(data->startCommands, [&](const InGameCommand& command) {
                const auto* shown = dynamic_cast<const ActivateUnlockBeaconCommand*>(&command);
                const PadOnWay* pad = shown ? Find(shown->beacon) : nullptr;
                Need(!pad || pad->gate || data->requireEvent->IsSame(UnlockBeaconEvent(shown->beacon)), data,
                     place + ".startCommands: it shows the pad " + (pad ? ToText(shown->beacon) : "") +
                         ", but doesn't wait until it is paid; after a restart, it is gone");
            });
        }
    }

    // Other places may be built much later.
    bool Brings(const PadOnWay& pad, const InGameCondition& condition) const {
        // For a place, the pad's own commands have to bring it at least to the target: if that is
        // 2, a command with state 1 isn't enough. Any other condition is simply asked of the
        // player as he is now.
        const auto* ofPlace = dynamic_cast<const PlaceStateCondition*>(&condition);
        if (!ofPlace) return player.Holds(condition);
        bool brings = false;
        ForEachCommand(pad.data.completeCommands, [&](const InGameCommand& command) {
            const auto* built = dynamic_cast<const PlaceCommand*>(&command);
            brings |= built && built->Place() == ofPlace->placeType && built->State() >= ofPlace->target;
        });
        return brings;
    }

    void CheckWhatItBuilds(const PadOnWay& pad) {
        // A gate without a complete condition is left to CheckPad, which tells that.
        if (!pad.gate || !pad.gate->completeCondition || Brings(pad, *pad.gate->completeCondition)) return;
        Tell(&pad.data, Place(pad) +
                            ".completeCondition: what the pad does never makes this true, so it is there again "
                            "after each start");
        // Otherwise all that needs this place would be told as unreachable, too.
        BuildAnyway(pad);
    }

    void CheckPad(const PadOnWay& pad) {
        const std::string place = Place(pad);
        const ConditionalBeaconData* gate = pad.gate;
        Need(pad.isInTown || pad.mine != MineType::None, &pad.data,
             place + ": this pad stands neither in the town nor in a mine");
        // By now all commands of steps and pads are done, so isArmed says whether any of them ever
        // shows the pad.
        Need(gate || pad.isArmed, &pad.data, place + ": nothing opens this pad");
        Need(!ResourceKey::GetUnlockBeaconTitle(pad.data.beacon).empty(), &pad.data,
             place + ": this pad has neither title nor icon in ResourceKey.cpp");
        // What follows asks for conditions and the level, which only a gate has.
        if (!gate) return;
        Need(!gate->requireCondition || player.Holds(*gate->requireCondition), &pad.data,
             place + ".requireCondition: this never comes true");
        Need(gate->completeCondition != nullptr, &pad.data,
             place + ".completeCondition: without one, the pad is there again after each start, and takes its price");
        Need(player.GetLevel() >= gate->requireLevel, &pad.data, place + "._requireLevel: nobody reaches it");
    }

    void CheckGuidance() {
        // Each row becomes a list of its own, in the order of its steps; numbers without a step
        // are left out. The commands of the pads go into one common list, as they belong to no
        // row.
        std::vector<GuidanceCheck::Row> led;
        for (const StepRow& row : rows) {
            GuidanceCheck::Row& steps = led.emplace_back();
            for (int step = 1; step <= row.Last(); ++step)
                if (const OnboardingStepData* data = row.Find(step)) steps.push_back({Place(row, step), data});
        }
        std::vector<NextCommand> ofPads;
        for (const PadOnWay& pad : pads) {
            std::ranges::copy(pad.data.completeCommands, std::back_inserter(ofPads));
            if (pad.gate) std::ranges::copy(pad.gate->completeCommands, std::back_inserter(ofPads));
        }
        GuidanceCheck(led, ofPads, [this](const GuidanceCheck::Step& step, const std::string& fault) {
            Tell(step.data, step.place + fault);
        }).Run();
    }

    void CheckQuests() {
        int last = 0;
        for (const GuideQuestStepEntry& quest : journey.quests.steps)
            last = std::max(last, quest.isDisabled ? 0 : quest.step);
        // Each number up to the last enabled quest has to be there, since they follow one another.
        for (int step = 1; step <= last; ++step)
            Need(journey.quests.TryGet(step), nullptr,
                 assetFolder + questFile + ".json: quest " + std::to_string(step) +
                     " is missing, so no other comes after it");
        // Here is the least that the earlier quests make him do. If two that count afresh ask for
        // 5 and 10 of a record, he has at least 15 of it. A later quest on the total has to ask
        // for more than 15, or it is done as soon as it comes. The sums follow the order of the
        // list, so that has to be the order of play.
        std::map<UserProgressRecordType, std::int64_t> asked;  // by quests that count from their own beginning
        for (const GuideQuestStepEntry& quest : journey.quests.steps) {
            const InGameCondition* condition = quest.isDisabled ? nullptr : quest.data.condition.get();
            if (!condition) continue;
            const std::string place = assetFolder + questFile + ".json: step " + std::to_string(quest.step);
            Need(player.Holds(*condition), &quest, place + ".condition: this never comes true");
            const auto* counted = dynamic_cast<const GuideQuestRecordCondition*>(condition);
            if (!counted) continue;
            const bool isFresh = counted->scope == GuideQuestRecordScope::Focus;
            Need(isFresh || counted->target > asked[counted->recordType], &quest,
                 place + ".condition: the quests before it have asked for more");
            if (isFresh) asked[counted->recordType] += counted->target;
        }
    }

    // What can be learnt or given at last can be reached.
    void CheckConditions() {
        // IsOpen asks the save, while the amount that can be mined at last is known only to the
        // player object. It is written into the save here, before the rows are checked.
        player.user.AddUserProgressRecord(UserProgressRecordType::SpecialOreMinedAmount,
                                          player.GetUserProgressRecord(UserProgressRecordType::SpecialOreMinedAmount));
        const auto check = [&](const auto& row) {
            Need(IsOpen(&row), &row, RowOf(row) + ", ConditionValue: nobody ever gets so far");
        };
        std::ranges::for_each(design.GetPlayerUpgradeDataList(), check);
        std::ranges::for_each(design.GetFacilityUpgradeDataList(), check);
        std::ranges::for_each(design.GetFieldRewardOfferDataList(), check);
        CheckLessons();
    }

    // Nobody learns before he is hired, and each does at last.
    void CheckLessons() {
        // Begins with a new player, so that nothing the walk has built counts. The first pass asks
        // for each lesson just before its worker is hired, with those above him in the list hired
        // already. The second pass asks again when all are there, since a lesson may depend on
        // somebody further down.
        PatientPlayer employer(design);
        const auto isOpen = [&](const WorkerUpgradeData* lesson) {
            return employer.user.IsConditionSatisfied(lesson->ConditionType, lesson->ConditionValue);
        };
        for (const WorkerUpgradeData* lesson : design.GetWorkerUpgradeDataList()) {
            Need(!isOpen(lesson), lesson, RowOf(*lesson) + ", ConditionValue: he can be taught before he is hired");
            employer.user.SetPlace(lesson->PlaceType, 1);
        }
        for (const WorkerUpgradeData* lesson : design.GetWorkerUpgradeDataList())
            Need(isOpen(lesson), lesson, RowOf(*lesson) + ", ConditionValue: all are hired, and he can't be taught");
    }

    void CheckWorld() {
        // Things with an unreadable place are passed over, as are the ore stands.
        for (const TownPlan::Thing& thing : journey.town.things)
            Need(!IsReadable(thing) || player.GetPlace(thing.place) > 0 || ToText(thing.place).starts_with("OreStand_"),
                 &thing, "content/town/town.json: " + thing.name + ": nothing ever builds or hires it");
        // Only rooms that the player has according to his save are asked for here.
        for (const MineType mine : allMines)
            for (int room = 1; room <= player.GetMineRoomCount(mine); ++room)
                Need(player.CanEnter(mine, room), nullptr,
                     FileOf(mine) + ": room " + std::to_string(room) + ": nothing opens it");
        for (const auto& [tool, name] : NamesOf(MineToolType{}))
            Need(tool == MineToolType::None || player.GetMineToolUnlocked(tool), nullptr,
                 "content/journey/sheets/MineToolData.csv: " + std::string(name) + ": nobody ever gets it");
        for (const auto& [part, name] : NamesOf(ContentsUnlockType{}))
            Need(part == ContentsUnlockType::None || player.GetContentsUnlocked(part), nullptr,
                 assetFolder + stepFile + ".json: nothing ever unlocks " + std::string(name));
    }

    static std::string FileOf(MineType mine) {
        return assetFolder + "Data/MineLayoutDesignData_" + ToText(mine) + ".json";
    }
    static std::string Place(const StepRow& row, int step) {
        return assetFolder + row.file + ".json: step " + std::to_string(step);
    }
    // A pad with a gate is told with the gate's file, where its conditions are. PriceOf names the
    // pad file in any case, as the payment is there.
    static std::string Place(const PadOnWay& pad) {
        return assetFolder + (pad.gate ? pad.gateFile : padFile) + ".json: " + ToText(pad.data.beacon);
    }
    static std::string PriceOf(const PadOnWay& pad) {
        return assetFolder + padFile + ".json: " + ToText(pad.data.beacon) + "._payment";
    }
    // The sheet has the name of the row's type, so the one template serves all tables.
    template <class TRow> static std::string RowOf(const TRow& row) {
        return "content/journey/sheets/" + NameOf(typeid(TRow)) + ".csv: row " + std::to_string(row.ID);
    }
    // The text is put together before the call, even if all is fine. Whoever builds it from a
    // pointer that may be null has to test that in the text, too.
    void Need(bool isFine, const void* thing, const std::string& fault) {
        if (!isFine) Tell(thing, fault);
    }
    // The same text is kept once, also across walks. Faults that belong to no step or pad come
    // with null, which matches none when Help looks for known causes.
    void Tell(const void* thing, const std::string& fault) {
        if (std::ranges::find(faults, fault + ".") == faults.end()) faults.push_back(fault + ".");
        faulty.insert(thing);
    }

    const Journey& journey;
    const DesignData& design;
    PatientPlayer player;
    std::vector<StepRow> rows;  // the main steps first
    // Find and FindStuckPad return pointers into this list, so it must not grow once the
    // constructor is done.
    std::vector<PadOnWay> pads;
    std::vector<std::string> padsWithoutPrice;  // places in the mines
    int spentBeforeTraining = 0;                // gold
    bool isHelped = false;                      // from then on, he comes to everything at another time
};

}  // namespace

std::vector<std::string> Journey::FindUntaught(const DesignData& design) const {
    std::vector<std::string> faults;
    for (const TownPlan::Thing& worker : town.things) {
        // The key's file name without folder and extension is the kind. Only things whose kind
        // begins the name of a WorkerUpgradeType are workers and need a row.
        const std::string kind = std::filesystem::path(worker.key).stem();
        const auto isHis = [&](const auto& skill) { return skill.name.starts_with(kind); };
        if (IsReadable(worker) && std::ranges::any_of(NamesOf(WorkerUpgradeType{}), isHis) &&
            !design.GetWorkerUpgradeData(worker.place))
            faults.push_back("content/journey/sheets/WorkerUpgradeData.csv: there is no row for " +
                             ToText(worker.place) + ".");
    }
    return faults;
}

std::vector<std::string> Journey::FindUnreachable(const DesignData& design) const {
    // This walk goes first, so that the walks in time already know what has a fault of its own,
    // and help the player past it in silence.
    JourneyWalk atOnce(*this, design);
    atOnce.FindMissing();
    for (const bool isEager : {true, false}) {
        JourneyWalk inTime(*this, design);
        // Both lists go into the new walk and come back after it, so the second player doesn't
        // repeat what the first has told.
        inTime.faults = std::move(atOnce.faults);
        inTime.faulty = std::move(atOnce.faulty);
        inTime.FindObstacles(isEager);
        atOnce.faults = std::move(inTime.faults);
        atOnce.faulty = std::move(inTime.faulty);
    }
    // A member isn't moved by itself on return; without std::move the list would be copied.
    return std::move(atOnce.faults);
}
