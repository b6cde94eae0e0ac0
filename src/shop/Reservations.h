#pragma once
#include <vector>

class IObjectTransporter;

// What a stand has promised to those who are on their way to it: goods to take, or room to put some.
class Reservations {
public:
    // Of the `free` ones. Who has a promise already keeps it as it is.
    void Reserve(const IObjectTransporter& transporter, int count, int free);
    void Unreserve(const IObjectTransporter& transporter);

    // One of them has changed hands. Whoever comes without a promise leaves all others as they are.
    void Use(const IObjectTransporter* transporter);

    int Sum() const;
    void Clear() { promises.clear(); }

private:
    struct Promise {
        const IObjectTransporter* transporter;
        int count;
    };
    std::vector<Promise> promises;
};
