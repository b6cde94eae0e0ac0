#include "engine/gl/LostDisplay.h"

#include <X11/Xlib.h>

#include <iostream>

static std::function<void()> wanted;

void WhenDisplayIsLost(std::function<void()> action) {
    wanted = std::move(action);
    XSetErrorHandler([](Display* display, XErrorEvent* error) {  // only the window was taken away, say
        if (!wanted) return 0;
        char words[200];
        XGetErrorText(display, error->error_code, words, sizeof words);
        std::cerr << "The display ends the game: " << words << '\n';
        wanted();
        return 0;
    });
    XSetIOErrorHandler([](Display*) {
        if (wanted) wanted();
        return 0;
    });
}
