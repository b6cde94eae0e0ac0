/*
 * Keeps the running traces by name and passes calls on to them. StartTrace puts a trace on the
 * list, and StopTrace or CancelTrace takes it off; a call for an unknown name only logs a warning.
 */
#include "install/PerformanceTrace.h"

ITrace* PerformanceTrace::Find(const std::string& name) {
    if (const auto* trace = running.Find(name)) return trace->get();
    log.Warn("Trace '" + name + "' does not exist.");
    return nullptr;
}

void PerformanceTrace::StartTrace(const std::string& name) {
    // A name that already runs keeps its trace, which is started again.
    auto& trace = running[name];
    if (!trace) trace = traces.NewTrace(name);
    trace->Start();
}

void PerformanceTrace::StopTrace(const std::string& name) {
    if (ITrace* trace = Find(name)) trace->Stop();
    running.Remove(name);
}

void PerformanceTrace::CancelTrace(const std::string& name) {
    // Removed without a Stop.
    if (Find(name)) running.Remove(name);
}

void PerformanceTrace::PutAttribute(const std::string& name, const std::string& key, const std::string& value) {
    if (ITrace* trace = Find(name)) trace->PutAttribute(key, value);
}

void PerformanceTrace::IncrementMetric(const std::string& name, const std::string& metric, int value) {
    if (ITrace* trace = Find(name)) trace->IncrementMetric(metric, value);
}
