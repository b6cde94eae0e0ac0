/*
 * Carries the state of a mine from the game to its HUD. The game calls the IMineUIModelUpStream
 * side of MineUIModel, which has an event for each kind of news; MineUIPresenter is given the
 * model in Open and holds it together with its subscriptions, and MineUIView holds the references
 * to what is on the screen. The events bring only changes: where the HUD starts from is in the
 * init value or, for the button and the visible state, in the model's getters.
 */
#pragma once
#include <functional>

#include "data/names/OreType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Flash.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "services/UIPresenterBase.h"
#include "uikit/Particles.h"

// The comparison is generated from the members, so a flag added here takes part in it without
// further work.
struct MineUIVisibleState {
    bool progressBar = false;
    bool operator==(const MineUIVisibleState&) const = default;
};

// Help for developers; both may be left out.
struct MineUIModelDependencies {
    // What is left out does nothing when called, so a caller needs no test before calling either
    // of them.
    std::function<void()> BreakRocks = [] {};
    std::function<void()> ReleaseOres = [] {};
};

struct MineUIModelInitValue {
    float ratio = 0;  // of the room's rocks that are broken
    OreType oreType = OreType::None;
    int roomNo = 0;  // from 1
    std::optional<float> threshold = {};
    bool isEndless = false;
    bool isBreakRocksButtonVisible = false;
    MineUIVisibleState visibleState;
};

// What the game tells the HUD of a mine.
class IMineUIModelUpStream : public IUIUpStream {
public:
    virtual void NotifyMineProgressChanged(float ratio) = 0;
    virtual void NotifyMineRoomChanged(int roomNo) = 0;
    // An empty ratio means that there is no threshold, which is not the same as a threshold of 0.
    virtual void SetMineProgressThreshold(std::optional<float> ratio) = 0;  // there, the pad to the next room appears
    virtual void SetEndless(bool isEndless) = 0;                            // only rocks are left that never break
    virtual void SetBreakRocksButtonVisible(bool visible) = 0;
    virtual void SetVisibleState(MineUIVisibleState state) = 0;
};

class MineUIModel final : public UIModelBase, public IMineUIModelUpStream {
public:
    // The later members copy from initial and not from the parameter, which has been moved from by
    // then. Members are initialised in the order of their declaration, so initial must stay
    // declared above those that read it.
    MineUIModel(MineUIModelDependencies dependencies, MineUIModelInitValue initValue)
        : game(std::move(dependencies)),
          initial(std::move(initValue)),
          isBreakRocksButtonVisible(initial.isBreakRocksButtonVisible),
          roomNo(initial.roomNo),
          visibleState(initial.visibleState) {}

    UIType Type() const override { return UIType::MineUI; }

    // Only raised, not kept: whoever subscribes later does not learn the last ratio from here, and
    // Initial() is left as it was. The same goes for the threshold and the endless flag.
    void NotifyMineProgressChanged(float ratio) override { OnMineProgressChanged.Raise(ratio); }
    void NotifyMineRoomChanged(int newRoomNo) override;
    void SetMineProgressThreshold(std::optional<float> ratio) override { OnMineProgressThresholdChanged.Raise(ratio); }
    void SetEndless(bool isEndless) override { OnEndlessChanged.Raise(isEndless); }
    void SetBreakRocksButtonVisible(bool visible) override;
    void SetVisibleState(MineUIVisibleState state) override;

    const MineUIModelDependencies& Game() const { return game; }
    const MineUIModelInitValue& Initial() const { return initial; }
    // Unlike the ratio, this has a field of its own beside its event, so it can also be asked for
    // at any time.
    bool GetBreakRocksButtonVisible() const { return isBreakRocksButtonVisible; }
    MineUIVisibleState GetVisibleState() const { return visibleState; }

    Event<float> OnMineProgressChanged;
    Event<int> OnMineRoomChanged;
    Event<std::optional<float>> OnMineProgressThresholdChanged;
    Event<bool> OnEndlessChanged;
    Event<bool> OnBreakRocksButtonVisibleChanged;
    Event<MineUIVisibleState> OnVisibleStateChanged;

private:
    MineUIModelDependencies game;
    MineUIModelInitValue initial;
    bool isBreakRocksButtonVisible;
    int roomNo;
    MineUIVisibleState visibleState;
};

class MineUIView final : public Component {
public:
    void Authored(Fields& field) override;

    // How much of the room is broken, in the look of its mine.
    struct MineUIProgressBar {
        void Authored(Fields& field);
        void SetMineType(OreType oreType);
        void SetMineRoom(OreType mineType, int roomNo);
        // Can be const because it changes what the references point to, not the fields of the bar
        // itself.
        void SetThreshold(std::optional<float> ratio) const;

        Ref<SceneObject> go;
        Ref<Image> imgMineTypeGradation;
        Ref<Image> imgMineType;
        Ref<Label> textMineRoom;
        Ref<Slider> slider;
        Ref<Label> textRatio;
        Ref<Widget> thresholdOrigin;
        Ref<SceneObject> endless;
        Ref<Widget> handle;
        Ref<Flash> fillEffect;
        Ref<Particles> handleFx;
        std::string spriteMineBronze, spriteMineSilver, spriteMineGold;
        std::string colorBronze, colorSilver, colorGold;
    };
    MineUIProgressBar progressBar;
    Ref<Button> btnBreakRocks;
    Ref<Button> btnReleaseOres;
};

// What the player sees on top of a mine.
class MineUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    UIType Type() const override { return UIType::MineUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    void ChangeMineProgress(float ratio);

    void SetCheatButtonsVisible(bool visible);
    Task<> FlashFill();

    // The handle is punched more in width than in height, 0.5 against 0.3, the text equally in
    // both. These are defaults.
    Vector2 handlePunchScale{0.5f, 0.3f};
    float handlePunchDuration = 0.3f;  // s
    Vector2 textPunchScale{0.22f, 0.22f};
    float textPunchDuration = 0.25f;
    float flashPeakIntensity = 1;
    float flashDuration = 0.3f;
    float handleAlphaMin = 0.5f;
    float handleAlphaDuration = 0.6f;

    std::shared_ptr<MineUIModel> model;  // while open
    std::vector<Subscription> presses;
    std::vector<Subscription> changes;
    int currentPercent = 0;
    // One handle for each motion, so that one can be stopped and begun again while the others run
    // on.
    Running flash;
    Running handlePunch;
    Running textPunch;
    Running handleAlpha;
};
