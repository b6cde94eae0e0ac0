/*
 * Keeps at most one promise for each transporter, told apart by address, with a count above 0.
 */
#include "shop/Reservations.h"

#include <algorithm>

void Reservations::Reserve(const IObjectTransporter& transporter, int count, int free) {
    // Asked for 5 with 3 free, it promises 3; with none free it stores nothing.
    const int promised = std::min(count, free);
    if (promised > 0 && !std::ranges::count(promises, &transporter, &Promise::transporter))
        promises.push_back({&transporter, promised});
}

void Reservations::Unreserve(const IObjectTransporter& transporter) {
    std::erase_if(promises, [&](const Promise& promise) { return promise.transporter == &transporter; });
}

void Reservations::Use(const IObjectTransporter* transporter) {
    const auto promise = std::ranges::find(promises, transporter, &Promise::transporter);
    // A used-up promise goes, so that its transporter can reserve anew.
    if (promise != promises.end() && --promise->count == 0) promises.erase(promise);
}

int Reservations::Sum() const {
    int sum = 0;
    for (const Promise& promise : promises) sum += promise.count;
    return sum;
}
