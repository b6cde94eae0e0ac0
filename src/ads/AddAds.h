#pragma once

class Scene;

// Makes all that has to do with ads. Each part is a component, so that the scene ends it, and is found by its class.
void AddAds(Scene& scene);
