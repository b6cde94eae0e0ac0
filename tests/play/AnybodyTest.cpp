#include <algorithm>
#include <iostream>

#include "Belongings.h"
#include "Newcomer.h"
#include "beacons/UnlockBeaconBase.h"
#include "data/names/MineOf.h"
#include "save/UserCacheService.h"
#include "shop/FurnitureBase.h"

// Players who do whatever comes to their mind, for some minutes: the parameter is what makes one unlike the other. Then
// each plays in earnest, and must get on. Some begin anew, others later in the game. To teach them something new, write
// a function and give it a line in `gestures`.
//
// ANYBODY=300 sends so many players instead of a few, ANYBODY_FROM=17 begins with that one. GTEST_TOTAL_SHARDS and
// GTEST_SHARD_INDEX spread them over several processes.
class Anybody : public Newcomer, public testing::WithParamInterface<int> {
protected:
    void Fool(float minutes) {
        for (const float end = MinutesPlayed() + minutes; MinutesPlayed() < end && !HasFatalFailure();) {
            int pick = chance.Below(totalWeight);
            const Gesture* gesture = gestures;
            for (; pick >= gesture->weight; ++gesture) pick -= gesture->weight;
            diary.push_back(std::to_string(MinutesPlayed()).substr(0, 5) + " " + gesture->name);
            (this->*gesture->perform)();
        }
        LetGo();
        game->ui.SetScreen({1080, 1920});
        Play(1);
    }

    // Finishes a step or buys something.
    bool GetsOn() {
        const auto reached = [&] { return std::pair(User().GetOnboardingMainStep(), purchases.size()); };
        const auto before = reached();
        const float end = MinutesPlayed() + patience;
        while (reached() == before && MinutesPlayed() < end && !HasFailure()) PlayOn();
        return reached() != before;
    }

    // Goes on from where a newcomer is after so many minutes.
    void BeginLater(float minutes) {
        struct Save {
            float minutes;
            TempFolder folder;
        };
        static std::vector<std::unique_ptr<Save>> saves;
        auto save = std::ranges::find(saves, minutes, [](const auto& one) { return one->minutes; });
        if (save == saves.end()) {
            while (MinutesPlayed() < minutes && !HasFailure()) PlayOn();
            purchases.clear();
            Quit();
            save = saves.insert(saves.end(), std::make_unique<Save>(minutes));
            Copy(folder.path, (*save)->folder.path);
        }
        game.reset();
        std::filesystem::remove_all(folder.path);
        Copy((*save)->folder.path, folder.path);
        Start();
    }
    static void Copy(const std::filesystem::path& from, const std::filesystem::path& to) {
        std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
    }

    void TearDown() override {
        if (!HasFailure()) return;
        std::cout << "Player " << GetParam() << ", who is in step " << User().GetOnboardingMainStep() << ":";
        for (const std::string& deed : diary) std::cout << " " << deed << ",";
        std::cout << " and then played in earnest." << Situation() << "\n";
    }

    Random chance{static_cast<std::uint32_t>(GetParam())};

private:
    struct Gesture {
        const char* name;
        int weight;  // how often he does it, beside the others
        void (Anybody::*perform)();
    };

    // ---- with the fingers

    Vector2 AnyPixel() {
        const Vector2 size = game->ui.ScreenSize();
        return {chance.Between(0, size.x), chance.Between(0, size.y)};
    }
    void Drag(int id) {
        Vector2 place = AnyPixel();
        game->fingers.Begin(id, place);
        for (int i = chance.Below(4); i >= 0; --i) {
            place = AnyPixel();
            game->fingers.Move(id, place);
            Play(chance.Between(0, 1));
        }
    }
    void Steer() {
        Drag(0);
        game->fingers.End(0, AnyPixel());
    }
    void Hold() { Drag(1 + chance.Below(2)); }  // and forgets that finger there
    void LetGo() {
        for (int id = 0; id < 3; ++id) game->fingers.End(id, AnyPixel());
        Play(0.1f);
    }
    void DragWithTwo() {
        game->fingers.Begin(1, AnyPixel());
        Steer();
        LetGo();
    }
    void TapQuickly(Vector2 place, int times) {
        for (; times > 0; --times) {
            game->fingers.Begin(0, place);
            Play(chance.Between(0, 0.1f));
            game->fingers.End(0, place);
            Play(chance.Between(0, 0.1f));
        }
    }
    void TapAnywhere() { TapQuickly(AnyPixel(), 1 + chance.Below(3)); }
    void PressAnything() {
        std::vector<const Widget*> buttons;
        game->ui.ForEachSeen([&](const Seen& seen) {
            if (seen.widget->catchesTouch && seen.widget->Object().Find<Button>()) buttons.push_back(seen.widget);
        });
        if (buttons.empty()) return TapAnywhere();
        const Widget& button = *buttons[static_cast<std::size_t>(chance.Below(std::ssize(buttons)))];
        TapQuickly(game->ui.ScreenPlaceOf(button).Center() * game->ui.PixelsPerUnit(), 1 + chance.Below(2));
        Play(chance.Between(0, 1.5f));
    }

