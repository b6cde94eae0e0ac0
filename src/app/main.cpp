/*
 * Reads the command line, opens a window or does without one, and runs the game frame by frame
 * until its time is up, the window closes or a signal sets isAskedToQuit. main passes the options
 * to Play, which moves to the content folder, builds window, desktop and game in that order, and
 * picks one of two loops. In a window the loop fills pictures that a draw thread puts on the
 * screen; headless, it only advances the game. Afterwards Play calls game.Quit to save, and what
 * that returns becomes the exit code.
 */
#include <algorithm>
#include <chrono>
#include <csignal>
#include <iostream>
#include <mutex>
#include <thread>

#include "app/GameView.h"
#include "app/Options.h"
#include "devtools/TestLabManager.h"
#include "engine/AtExit.h"
#include "engine/IDesktop.h"
#include "engine/Speakers.h"
#include "engine/gl/DrawThread.h"
#include "engine/gl/GameRenderer.h"
#include "engine/gl/LostDisplay.h"
#include "engine/gl/OffScreen.h"
#include "engine/gl/Window.h"
#include "engine/graphics/ChangeScale.h"
#include "install/RuntimeEnvironment.h"
#include "outside/OutsideSettings.h"
#include "services/HapticMotor.h"

// Finds a display or does without one, and lets the time of the game run. All that the game itself is stands in Game.

namespace fs = std::filesystem;
using SteadyClock = std::chrono::steady_clock;

static constexpr float frame = 1 / 60.0f;        // s
static constexpr float longestFrame = 1 / 3.0f;  // s; after a longer break the game goes on where it was

// The signal handler does nothing but set this, since little else is allowed inside one.
// IsTimeLeft reads it before each frame, so the game ends between frames and can still save.
static volatile std::sig_atomic_t isAskedToQuit = 0;

static std::int64_t Utc() {
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
    constexpr std::int64_t year1970 = 621'355'968'000'000'000;  // in 100 ns since the beginning of the year 1
    return year1970 + std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// How long the last frame has really taken.
class Stopwatch {
public:
    // Also moves `last` forward, and WaitForNextFrame counts from there. A loop has to call both
    // once per frame: without Next the wait would return at once and the loop would spin.
    float Next() {
        const auto now = SteadyClock::now();
        const std::chrono::duration<float> passed = now - std::exchange(last, now);
        return std::min(passed.count(), longestFrame);
    }
    // Waits for what is left of the 1/60 s since the last Next. After a frame that took longer it
    // returns at once.
    void WaitForNextFrame() const {
        std::this_thread::sleep_until(
            last + std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<float>(frame)));
    }

private:
    SteadyClock::time_point last = SteadyClock::now();
};

// From another camera one sees the world alone.
static Bitmap Draw(Game& game, int width, int height, const Camera* other = nullptr) {
    GameView view(game);
    GamePicture picture;
    if (other) {
        // Made before the camera is changed, so the game gets its own camera back even if Show
        // throws.
        const AtExit lookBack([&game, own = game.visuals.camera] { game.visuals.camera = own; });
        game.visuals.camera = *other;
        game.visuals.Show(picture.world);
    } else {
        view.Show(picture);
    }
    OffScreen screen(width, height, 4);
    GameRenderer().Draw(picture, width, height);
    return screen.Read();
}

// The desktop around the game's window.
struct WindowDesktop final : IDesktop {
    explicit WindowDesktop(Window& window) : window(window) {}

    // Some addresses come from a distance, and must not start just any program.
    bool Open(const std::string& address) override {
        // A refused address returns false without a word in the log, because Told is not reached.
        // What is logged stops before the "?", so the text of a prepared mail stays out of it.
        const bool isSafe = address.starts_with("mailto:") || IsSafeAddress(address);
        return isSafe && Told(window.Open(address), "open " + address.substr(0, address.find('?')));
    }
    bool Copy(const std::string& text) override { return Told(window.Copy(text), "copy a text"); }
    bool SetFullScreen(int width, int height) override {
        return Told(window.FillScreen(width, height), "fill the screen");
    }
    std::string TakePicture(int longest) override {
        // Drawn as large as the window, and only then fitted into `longest`.
        const Vector2 size = window.Size();
        return FittedInto(Draw(*game, static_cast<int>(size.x), static_cast<int>(size.y)), longest).ToPng();
    }
    std::string TakePictureFrom(const Camera& camera, int size) override {
        return Draw(*game, size, size, &camera).ToPng();
    }

