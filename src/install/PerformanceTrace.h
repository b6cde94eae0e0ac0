#pragma once
#include "engine/Log.h"
#include "engine/OrderedMap.h"
#include "outside/ITraces.h"

// Measures how long things take, each under its name, from StartTrace to StopTrace. Nothing here can fail: what is not
// measured goes on all the same.
class PerformanceTrace {
public:
    PerformanceTrace(ITraces& traces, const Log& log) : traces(traces), log(log) {}

    void StartTrace(const std::string& name);
    void StopTrace(const std::string& name);
    void CancelTrace(const std::string& name);
    void PutAttribute(const std::string& name, const std::string& key, const std::string& value);
    void IncrementMetric(const std::string& name, const std::string& metric, int value);

private:
    ITrace* Find(const std::string& name);

    ITraces& traces;
    const Log& log;
    OrderedMap<std::string, std::unique_ptr<ITrace>> running;
};
