#include "engine/gl/Window.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

static void Need(bool isThere) {
    if (!isThere) throw std::runtime_error(SDL_GetError());
}

static bool IsSet(const char* variable) {
    const char* value = std::getenv(variable);
    return value && *value;
}

static SDL_Window* Sdl(void* window) { return static_cast<SDL_Window*>(window); }

static constexpr float titleBar = 0.04f;  // of a display's height

Vector2 Window::SizeOn(Vector2 display, std::optional<Vector2> asked) {
    const Vector2 shape = asked.value_or(Vector2{9, 16});
    const float share = asked ? 1 : 0.9f;
    const float most = std::min(display.x * share / shape.x, display.y * (share - titleBar) / shape.y);
    return shape * (asked ? std::min(most, 1.0f) : most);
}

Window::Window(const std::string& title, const std::string& icon, std::optional<Vector2> asked) {
    // Else it would rather take a screen that nobody sees than say that there is none.
    if (!IsSet("DISPLAY") && !IsSet("WAYLAND_DISPLAY")) throw std::runtime_error("there is no display");
    SDL_SetHint(SDL_HINT_VIDEODRIVER, IsSet("WAYLAND_DISPLAY") ? "x11,wayland" : "x11");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // signals are the program's own
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");             // until the window has the focus
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // or KDE takes the shadows off all windows
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");            // who comes back with a press already steers
    try {
        Create(title, asked);
    } catch (const std::runtime_error&) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // some displays know only this way to OpenGL
        Create(title, asked);
    }
    if (SDL_RWops* file = SDL_RWFromFile(icon.c_str(), "rb")) {
        SDL_Surface* picture = IMG_LoadSizedSVG_RW(file, 128, 128);
        SDL_SetWindowIcon(Sdl(window), picture);
        SDL_FreeSurface(picture);
        SDL_RWclose(file);
    }
}

void Window::Create(const std::string& title, std::optional<Vector2> asked) {
    Need(SDL_Init(SDL_INIT_VIDEO) == 0);
    SDL_Rect display, room;  // with the desktop's own bars, and without
    Need(SDL_GetDisplayBounds(0, &display) == 0 && SDL_GetDisplayUsableBounds(0, &room) == 0);
    if (room.w < display.w / 2 || room.h < display.h / 2) room = display;  // it has counted a bar of another display
    const Vector2 size = SizeOn({static_cast<float>(room.w), static_cast<float>(room.h)}, asked);
    const int width = static_cast<int>(size.x);
    const int height = static_cast<int>(size.y);
    const int left = room.x + (room.w - width) / 2;
    const int top = room.y + static_cast<int>(room.h * (1 - titleBar) - size.y) / 2;

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    for (const int samples : {4, 0}) {  // not every display can smooth edges
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
        window = SDL_CreateWindow(title.c_str(), left, top, width, height,
                                  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window) break;
    }
    Need(window);
    SDL_SetWindowMinimumSize(Sdl(window), 180, 320);
    context = SDL_GL_CreateContext(Sdl(window));
    Need(context && SDL_GL_MakeCurrent(Sdl(window), nullptr) == 0);
}

Window::~Window() {
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(Sdl(window));
    SDL_Quit();
}

void Window::TakeContext() {
    Need(SDL_GL_MakeCurrent(Sdl(window), context) == 0);
    SDL_GL_SetSwapInterval(1);
}

void Window::Flip() { SDL_GL_SwapWindow(Sdl(window)); }

bool Window::IsMinimised() const { return SDL_GetWindowFlags(Sdl(window)) & SDL_WINDOW_MINIMIZED; }

Vector2 Window::Size() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(Sdl(window), &width, &height);
    return {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
}

bool Window::Open(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }
bool Window::Copy(const std::string& text) { return SDL_SetClipboardText(text.c_str()) == 0; }

bool Window::FillScreen(int width, int height) {
    SDL_DisplayMode wanted{}, nearest{};
    wanted.w = width;
    wanted.h = height;
    const int display = SDL_GetWindowDisplayIndex(Sdl(window));
    return SDL_GetClosestDisplayMode(display, &wanted, &nearest) &&
           SDL_SetWindowDisplayMode(Sdl(window), &nearest) == 0 &&
           SDL_SetWindowFullscreen(Sdl(window), SDL_WINDOW_FULLSCREEN) == 0;
}

void Window::Listen(Fingers& fingers, Keyboard& keyboard) {
    const Vector2 size = Size();
    int width = 0, height = 0;  // of the desktop, which may count otherwise than the picture
    SDL_GetWindowSize(Sdl(window), &width, &height);
    const auto pixel = [&](float x, float y) { return Vector2{x * size.x, (1 - y) * size.y}; };  // both from 0 to 1
    const auto mouse = [&](int x, int y) { return pixel((x + 0.5f) / width, (y + 0.5f) / height); };

    for (SDL_Event event; SDL_PollEvent(&event);) {
        const int finger = static_cast<int>(event.tfinger.fingerId & 0x7fffffff);
        switch (event.type) {
            case SDL_QUIT: isClosed = true; break;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID)
                    fingers.Begin(Fingers::mouse, mouse(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION:
                if (event.motion.which != SDL_TOUCH_MOUSEID)
                    fingers.Move(Fingers::mouse, mouse(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID)
                    fingers.End(Fingers::mouse, mouse(event.button.x, event.button.y));
                break;
            case SDL_FINGERDOWN: fingers.Begin(finger, pixel(event.tfinger.x, event.tfinger.y)); break;
            case SDL_FINGERMOTION: fingers.Move(finger, pixel(event.tfinger.x, event.tfinger.y)); break;
            case SDL_FINGERUP: fingers.End(finger, pixel(event.tfinger.x, event.tfinger.y)); break;
            case SDL_KEYDOWN: keyboard.Press(SDL_GetKeyName(event.key.keysym.sym)); break;
            case SDL_TEXTINPUT: keyboard.Type(event.text.text); break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                    hasFocus = false;
                    SDL_EnableScreenSaver();
                    fingers.Cancel(Fingers::mouse);
                }
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
                    hasFocus = true;
                    SDL_DisableScreenSaver();
                }
                break;
            default: break;
        }
    }
}
