#pragma once
#include "engine/Event.h"
#include "engine/OrderedMap.h"
#include "engine/Task.h"

// Knows which campaign brought a player. What he does is told to it by IReports.
class IAttribution {
public:
    virtual Task<std::string> Start(std::string key, std::string appId) = 0;  // an error, or empty; may never end
    virtual std::string DeviceId() const = 0;                                 // the service's own name for this device
    virtual std::string AdvertisingId() const = 0;                            // never to be logged

    Event<const OrderedMap<std::string, std::string>&>
        opened;  // the game, through a campaign: "media_source" and so on

protected:
    ~IAttribution() = default;
};
