/*
 * Shows a mine's progress, room and threshold on a bar, and animates it as the percentage rises or
 * falls. The model stores state and raises events on change; Open subscribes to them, then draws
 * the initial values by the same methods that the events use. Close drops the subscriptions before
 * the model, since a handler reads the model. currentPercent remembers the last whole percent and
 * decides whether a change is worth an effect.
 */
#include "screens/MineUIPresenter.h"

#include <cmath>

#include "engine/Animate.h"
#include "engine/Fields.h"
#include "engine/Loop.h"
#include "uikit/Punch.h"

static const Registered<MineUIView> registeredMineUIView;
static const Registered<MineUIPresenter> registeredMineUIPresenter;

void MineUIModel::NotifyMineRoomChanged(int newRoomNo) {
    // The exchange stores the new value before the event goes out, so a listener that asks the
    // model gets the new one. An unchanged value raises nothing; the two setters below work
    // likewise.
    if (std::exchange(roomNo, newRoomNo) != newRoomNo) OnMineRoomChanged.Raise(newRoomNo);
}

void MineUIModel::SetBreakRocksButtonVisible(bool visible) {
    if (std::exchange(isBreakRocksButtonVisible, visible) != visible) OnBreakRocksButtonVisibleChanged.Raise(visible);
}

void MineUIModel::SetVisibleState(MineUIVisibleState state) {
    if (std::exchange(visibleState, state) != state) OnVisibleStateChanged.Raise(state);
}

void MineUIView::Authored(Fields& field) {
    field("ProgressBar", progressBar, Required);
    field("BtnBreakRocks", btnBreakRocks, Required);
    field("BtnReleaseOres", btnReleaseOres, Required);
}

void MineUIView::MineUIProgressBar::Authored(Fields& field) {
    field("GO", go, Required);
    field("ImgMineTypeGradation", imgMineTypeGradation, Required);
    field("ImgMineType", imgMineType, Required);
    field("TextMineRoom", textMineRoom, Required);
    field("Slider", slider, Required);
    field("TextRatio", textRatio, Required);
    field("ThresholdOrigin", thresholdOrigin, Required);
    field("Endless", endless, Required);
    field("Handle", handle, Required);
    field("FillEffect", fillEffect, Required);
    field("HandleFx", handleFx, Required);
    field("SpriteMineBronze", spriteMineBronze, Required, AnIcon);
    field("SpriteMineSilver", spriteMineSilver, Required, AnIcon);
    field("SpriteMineGold", spriteMineGold, Required, AnIcon);
    field("ColorBronze", colorBronze, Required, AnInk);
    field("ColorSilver", colorSilver, Required, AnInk);
    field("ColorGold", colorGold, Required, AnInk);
}

void MineUIView::MineUIProgressBar::SetMineType(OreType oreType) {
    const auto show = [this](const std::string& sprite, const std::string& colour) {
        imgMineType->icon = sprite;
        imgMineTypeGradation->colour = colour;
    };
    // Variants of an ore share the look of their base type. For anything else the bar keeps its
    // picture and colour.
    switch (ToBaseType(oreType)) {
        case OreType::Bronze: return show(spriteMineBronze, colorBronze);
        case OreType::Silver: return show(spriteMineSilver, colorSilver);
        case OreType::Gold: return show(spriteMineGold, colorGold);
        default: return;
    }
}

void MineUIView::MineUIProgressBar::SetMineRoom(OreType mineType, int roomNo) {
    const OreType base = ToBaseType(mineType);
    const bool isMine = base == OreType::Bronze || base == OreType::Silver || base == OreType::Gold;
    // The base type's number and the room: number 2 and room 3 give "2-3". Other ores, or a room
    // of 0 or less, leave the text empty.
    textMineRoom->Show(isMine && roomNo > 0 ? std::to_string(static_cast<int>(base)) + "-" + std::to_string(roomNo)
                                            : "");
}

void MineUIView::MineUIProgressBar::SetThreshold(std::optional<float> ratio) const {
    // No threshold hides the mark; a threshold of 0 is a value and shows it at the left end of the
    // range.
    thresholdOrigin->Object().SetActive(ratio.has_value());
    thresholdOrigin->at.x = ratio.value_or(0);
}

void MineUIPresenter::Authored(Fields& field) {
    field("_handlePunchScale", handlePunchScale);
    field("_handlePunchDuration", handlePunchDuration, AMoment);
    field("_textPunchScale", textPunchScale);
    field("_textPunchDuration", textPunchDuration, AMoment);
    field("_flashPeakIntensity", flashPeakIntensity);
    field("_flashDuration", flashDuration, AMoment);
    field("_handleAlphaMin", handleAlphaMin);
    field("_handleAlphaDuration", handleAlphaDuration, ARound);
}

