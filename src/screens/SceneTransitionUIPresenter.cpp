#include "screens/SceneTransitionUIPresenter.h"

#include "engine/Fields.h"

static const Registered<SceneTransitionUIPresenter> registered;

void SceneTransitionUIPresenter::Authored(Fields& field) { field("animator", animator, Required); }

void SceneTransitionUIPresenter::Open(std::shared_ptr<UIModelBase>) {
    Object().SetActive(true);
    ++motionCount;
    animator->Set("open", true);
}

void SceneTransitionUIPresenter::Close() {
    ++motionCount;
    Object().SetActive(false);
}

Task<bool> SceneTransitionUIPresenter::Play(bool open) {
    animator->Set("open", open);
    const char* clip = open ? "SceneTransitionUI_Open" : "SceneTransitionUI_Close";
    const int motion = ++motionCount;
    co_await Until([this, clip, motion] { return motion != motionCount || !animator->IsPlaying(clip); });
    co_return motion == motionCount;
}
