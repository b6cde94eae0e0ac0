/*
 * Plays the disc that covers and uncovers the screen, and tells the caller whether a motion ran to
 * its end. Open, Close and Play each raise motionCount, which makes any Play still waiting give
 * up.
 */
#include "screens/SceneTransitionUIPresenter.h"

#include "engine/Fields.h"
#include "engine/ui/Ui.h"

static const Registered<SceneTransitionUIPresenter> registeredSceneTransitionUIPresenter;

void SceneTransitionUIPresenter::Authored(Fields& field) {
    field("animator", animator, Required);
    field("curtain", curtain, Required);
}

// The disc reaches beyond the corners of a screen of any shape.
void SceneTransitionUIPresenter::SetOpen(bool open) const {
    // The side is 1.3 times the diagonal: a canvas of 300 by 400 gives 650. It is worked out anew
    // each time, so a changed canvas is followed.
    curtain->size = Vector2{1, 1} * (1.3f * Service<Ui>().Canvas().Size().Length());
    animator->Set("open", open);
}

void SceneTransitionUIPresenter::Open(std::shared_ptr<UIModelBase>) {
    Object().SetActive(true);
    ++motionCount;
    SetOpen(true);
}

void SceneTransitionUIPresenter::Close() {
    ++motionCount;
    Object().SetActive(false);
}

Task<bool> SceneTransitionUIPresenter::Play(bool open) {
    SetOpen(open);
    const char* clip = open ? "SceneTransitionUI_Open" : "SceneTransitionUI_Close";
    const int motion = ++motionCount;
    // Ends when the clip is over or when a newer motion has raised the count; the result is true
    // only in the first case.
    co_await Until([this, clip, motion] { return motion != motionCount || !animator->IsPlaying(clip); });
    co_return motion == motionCount;
}
