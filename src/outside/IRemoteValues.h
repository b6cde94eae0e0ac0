#pragma once
#include "engine/OrderedMap.h"
#include "engine/Task.h"

// Values that the makers change from a distance.
class IRemoteValues {
public:
    struct Answer {
        std::string error;  // in words; empty after a success
        OrderedMap<std::string, std::string> values = {};
    };
    virtual Task<Answer> Fetch() = 0;  // may never end: whoever asks sets the limit

protected:
    ~IRemoteValues() = default;
};

// The two that there are.
struct RemoteValueServices {
    IRemoteValues& app;      // remote configuration
    IRemoteValues& product;  // A/B tests
};
