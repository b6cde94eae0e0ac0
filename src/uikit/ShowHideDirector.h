#pragma once
#include "engine/Ease.h"
#include "engine/ui/Widget.h"

// Fades widgets in and out, and lets some of them grow and shrink.
class ShowHideDirector final : public Component {
public:
    using Done = std::function<void()>;

    void Authored(Fields& field) override;

    // Nothing happens, and nobody is told, if that was asked for last. `whenDone` is told once: at the end, or as soon
    // as something else is asked for.
    void Show(Done whenDone = {}, bool isImmediately = false) { Direct(true, std::move(whenDone), isImmediately); }
    void Hide(Done whenDone = {}, bool isImmediately = false) { Direct(false, std::move(whenDone), isImmediately); }
    bool IsShown() const { return isShown.value_or(false); }
    void SetDuration(float duration) { _duration = duration; }

private:
    void Direct(bool show, Done whenDone, bool isImmediately);
    Task<> Move(float seconds);
    void Look(float share) const;

    std::vector<Ref<Widget>> _canvasGroupList;  // fade
    std::vector<Ref<Widget>> _transforms;       // grow
    float _duration = 0;                        // s
    Curve _curveForShow, _curveForHide;         // of the growth
    bool _normalizedProgress = false;           // they grow as they vanish, too
    bool _controllableInteractable = false;     // what has vanished can't be pressed until it is wholly there again

    std::optional<bool> isShown;  // nothing: nobody has asked yet
    Done doneCallback;
    Running motion;
};
