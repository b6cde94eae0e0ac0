#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/Task.h"

// What is told together with an event, in this order: {{"placement", "bomb"}, {"level", 3}, {"revenue", 0.02}}
using ReportValue = std::variant<std::string, std::int64_t, double>;
using ReportParameters = std::vector<std::pair<std::string, ReportValue>>;

// A service that counts what players do. It takes everything at any time, also before it is ready.
class IReports {
public:
    virtual Task<std::string> Start() = 0;  // an error, or empty; may never end
    virtual bool IsReady() const = 0;       // it has started
    virtual void Send(const std::string& event, const ReportParameters& parameters = {}) = 0;
    virtual void SetProperty(const std::string& name, const std::string& value) = 0;  // of the player
    virtual void SetDefaultParameters(const ReportParameters& parameters) = 0;        // of all later events

protected:
    ~IReports() = default;
};

// All that there are.
struct ReportServices {
    IReports& attribution;  // where players come from
    IReports& product;
    IReports& design;
    IReports& app;
};
