#pragma once
#include <functional>

#include "engine/Ref.h"

// Things of one kind that come and go in numbers under one owner. Who gets one finds it switched on; given back, it
// waits, switched off. Nothing is reset: a component with more than one life makes itself new in OnEnable.
class ObjectPool {
public:
    // `generator` makes one more, or nullptr if it can't.
    explicit ObjectPool(std::function<SceneObject*()> generator, int capacity = 0);

    // The one that came back last. Nullptr if all are out and there is no room, unless the pool may grow by one.
    SceneObject* Get(bool increaseCapacity = true);

    // What isn't out stays as it is.
    void Return(SceneObject& item);
    void ReturnAll();

    void Terminate(SceneObject& item);  // destroys it; there is room for another
    void Clear();                       // the same with all of them, also with those that are out

    // Destroys what waits and finds no room any more. Nothing happens if more are out than that.
    void Resize(int capacity);

    // Makes so many for later: all of them, or none if there is no room.
    void Prepare(int count, bool increaseCapacity = true);

    int Capacity() const { return capacity; }
    int ActiveCount() const { return static_cast<int>(actives.size()); }
    int InactiveCount() const { return static_cast<int>(inactives.size()); }
    int EmptyCount() const { return capacity - ActiveCount() - InactiveCount(); }

private:
    void ForgetDestroyed();  // by somebody else, with their parent perhaps

    std::function<SceneObject*()> generator;
    std::vector<Ref<SceneObject>> actives;
    std::vector<Ref<SceneObject>> inactives;
    int capacity = 0;
};
