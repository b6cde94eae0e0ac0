#pragma once
#include <string>

struct Camera;

// What the game may ask of the desktop around its window. False: it refuses.
class IDesktop {
public:
    virtual bool Open(const std::string& address) = 0;  // a page, or a mail that is ready to be sent
    virtual bool Copy(const std::string& text) = 0;
    virtual bool SetFullScreen(int width, int height) = 0;  // in pixels

    // Of the game as it looks now: a PNG, no side of which is longer than so many pixels. Empty if it can't.
    virtual std::string TakePicture(int longest = 8192) = 0;

    // The same of the world alone, as another camera sees it: so many pixels wide and high.
    virtual std::string TakePictureFrom(const Camera& /*camera*/, int /*size*/) { return {}; }

protected:
    ~IDesktop() = default;
};