    // ---- in the world

    void Visit() {
        std::vector<const SceneObject*> places;
        const auto add = [&](const SceneObject* place) {
            if (place && place->IsActive()) places.push_back(place);
        };
        const MineType mine = MineOf(Phase().CurrentPlaygroundType());
        if (mine == MineType::None) {
            for (const auto& [place, name] : NamesOf(PlaceType{})) add(Phase().GetGuideFocusTarget(place));
            for (const auto& [target, pad] : World().Town->UnlockBeacons())
                for (int i = 0; i < 5; ++i) add(&pad->Object());  // they attract him
        } else {
            const MineLayout& layout = *World().GetMineLayout(mine);
            const int room = layout.GetRoomNoAtWorldPosition(Miner());
            for (const auto& [place, pad] : layout.Beacons()) add(&pad->Object());
            for (int i = 0; i < 5 && layout.GetRoom(room); ++i)
                add(layout.GetRoom(room)->TryGetNearestMineableRock(Miner()));
            add(&layout.GetOreContainer().Object());
        }
        if (places.empty()) return Steer();
        const Vector3 place = places[static_cast<std::size_t>(chance.Below(std::ssize(places)))]->WorldPosition();
        if (mine == MineType::None) {
            PlayTest::GoTo(place);
        } else {
            WalkTo(place, 5);
        }
        Play(chance.Between(0, 5));
    }
    void ChangePlace() {
        const MineType mine = MineOf(Phase().CurrentPlaygroundType());
        const TeleportCave* cave = mine == MineType::None
                                       ? &World().Town->GetTeleport(static_cast<MineType>(chance.Below(3)))
                                       : World().GetMineLayout(mine)->GetHighestUnlockedTeleportExit();
        if (!cave) return;
        if (mine == MineType::None) PlayTest::GoTo(cave->Out().WorldPosition());
        WalkTo(cave->Out().WorldPosition(), 8);
        WalkTo(cave->Beacon().Object().WorldPosition(), 3);
        Play(chance.Between(0, 3));
    }
    void Wait() {
        WatchFilm();
        Play(chance.Between(1, 10));
    }

    // ---- with the program

    void Resize() {
        game->ui.SetScreen({chance.Between(300, 2000), chance.Between(300, 2000)});
        Play(0.5f);
    }
    void LookElsewhere() {
        game->Pause();
        Play(0.5f);
    }
    void Restart() {
        LetGo();
        game->Quit();
        const Belongings before = BelongingsIn(*game);
        Start();
        if (!HasFatalFailure()) ExpectSame(before, BelongingsIn(*game), " at " + std::to_string(MinutesPlayed()));
    }

    static constexpr Gesture gestures[] = {
        {"steers", 10, &Anybody::Steer},
        {"visits something", 25, &Anybody::Visit},
        {"changes the place", 5, &Anybody::ChangePlace},
        {"presses a button", 20, &Anybody::PressAnything},
        {"taps", 8, &Anybody::TapAnywhere},
        {"drags with two fingers", 3, &Anybody::DragWithTwo},
        {"leaves a finger on the screen", 2, &Anybody::Hold},
        {"takes his fingers off", 4, &Anybody::LetGo},
        {"waits", 6, &Anybody::Wait},
        {"resizes the window", 2, &Anybody::Resize},
        {"looks elsewhere", 1, &Anybody::LookElsewhere},
        {"restarts", 3, &Anybody::Restart},
    };
    static constexpr int totalWeight = [] {
        int sum = 0;
        for (const Gesture& gesture : gestures) sum += gesture.weight;
        return sum;
    }();

    static constexpr float patience = 15;  // min
    std::vector<std::string> diary;
};

TEST_P(Anybody, GetsOn) {
    constexpr float beginnings[] = {0, 4, 0, 12, 0, 30, 0, 55, 0, 90};  // min
    if (const float minutes = beginnings[GetParam() % std::size(beginnings)]; minutes > 0) BeginLater(minutes);
    Fool(chance.Between(1, 4));
    if (!HasFailure()) EXPECT_TRUE(GetsOn()) << "He is stuck.";
}

static int Wanted(const char* name, int usually) {
    const char* text = std::getenv(name);
    return text ? std::stoi(text) : usually;
}
static const int firstPlayer = Wanted("ANYBODY_FROM", 1);
INSTANTIATE_TEST_SUITE_P(Players, Anybody, testing::Range(firstPlayer, firstPlayer + Wanted("ANYBODY", 8)));