    // Set by Play as soon as the game stands, since the game is built with a pointer to this
    // desktop. Told and the pictures dereference it unchecked.
    Game* game = nullptr;

private:
    bool Told(bool isDone, const std::string& what) const {
        if (!isDone) game->scene.log("The desktop can't " + what + ".");
        return isDone;
    }
    Window& window;
};

static bool IsTimeLeft(const Game& game, const Options& options) {
    if (isAskedToQuit) return false;
    if (!options.measure.empty())
        return !game.scene.services.Get<TestLabManager>()
                    .IsQuitWanted();  // the seconds count from the first picture on
    // Half a frame of tolerance keeps rounding from adding a frame. With 5 s and steps of 1/60 s
    // the limit is 4.9917: after 299 frames (4.9833) it goes on, after 300 it stops, even if the
    // sum is a little below 5.
    return !options.seconds || game.scene.Time().realNow < *options.seconds - frame / 2;
}

static void PlayInWindow(Game& game, const Options& options, Window& window) {
    GameView view(game);
    Speakers speakers("content/sound");
    // Picture n uses entry n % 2 on both sides: this loop writes it by `shown`, the draw thread
    // reads it by `turn`. So `shown` may only grow when a picture is really handed over.
    Vector2 sizes[2];  // of the two pictures that may be on their way
    int shown = 0;
    // Held during a frame, so that a display lost on another thread waits for the frame to end
    // before it saves. It is recursive because the loss may also be noticed on the thread that
    // holds it.
    std::recursive_mutex atWork;  // on a frame
    WhenDisplayIsLost([&] {
        const std::lock_guard between(atWork);
        std::_Exit(game.Quit() ? 0 : 1);  // what needs the display can't be taken down any more
    });
    // Destroyed after the draw thread but before the mutex, so the callback stays in force while
    // that thread ends and never refers to a mutex that is gone.
    const AtExit forget([] { WhenDisplayIsLost({}); });
    DrawThread thread([&] {
        // The context comes first: the renderer is made when the inner lambda is created, right
        // after this.
        window.TakeContext();
        return [&, renderer = std::make_shared<GameRenderer>(), turn = 0](GamePicture& picture) mutable {
            const Vector2 size = sizes[turn++ % 2];
            renderer->Draw(picture, static_cast<int>(size.x), static_cast<int>(size.y));
            window.Flip();
        };
    });
    bool wasAway = false;
    bool wasMinimised = false;
    for (Stopwatch watch; IsTimeLeft(game, options) && !window.IsClosed(); watch.WaitForNextFrame()) {
        GamePicture& picture = thread.Next();
        const Vector2 size = sizes[shown % 2] = window.Size();
        game.ui.SetScreen(size);
        window.Listen(game.fingers, game.keyboard);
        // Released at the end of the loop's body, also on `continue`, and thus free while the loop
        // sleeps.
        const std::lock_guard now(atWork);
        game.scene.SetWallClock(Utc());
        const bool isAway = window.IsAway();
        const bool isMinimised = window.IsMinimised();
        // For bools, `>` is true just in the frame in which the state begins, and `<` in the one
        // in which it ends.
        if (isAway > wasAway || isMinimised > wasMinimised) game.Pause();
        if (isAway < wasAway) game.Resume();
        wasAway = isAway;
        wasMinimised = isMinimised;
        // Taken even while minimised, so that the time away isn't made up for later and the loop
        // keeps sleeping between rounds.
        const float passed = watch.Next();
        if (!isMinimised) game.Frame(passed);  // or it would go on without anybody
        speakers.Play(game.soundStage);
        if (isMinimised) continue;
        view.Show(picture);
        thread.Show();
        ++shown;
    }
    thread.Finish();
}

static void PlayHeadless(Game& game, const Options& options) {
    game.ui.SetScreen({static_cast<float>(options.width), static_cast<float>(options.height)});
    // In haste each frame counts as 1/60 s however long it took, so 10 s are about 600 frames
    // without a pause. Otherwise the game runs in real time, and without --seconds until a signal
    // comes.
    const bool isInHaste = options.seconds && options.measure.empty();  // who hurries looks perfect
    for (Stopwatch watch; IsTimeLeft(game, options);) {
        if (!isInHaste) watch.WaitForNextFrame();
        const float passed = watch.Next();
        game.Frame(isInHaste ? frame : passed);
    }
}

