#pragma once
#include <array>
#include <functional>
#include <optional>

#include "data/tuning/CameraViewPreset.h"
#include "engine/Ref.h"
#include "engine/Waits.h"
#include "engine/graphics/Camera.h"
#include "player/MineRoomUnlockCameraConfig.h"

enum class CameraViewType { TopView = 0, TownFollow = 1, MineFollow = 2 };

// A flight to something that the player should see, and back. All times in seconds; those left out are the camera's
// own.
struct CameraPingPong {
    Ref<SceneObject> focusPoint = {};
    float startDelay = 0;
    std::optional<float> pingDuration = {};
    std::optional<float> holdDuration = {};
    std::optional<float> pongDuration = {};

    bool useHoldZoom = false;            // it looks a little closer while it is away
    float pingZoomOutMul = 1;            // otherwise, above 1: it sees that much more
    float pingZoomRestoreDuration = 0;   // that ends after the way back...
    bool restoreZoomOnPong = false;      // ...or on it
    bool waitForExternalResume = false;  // it stays until ResumePingPong

    std::function<void()> onStart = {};
    std::function<void()> onZoomOutReady = {};  // only if it sees more during the start delay
    std::function<void()> onPingStart = {};
    std::function<void()> onPingComplete = {};
    std::function<void()> onHoldComplete = {};
    std::function<void()> onPongStart = {};
    std::function<void()> onComplete = {};
};

// Visits several places in turn.
struct CameraRoute {
    std::vector<Ref<SceneObject>> focusPoints = {};
    float startDelay = 0;
    bool useHoldZoom = false;
    std::function<void()> onStart = {};
    std::function<void(int index)> onTargetReached = {};
    std::function<void()> onComplete = {};
};

// Shows a mine room that has just been opened: to its door, into the room, and back.
struct CameraMineRoomUnlock {
    Ref<SceneObject> focusPoint = {};  // the door
    Ref<SceneObject> camPoint = {};    // in the room
    MineRoomUnlockCameraConfig config = {};
    std::function<void()> onZoomOutReady = {};  // it sees the door: the room may appear
    std::function<void()> onComplete = {};
};

// Shows a place that is too far away to fly there: behind the curtain, the camera jumps. All times in seconds.
struct CameraFadeShot {
    Ref<SceneObject> focusTarget = {};
    CameraViewType snapView = CameraViewType::TownFollow;  // from where it looks there
    float holdDuration = 0;
    float fadeDuration = 0;
    float zoomOutMul = 1;
    std::function<void()> onSnap = {};  // nobody sees anything now
    std::function<void()> onReturn = {};
    std::function<void()> onComplete = {};
};

// The one camera. It follows the miner calmly from above, trembles when something bursts, and flies elsewhere when
// there is something to see.
//
// Each shot ends the one before it. A shot that was ended calls none of its callbacks any more; the Running that each
// gives back says whether it still goes on.
class CameraFollow final : public Component {
public:
    void Authored(Fields& field) override;
    void OnDisable() override;
    void OnLateFrame(float seconds) override;

    void Initialize(CameraViewType viewType) { SetView(viewType); }
    void SetViewPreset(CameraViewType viewType, const CameraViewPreset& preset);
    void SetView(CameraViewType viewType);

    // Whom it follows; nobody: it stays where it is.
    void SetTarget(SceneObject* newTarget, Vector3 offset = {});
    void SetTargetFor(SceneObject* newTarget, float seconds);  // then nobody
    void TransitionToTarget(SceneObject* newTarget, Vector3 offset, float fieldOfView, float duration);
    void SnapToTarget();

    float GetCurrentFieldOfView() const;  // degrees, while it follows: shots zoom only for themselves
    float ViewFieldOfView() const { return ActivePreset().fieldOfView; }
    void SetZoom(float fieldOfView, float delay);
    void SetZoomSmoothSpeed(float speed) { zoomSmoothSpeed = speed; }
    void PlayShake(float duration, float strength);  // s, degrees

    Running PlayPingPong(CameraPingPong shot);
    void ResumePingPong() { resume.Signal(); }
    Running PlayRoute(CameraRoute shot);
    Running PlayMineRoomUnlock(CameraMineRoomUnlock shot);
    Running FadeSnapAndReturn(CameraFadeShot shot);
    bool IsPingPongPlaying() const { return isPlaying; }
    void StopPingPong();

private:
    // What the field of view does while the camera moves.
    struct Zoom {
        float from;
        float to;
    };

    Camera& Lens() const;
    const CameraViewPreset& ActivePreset() const { return *presets[static_cast<int>(viewType)]; }
    static Placement PoseFor(Vector3 lookTarget, const CameraViewPreset& preset);
    Placement PoseForTarget(const CameraViewPreset& preset, Vector3 offset) const;
    void Show(const Placement& pose);
    void StopTargetTransition();
    void ZoomTarget(float fieldOfView);

    Task<> StayAfter(float seconds);
    Task<> ZoomLater(float fieldOfView, float delay);
    Task<> GoToTarget(float duration);

    Task<> FlyThereAndBack(CameraPingPong shot, int number);
    Task<> FlyRound(CameraRoute shot, int number);
    Task<> ShowRoom(CameraMineRoomUnlock shot, int number);
    Task<> JumpThereAndBack(CameraFadeShot shot, int number);
    Task<> MoveTo(Placement pose, float duration, std::optional<Zoom> zoom);
    Task<> ZoomTo(float fieldOfView, float duration);
    Zoom BeginZoom(float factor);
    void EndShot();

    // Calls back; false: that has ended the shot itself.
    template <class Callback, class... Arguments>
    bool Tell(int number, const Callback& callback, Arguments... arguments) const {
        if (callback) callback(arguments...);
        return number == shotNumber;
    }

    float pingMoveDuration = 0.75f;
    float pongMoveDuration = 0.75f;
    float pingPongHoldDuration = 1.5f;
    float onboardingHoldZoomRatio = 0.08f;

    std::array<std::optional<CameraViewPreset>, 3> presets;  // by CameraViewType
    CameraViewType viewType = CameraViewType::TopView;
    Ref<SceneObject> target;
    Vector3 targetOffset;
    float smoothSpeed = 0;
    float targetFieldOfView = 0;
    float zoomSmoothSpeed = 4;  // tenths of the way left that the field of view covers in 1/60 s

    float shakeDuration = 0;
    float shakeRemaining = 0;
    float shakeStrength = 0;
    Vector3 shakeSeed;

    Running shotRun;
    int shotNumber = 0;
    bool isPlaying = false;       // a shot, which may still wait for its start
    bool isFollowPaused = false;  // the shot moves the camera
    CoroutineWaiter resume;
    std::optional<float> fieldOfViewToRestore;
    std::optional<float> targetFieldOfViewToRestore;
    Running focusTimer;
    Running transition;
};
