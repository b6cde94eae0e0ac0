#include "FullTown.h"
#include "Spectator.h"
#include "contract/CameraCommands.h"
#include "contract/GuidanceCommands.h"

// Directors who ask for scenes, menus and journeys without waiting for the last one to end, as content could. The
// parameter is what makes one unlike the other; DIRECTORS=300 sends so many instead of a few.
class DirectorsTest : public Spectator, public testing::WithParamInterface<int> {
protected:
    template <class Name> Name Any() {
        const auto& names = NamesOf(Name{});
        return std::next(names.begin(), chance.Below(static_cast<int>(std::size(names))))->value;
    }

    void AskForSomething() {
        const std::function<void()> wishes[] = {[this] { Command(Any<UICommandType>()); },
                                                [this] { ShowPlace(); },
                                                [this] { ShowSeveral(); },
                                                [this] { FollowSomebody(); },
                                                [this] { Request<FollowContainerCommand>(); },
                                                [this] { Request<SetGuideFocusCommand>(Any<PlaceType>()); },
                                                [this] { Request<ActivateUnlockBeaconCommand>(Any<UnlockBeacon>()); },
                                                [this] { Request<DialogCommand>("1"); },
                                                [this] { Request<UnlockMineRoomCommand>(OreType::Bronze, 2); },
                                                [this] { Phase().OpenFacilityUpgradeUI(Any<PlaceType>()); },
                                                [this] { Phase().FocusMineMiningTarget(); },
                                                [this] { Phase().FocusNearestActiveGoldBeacon(); },
                                                [this] { GoElsewhere(); }};
        wishes[chance.Below(static_cast<int>(std::size(wishes)))]();
    }
    void Command(UICommandType type) {
        if (type != UICommandType::OpenTouchBlockerUI) Request<UICommand>(type, chance.Below(6));  // it lasts
    }
    void ShowPlace() {
        const auto focus = std::make_shared<CameraFocusCommand>(Any<PlaceType>());
        focus->shortcutDirect = chance.Below(2) == 0;
        Phase().RequestInGameCommand(focus);
    }
    void ShowSeveral() {
        const auto tour = std::make_shared<CameraMultiFocusCommand>();
        tour->targets.resize(3);
        for (CameraFocusTargetValue& target : tour->targets) target.placeType = Any<PlaceType>();
        Phase().RequestInGameCommand(tour);
    }
    void FollowSomebody() {
        const auto follow = std::make_shared<FollowCustomerCommand>();
        follow->followTargetType = Any<FollowTargetType>();
        // That menu has a zoom of its own, to which the camera would return.
        follow->useZoom = !game->bootstrap->ui.IsOpen(UIType::PopupFacilityUpgradeUI) && chance.Below(2) == 0;
        follow->fieldOfView = 12;
        follow->zoomSpeed = 4;
        Phase().RequestInGameCommand(follow);
    }
    void GoElsewhere() {
        const MineLayout* mine = World().GetMineLayout(Phase().CurrentPlaygroundType());
        if (mine)
            Phase().ChangePlayGround(PlaygroundType::OnGround, mine->GetTeleportExit(1)->Beacon());
        else
            Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze,
                                     World().Town->GetTeleport(MineType::Bronze).Beacon());
    }

    void LetAllEnd() {
        for (int i = 0; i < 12; ++i) {  // there can be more news behind the first
            game->bootstrap->ui.CloseAllPopups();
            Request<UICommand>(UICommandType::CloseTutorialGuide);
            Play(5);
        }
    }

    Random chance{static_cast<std::uint32_t>(GetParam())};
};

TEST_P(DirectorsTest, WhateverTheyAskForAtOnceThePlayerCanGoOn) {
    OwnEverything(User());
    User().SetPlace(PlaceType::Entrance_Bronze_Room02, 0);
    Quit();
    Start();
    for (int day = 0; day < 4; ++day) {
        for (int i = 0; i < 14; ++i) {
            AskForSomething();
            Play(chance.Between(0, 2));
        }
        LetAllEnd();
        const std::string when = "day " + std::to_string(day) + " in " + ToText(Phase().CurrentPlaygroundType());
        ASSERT_FALSE(Phase().IsSequenceRunning()) << when;
        ASSERT_TRUE(CanWalk() || CanWalk({-1, 0, 1}) || CanWalk({1, 0, 1})) << when;
        ASSERT_LT((LooksAt() - Miner()).Length(), 4) << when;
        ASSERT_NEAR(game->visuals.camera.fieldOfView, IsIn(PlaygroundType::OnGround) ? 16 : 19, 0.1f) << when;
        ASSERT_EQ(game->bootstrap->fade.Alpha(), 0) << when;
    }
}

static int Directors() {
    const char* count = std::getenv("DIRECTORS");
    return count ? std::atoi(count) : 3;
}
INSTANTIATE_TEST_SUITE_P(Some, DirectorsTest, testing::Range(0, Directors()));
