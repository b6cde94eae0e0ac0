#pragma once

// What a picture of the world may cost. These values give the best one.
struct PictureQuality {
    float sharpness = 1;     // pixels in each direction, of those that the screen has; edges are only smoothed at 1
    int shadowWidth = 1024;  // texels of the shadow map, which covers what the camera sees
    int shadowHeight = 1216;
    int shadowTaps = 4;  // 4: soft edges, 1: harder ones, 0: no shadows
    bool hasOutlines = true;

    bool operator==(const PictureQuality&) const = default;
};
