#pragma once

class Ore;
class SceneObject;

// Whoever walks about among the ore that lies in a mine.
class IMineInteractor {
public:
    virtual SceneObject& Transform() const = 0;
    virtual void Interaction(Ore& ore) = 0;  // his feet have touched it

protected:
    ~IMineInteractor() = default;
};
