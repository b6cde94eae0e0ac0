/*
 * Keeps customers in a queue whose order is their order in line: whoever is at index i belongs at
 * point i. Joining and leaving send everybody to his point again, on foot during play or at once
 * when a saved game is rebuilt.
 */
#include "shop/CustomerLine.h"

#include <algorithm>

#include "shop/CustomerEntity.h"

static const Registered<CustomerLine> registeredCustomerLine;

void CustomerLine::Authored(Fields& field) { field("points", points, Required); }

bool CustomerLine::CanTake(const CustomerEntity& customer) const {
    return !IsFull() && std::ranges::none_of(queue, [&](const auto& one) { return one.Get() == &customer; });
}

bool CustomerLine::Accept(CustomerEntity& customer) {
    if (!CanTake(customer)) return false;
    queue.push_back(customer);
    WalkAll();
    return true;
}

bool CustomerLine::Restore(CustomerEntity& customer) {
    if (!CanTake(customer)) return false;
    queue.push_back(customer);
    PlaceAll();
    return true;
}

// All others slide one index back: two who stood at points 0 and 1 now stand at 1 and 2.
bool CustomerLine::RestoreFront(CustomerEntity& customer) {
    if (!CanTake(customer)) return false;
    queue.insert(queue.begin(), customer);
    PlaceAll();
    return true;
}

CustomerEntity* CustomerLine::Peek() const { return queue.empty() ? nullptr : queue.front().Get(); }

void CustomerLine::Dequeue() {
    if (queue.empty()) return;
    queue.erase(queue.begin());
    WalkAll();
}

// CanTake keeps the queue no longer than the points, so points[i] exists for each i.
void CustomerLine::WalkAll() {
    for (std::size_t i = 0; i < queue.size(); ++i) {
        queue[i]->MoveTo(points[i]->WorldPosition());
        queue[i]->LookAt(points[i]->World().Point({0, 0, 1}));
    }
}

void CustomerLine::PlaceAll() {
    for (std::size_t i = 0; i < queue.size(); ++i)
        queue[i]->PlaceImmediately(points[i]->WorldPosition(), points[i]->World().Rotation());
}
