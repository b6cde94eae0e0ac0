#pragma once

// Perlin's noise: a smooth, irregular landscape between 0 and 1 that is 0.5 at whole numbers. The same place always has
// the same height.
float Noise(float x, float y);
