#pragma once
#include <string>

// What the game may ask of the desktop around its window. False: it refuses.
class IDesktop {
public:
    virtual bool Open(const std::string& address) = 0;  // a page, or a mail that is ready to be sent
    virtual bool Copy(const std::string& text) = 0;
    virtual bool SetFullScreen(int width, int height) = 0;  // in pixels
    virtual std::string TakePicture() = 0;                  // of the game as it looks now, a PNG; empty if it can't

protected:
    ~IDesktop() = default;
};
