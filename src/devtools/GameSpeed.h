#pragma once

class Scene;

// How fast a developer lets the game run: 1, 2 or 4 times. It stays so until somebody changes it again.
class GameSpeed {
public:
    static int Change(Scene& scene);  // to the next one, and tells it
};
