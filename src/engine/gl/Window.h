#pragma once
#include <optional>
#include <string>

#include "engine/ui/Fingers.h"

// A window of the desktop, with OpenGL ES 3 in it. The mouse is a finger.
class Window {
public:
    // With an SVG file as its icon, and as large as `asked`, or as is good. Throws where there is no display or no
    // OpenGL ES 3.
    Window(const std::string& title, const std::string& icon, std::optional<Vector2> asked);
    ~Window();
    Window(const Window&) = delete;

    // Tells fingers and keys what they did since the last call.
    void Listen(Fingers& fingers, Keyboard& keyboard);
    bool IsClosed() const { return isClosed; }
    bool IsMinimised() const;
    bool IsAway() const { return !hasFocus || IsMinimised(); }  // the player does something else

    Vector2 Size() const;  // pixels

    // What can be seen whole on a display, with its title bar: what was asked for, smaller if it has to be, or nine
    // tenths of the height and as upright as a phone.
    static Vector2 SizeOn(Vector2 display, std::optional<Vector2> asked);

    // False: the desktop refuses.
    bool Open(const std::string& address);  // in the program that is for it
    bool Copy(const std::string& text);
    bool FillScreen(int width, int height);  // with so many pixels, or the nearest number that it can show

    // These two belong to the thread that draws.
    void TakeContext();
    void Flip();  // shows what was drawn, when the display is ready for it

private:
    void Create(const std::string& title, std::optional<Vector2> asked);

    void* window = nullptr;
    void* context = nullptr;
    bool isClosed = false;
    bool hasFocus = true;
};
