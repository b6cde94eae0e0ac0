#pragma once
#include <string>

#include "engine/ui/Fingers.h"

// A window of the desktop, with OpenGL ES 3 in it. The mouse is a finger.
class Window {
public:
    // Throws where there is no display.
    Window(const std::string& title, int width, int height);
    ~Window();
    Window(const Window&) = delete;

    // Tells fingers and keys what they did since the last call.
    void Listen(Fingers& fingers, Keyboard& keyboard);
    bool IsClosed() const { return isClosed; }
    bool IsAway() const { return isAway; }  // hidden or left for another window

    Vector2 Size() const;  // pixels

    // False: the desktop refuses.
    bool Open(const std::string& address);  // in the program that is for it
    bool Copy(const std::string& text);
    bool FillScreen(int width, int height);  // with so many pixels, or the nearest number that it can show

    // These two belong to the thread that draws.
    void TakeContext();
    void Flip();  // shows what was drawn, when the display is ready for it

private:
    void* window = nullptr;
    void* context = nullptr;
    bool isClosed = false;
    bool isAway = false;
};