// The game asks for its content by paths that begin with "content/".
static void GoToContent() {
    // Starts from the program and not from the current folder, so it may be called from anywhere.
    // For /opt/game/bin/x it tries /opt/game/bin, /opt/game and /opt; the nearest one wins, and
    // the root is not tried. Paths from the options are absolute already and survive the change of
    // folder.
    const fs::path program = fs::read_symlink("/proc/self/exe");
    for (fs::path folder = program.parent_path(); folder != folder.root_path(); folder = folder.parent_path())
        if (fs::is_directory(folder / "content")) return fs::current_path(folder);
    throw std::runtime_error("there is no folder 'content' above " + program.string());
}

static int Play(Options options) {
    if (!options.picture.empty()) {
        options.isHeadless = true;
        if (!options.seconds) options.seconds = 5;  // the title has gone by then
    }
    GoToContent();
    // Window, desktop and motor are declared before the game, which gets pointers to the last two,
    // so they are destroyed after it.
    std::unique_ptr<Window> window;
    std::optional<WindowDesktop> desktop;
    if (!options.isHeadless) {
        std::optional<Vector2> size;
        // Without --size the window gets no size at all, not the default 540x960, which serves
        // only when there is no window.
        if (options.isSizeAsked) size = {static_cast<float>(options.width), static_cast<float>(options.height)};
        try {
            window = std::make_unique<Window>(RuntimeEnvironment::productName, "content/icons/Hud/Miner.svg", size);
            desktop.emplace(*window);
        } catch (const std::exception& error) {
            std::cerr << "No window can be opened here: " << error.what() << ". To play without one: --headless\n";
            return 1;
        }
    }
    HapticMotor motor(HapticMotor::Find());
    // Without --seed the lower 32 bits of the clock are the seed; in steps of 100 ns they repeat
    // about every 430 s.
    Game game({.data = options.data,
               .seed = options.seed.value_or(static_cast<std::uint32_t>(Utc())),
               .machine = SystemInfoRecommendationInput::OfThisMachine(),
               .utc = Utc(),
               .isDevelopment = options.isDeveloper,
               .desktop = desktop ? &*desktop : nullptr,
               .haptics = window ? &motor : nullptr,
               .splash = window != nullptr,
               .begins = true});
    if (desktop) desktop->game = &game;
    // `seconds` must hold a value here. The test wants minutes: 90 s become 1.5.
    if (!options.measure.empty())
        game.scene.services.Get<TestLabManager>().StartTest(
            {.testDurationMinutes = static_cast<float>(*options.seconds / 60),
             .outputPath = options.measure,
             .fpsMeasurementInterval = 1,
             .autoExitOnComplete = true});
    try {
        window ? PlayInWindow(game, options, *window) : PlayHeadless(game, options);
    } catch (const CannotGoOn&) {
        throw;  // it has not even begun, so there is nothing to keep
    } catch (...) {
        game.Quit();  // nobody sees it any more, but it is whole
        throw;
    }
    // A failed save makes the exit code 1, but a picture that was asked for is still drawn and
    // written.
    const bool isSaved = game.Quit();
    if (!isSaved) std::cerr << "The game has ended, and what was played last could not be saved.\n";
    if (!options.picture.empty()) Draw(game, options.width, options.height).Save(options.picture);
    return isSaved ? 0 : 1;
}

int main(int count, char** words) {
    // Ctrl+C, a request to terminate and a closed terminal all end the game the ordinary way, with
    // a save.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { isAskedToQuit = 1; });
    std::signal(SIGPIPE, SIG_IGN);  // whoever read the log may stop, and the game goes on
    try {
        const Options options = Options::Read({words + 1, words + count});
        if (options.isHelpWanted) {
            std::cout << Options::help;
            return 0;
        }
        return Play(options);
    } catch (const Options::Refused& refused) {
        std::cerr << refused.what() << '\n';
        return 2;
    } catch (const std::exception& error) {
        std::cerr << "The game has to end: " << error.what() << '\n';
        return 1;
    }
}
