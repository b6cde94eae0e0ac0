/*
 * Moves objects between two lists, those that are out and those that wait; the capacity covers
 * both. Get takes from the end of the waiting list, where Return puts them, and calls Prepare when
 * it is empty. References to destroyed objects would still count as places taken, so they are
 * dropped before the counts are used.
 */
#include "engine/ObjectPool.h"

#include <stdexcept>

ObjectPool::ObjectPool(std::function<SceneObject*()> newGenerator, int capacity) : generator(std::move(newGenerator)) {
    if (!generator) throw std::invalid_argument("PoolBase : generator is null");
    Prepare(capacity);
}

SceneObject* ObjectPool::Get(bool increaseCapacity) {
    ForgetDestroyed();
    if (inactives.empty()) Prepare(1, increaseCapacity);
    if (inactives.empty()) return nullptr;
    const Ref<SceneObject> item = inactives.back();
    inactives.pop_back();
    actives.push_back(item);
    item->SetActive(true);
    return item.Get();
}

void ObjectPool::Return(SceneObject& item) {
    if (std::erase(actives, Ref(item)) == 0) return;
    inactives.emplace_back(item);
    item.SetActive(false);
}

void ObjectPool::ReturnAll() {
    // Walks through a copy, because Return erases from the list itself.
    for (const auto& item : std::vector(actives))
        if (item) Return(*item);
}

void ObjectPool::Terminate(SceneObject& item) {
    if (std::erase(actives, Ref(item)) + std::erase(inactives, Ref(item)) > 0) item.Destroy();
}

void ObjectPool::Clear() {
    // Both lists are emptied before the first object is destroyed.
    for (const auto& all : {std::exchange(actives, {}), std::exchange(inactives, {})})
        for (const auto& item : all)
            if (item) item->Destroy();
}

void ObjectPool::ForgetDestroyed() {
    for (auto* items : {&actives, &inactives}) std::erase_if(*items, [](const auto& item) { return !item; });
}

void ObjectPool::Resize(int newCapacity) {
    if (newCapacity < 0) throw std::out_of_range("capacity");
    ForgetDestroyed();
    if (newCapacity < ActiveCount()) return;
    // With 3 out, 4 waiting and a new capacity of 5, the empty count is -2, so two that wait are
    // destroyed.
    capacity = newCapacity;
    while (EmptyCount() < 0) Terminate(*inactives.back());
}

void ObjectPool::Prepare(int count, bool increaseCapacity) {
    ForgetDestroyed();
    // Grows by the full count, even if some room is left: capacity 5 with 4 held and 3 wanted
    // becomes 8, not 7.
    if (increaseCapacity && EmptyCount() < count) Resize(capacity + count);
    if (EmptyCount() < count) return;
    for (int i = 0; i < count; ++i) {
        SceneObject* item = generator();
        if (!item) continue;
        item->SetActive(false);
        inactives.emplace_back(*item);
    }
}
