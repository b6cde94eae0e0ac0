#include "engine/Event.h"

#include <algorithm>

Subscription Subscribers::Add(std::shared_ptr<const void> handler) {
    // A raise may be walking the old list, so it is replaced, not changed.
    auto longer = std::make_shared<List>();
    for (const auto& old : *handlers)
        if (!old.expired()) longer->push_back(old);
    longer->push_back(handler);
    handlers = std::move(longer);
    return Subscription(std::move(handler));
}

bool Subscribers::HasSubscribers() const {
    return std::ranges::any_of(*handlers, [](const auto& handler) { return !handler.expired(); });
}