void MineUIPresenter::OnCreate() {
    const MineUIView& view = Object().Need<MineUIView>();
    // These subscriptions stay from creation on, while the model comes and goes with Open and
    // Close, so each press asks for it anew.
    presses.push_back(view.btnBreakRocks->clicked.Subscribe([this] {
        if (model) model->Game().BreakRocks();
    }));
    presses.push_back(view.btnReleaseOres->clicked.Subscribe([this] {
        if (model) model->Game().ReleaseOres();
    }));
}

void MineUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<MineUIModel>(std::move(newModel));
    if (!model) return;
    Object().SetActive(true);
    auto& bar = Object().Need<MineUIView>().progressBar;
    const auto applyVisibleState = [&bar](MineUIVisibleState state) { bar.go->SetActive(state.progressBar); };
    // Opening again without Close would otherwise leave handlers on the former model.
    changes.clear();
    changes.push_back(model->OnMineProgressChanged.Subscribe([this](float ratio) { ChangeMineProgress(ratio); }));
    changes.push_back(model->OnMineRoomChanged.Subscribe(
        [this, &bar](int roomNo) { bar.SetMineRoom(model->Initial().oreType, roomNo); }));
    changes.push_back(model->OnMineProgressThresholdChanged.Subscribe(
        [&bar](std::optional<float> ratio) { bar.SetThreshold(ratio); }));
    changes.push_back(model->OnEndlessChanged.Subscribe([&bar](bool isEndless) { bar.endless->SetActive(isEndless); }));
    changes.push_back(
        model->OnBreakRocksButtonVisibleChanged.Subscribe([this](bool visible) { SetCheatButtonsVisible(visible); }));
    changes.push_back(model->OnVisibleStateChanged.Subscribe(applyVisibleState));

    const MineUIModelInitValue& initial = model->Initial();
    bar.SetMineType(initial.oreType);
    bar.SetMineRoom(initial.oreType, initial.roomNo);
    bar.SetThreshold(initial.threshold);
    bar.endless->SetActive(initial.isEndless);
    // Set to the initial percentage beforehand, so that ChangeMineProgress draws the bar but finds
    // no change and plays no effects on opening.
    currentPercent = static_cast<int>(std::floor(initial.ratio * 100));
    ChangeMineProgress(initial.ratio);
    handleAlpha.Stop();
    handleAlpha = Run(Loop({.seconds = 2 * handleAlphaDuration, .ease = InOutSine, .isYoyo = true},
                           [&](float share) { bar.handle->opacity = 1 + (handleAlphaMin - 1) * share; }));
    // These two are read from the model's current state, which may have been set before opening.
    SetCheatButtonsVisible(model->GetBreakRocksButtonVisible());
    applyVisibleState(model->GetVisibleState());
}

void MineUIPresenter::Close() {
    changes.clear();
    Object().SetActive(false);
    model.reset();
}

void MineUIPresenter::ChangeMineProgress(float ratio) {
    const auto& bar = Object().Need<MineUIView>().progressBar;
    // Rounded down, so 100% appears only when the mine is really done: 0.257 reads "25%", 0.999
    // reads "99%".
    const int percent = static_cast<int>(std::floor(ratio * 100));
    const bool isWhole = percent >= 100;
    // Kept at 1 from 100% on, so a ratio of 1.25 can't push the slider past its end.
    bar.slider->value = isWhole ? 1 : ratio;
    bar.textRatio->Show(std::to_string(percent) + "%");
    bar.handle->Object().SetActive(!isWhole);
    // The slider above follows each small step, but effects play only when the whole percent
    // changes: from 0.251 to 0.257 nothing flashes.
    if (std::exchange(currentPercent, percent) == percent) return;

    // Each effect is stopped before it starts anew, so quick changes never leave two runs writing
    // to the same widget.
    flash.Stop();
    flash = Run(FlashFill());
    // At 100% the handle has just been hidden, so its punch and sparkle are left out; fill and
    // text still react.
    if (!isWhole) {
        handlePunch.Stop();
        handlePunch = Run(Punch(*bar.handle, handlePunchScale, handlePunchDuration));
        bar.handleFx->Replay();
    }
    textPunch.Stop();
    textPunch = Run(Punch(bar.textRatio->Object().Need<Widget>(), textPunchScale, textPunchDuration));
}

void MineUIPresenter::SetCheatButtonsVisible(bool visible) {
    const MineUIView& view = Object().Need<MineUIView>();
    view.btnBreakRocks->Object().SetActive(visible);
    view.btnReleaseOres->Object().SetActive(visible);
}

Task<> MineUIPresenter::FlashFill() {
    Flash& effect = *Object().Need<MineUIView>().progressBar.fillEffect;
    // Starts at the peak and dies away, fast at first: with a peak of 0.8, half the time brings
    // OutQuad to 0.75 and leaves 0.2.
    co_await Animate(flashDuration, OutQuad, Clock::Game,
                     [&](float share) { effect.Set(flashPeakIntensity * (1 - share)); });
}
