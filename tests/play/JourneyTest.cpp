#include <cstdio>
#include <fstream>

#include "ContentNames.h"
#include "Newcomer.h"
#include "devtools/DeveloperTools.h"
#include "engine/AudioSource.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/EffectPlayer.h"
#include "guide/GuideQuestStepData.h"
#include "save/UserCacheService.h"
#include "services/EffectBehaviour.h"
#include "uikit/Particles.h"

class JourneyTest : public Newcomer {
protected:
    void Print(const Purchase& bought) const {
        std::printf("%6.1f  %13.0f  %5d  %4d  %s, %d gold\n", bought.minute, bought.income, User().GetLevel(),
                    User().GetOnboardingMainStep(), bought.name.c_str(), bought.price);
        std::fflush(stdout);
    }
    // Ten times a second he looks at the world and listens. Whatever is never played is connected to nothing, or comes
    // later.
    void AfterFrame() override {
        WatchQuests();
        if (!watches || ++frame % 6 > 0) return;
        for (const AudioSource* source : game->soundStage.sources)
            if (source->IsPlaying()) played.insert(source->clip);
        game->scene.Root().VisitTree([this](SceneObject& object) {
            if (!object.IsActive()) return;
            if (const auto* animator = object.Find<Animator>()) played.insert(animator->State());
            if (const auto* effect = object.Find<EffectPlayer>()) played.insert(effect->key);
            if (const auto* effect = object.Find<EffectBehaviour>()) played.insert(effect->Key());
            if (const auto* effect = object.Find<Particles>()) played.insert(effect->key);
        });
    }
    // But for what he hasn't come to yet.
    void PrintUnplayed() const {
        std::set<std::string> all;
        for (const char* kind : {"sound", "effect"})
            for (const auto* entry : game->bootstrap->resources.Catalogue().OfKind(kind))
                if (!IsForDesigners(entry->file)) all.insert(entry->file.stem());
        std::ifstream clips("content/models/clips.txt");
        for (std::string word; clips >> word;)
            if (word == "clip" && clips >> word) all.insert(word);
        const auto leaveOut = [&](const char* word) {
            std::erase_if(all, [word](const std::string& name) { return name.find(word) != name.npos; });
        };
        if (MinuteOf("GoldMine") > MinutesPlayed()) leaveOut("_Gold");
        if (!User().IsMineToolUnlocked(static_cast<int>(MineToolType::Drill))) leaveOut("Drill");
        // He hires a repairer before the first dummy breaks, and takes the drill to no copper. One fire burns only
        // within other effects.
        for (const char* other :
             {"RepairWorker", "Hit_Rock_Drill", "Hit_Rock_Drill_2", "Hit_Rock_Drill_3", "ExplosionFireballFire"})
            all.erase(other);
        std::printf("Never played:");
        for (const std::string& name : all)
            if (!played.contains(name)) std::printf(" %s", name.c_str());
        std::printf("\n");
    }

    void WatchQuests() {
        const int step =
            User().IsContentsUnlocked(ContentsUnlockType::GuideQuest) ? User().GetGuideQuestFocusStep() : 0;
        if (step == quest) return;
        const float minutes = MinutesPlayed() - questBegan;
        if (quest > 0) std::printf("%6.1f  quest %d, after %.1f minutes\n", MinutesPlayed(), quest, minutes);
        if (quest > 0) questMinutes[quest] = minutes;
        quest = step;
        questBegan = MinutesPlayed();
    }

    float MinuteOf(const std::string& name) const {
        const auto found = std::ranges::find(purchases, name, &Purchase::name);
        return found == purchases.end() ? INFINITY : found->minute;
    }

    bool watches = false;
    int frame = 0;
    int quest = 0;         // on the card; 0: none yet
    float questBegan = 0;  // min
    std::map<int, float> questMinutes;
    std::set<std::string> played;  // sounds, effects and clips
};

// PLAY_MINUTES=120 plays longer; 660 are enough for all quests. PLAY_WATCH=1 tells what was never seen or heard.
TEST_F(JourneyTest, TheShopGrowsFromTheFirstMinuteOn) {
    const char* minutes = std::getenv("PLAY_MINUTES");
    const float end = minutes ? std::stof(minutes) : 6;
    watches = std::getenv("PLAY_WATCH");
    std::printf("minute  gold a minute  level  step  new\n");
    for (std::size_t told = 0; MinutesPlayed() < end && !HasFailure();) {
        PlayOn();
        for (; told < purchases.size(); ++told) Print(purchases[told]);
    }
    if (watches) PrintUnplayed();
    const auto quests = game->bootstrap->resources.Load<GuideQuestDataGroupSO>("Data/GuideQuestDataGroup.asset");
    if (end >= 660) EXPECT_EQ(questMinutes.size(), quests->steps.size()) << "The card leads nowhere.";
    int gifts = 0;
    for (const auto& [number, took] : questMinutes) {
        if (took < 0.1f) ++gifts;
        EXPECT_LT(took, 33) << "Quest " << number << " is no next goal.";  // half an hour, with other dice a bit more
    }
    EXPECT_LE(gifts, 1) << "Several quests ask for what he already has.";
    float best = 0;
    for (const Purchase& bought : purchases) {
        if (bought.minute > 15)  // before, a single sale is a quarter of all
            EXPECT_GT(bought.income, best * 0.7f) << "Progress makes him poorer: " << bought.name;
        best = std::max(best, bought.income);
    }
    EXPECT_LT(firstGold, 5) << "The first gold should not take this long.";
    for (const auto& [place, from, to] :
         {std::tuple("SilverMine", 35, 60), {"GoldMine", 115, 210}, {"GoldMine10", 290, 480}}) {
        if (end < to) continue;
        EXPECT_GT(MinuteOf(place), from) << place;
        EXPECT_LT(MinuteOf(place), to) << place;
    }
    for (const char* pad : {"TrainingCenter", "Dummy1", "CashierWorker"})
        EXPECT_LT(MinuteOf(pad), 6) << pad << " is out of reach.";
}

// Once he has learnt all that the guide teaches, the card leads him on.
TEST_F(JourneyTest, WhoFollowsTheCardGetsFromQuestToQuest) {
    DeveloperTools::JumpTo(Phase().Access(), 36);
    while (quest < 4 && MinutesPlayed() < 25 && !HasFailure()) PlayOn();
    EXPECT_EQ(quest, 4) << Situation();
}

TEST_F(JourneyTest, WhoBuysWhatTheCardAsksForBeforeAnythingElseSeesSilverEarly) {
    obeysCard = true;
    while (MinuteOf("SilverMine") == INFINITY && MinutesPlayed() < 35 && !HasFailure()) PlayOn();
    EXPECT_GT(MinuteOf("SilverMine"), 18);
    EXPECT_LT(MinuteOf("SilverMine"), 30);
}

TEST_F(JourneyTest, WhoSpendsEachCoinOnTheDearestThingGoesOnEarning) {
    lovesDearThings = true;
    for (int before = 0; MinutesPlayed() < 20 && !HasFailure(); before = Earned()) {
        for (const float end = MinutesPlayed() + 10; MinutesPlayed() < end && !HasFailure();) PlayOn();
        EXPECT_GT(Earned(), before) << "He earns nothing any more, after " << MinutesPlayed() << " minutes.";
    }
}
