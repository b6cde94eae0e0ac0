#include "engine/gl/LostDisplay.h"

#include <X11/Xlib.h>

static std::function<void()> wanted;

void WhenDisplayIsLost(std::function<void()> action) {
    wanted = std::move(action);
    XSetIOErrorHandler([](Display*) {
        if (wanted) wanted();
        return 0;
    });
}
