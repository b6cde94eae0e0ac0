#pragma once
#include <memory>
#include <string>

// Measures how long things take at players' devices.
class ITrace {
public:
    virtual ~ITrace() = default;  // given up, if it still runs
    virtual void Start() = 0;
    virtual void Stop() = 0;
    virtual void PutAttribute(const std::string& key, const std::string& value) = 0;
    virtual void IncrementMetric(const std::string& metric, int value) = 0;
};

class ITraces {
public:
    virtual std::unique_ptr<ITrace> NewTrace(const std::string& name) = 0;

protected:
    ~ITraces() = default;
};
