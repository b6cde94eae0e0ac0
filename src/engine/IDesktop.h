#pragma once
#include <string>

// What the game may ask of the desktop around its window. False: it refuses.
class IDesktop {
public:
    virtual bool Open(const std::string& address) = 0;  // a page, or a mail that is ready to be sent
    virtual bool Copy(const std::string& text) = 0;
    virtual bool SetFullScreen(int width, int height) = 0;  // in pixels

    // Of the game as it looks now: a PNG, no side of which is longer than so many pixels. Empty if it can't.
    virtual std::string TakePicture(int longest = 8192) = 0;

protected:
    ~IDesktop() = default;
};
