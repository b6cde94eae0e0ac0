#pragma once

// Where the world is drawn when it gets fewer pixels than the screen has. Depths are kept, too: what the interface
// shows within the world is drawn later, in all pixels, and may stand behind something.
class CoarseTarget {
public:
    CoarseTarget(int width, int height);
    ~CoarseTarget();
    CoarseTarget(const CoarseTarget&) = delete;

    const int width;
    const int height;

    void DrawInto() const;
    void BindTextures() const;  // colours as the first, depths as the second

private:
    unsigned framebuffer = 0;
    unsigned colours = 0;
    unsigned depths = 0;
};
