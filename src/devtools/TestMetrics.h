#pragma once
#include "devtools/MemoryProfiler.h"
#include "kit/BrannicLog.h"
#include "kit/RecordMembers.h"

// What was measured since the last record was sent.
struct TestSamples {
    void Add(const MemoryProfiler& memory);

    std::vector<int> fps, device, engine, native;
};

// What a machine has shown, as its makers get it.
struct TestMetrics {
    TestMetrics() = default;
    TestMetrics(const TestSamples& samples, const std::string& packageName, const std::string& gameVersion);
    void Members(RecordMembers& member);
    std::string ToText();  // a line for each member
    void Tell(const BrannicLog& log, float fpsDropThreshold) const;

    int index = 0;  // how many samples earlier records have told
    bool Completed = false;
    std::string PackageName, GameVersion, DeviceId, DeviceModel, DeviceName, OperatingSystem, SystemMemorySize,
        ProcessorType;
    float AvgFps = 0;
    int DroppedFrames = 0;
    float DurationSeconds = 0;
    float SinceStartup = 0;  // s, until the splash had gone
    std::string AvgAllocated;
    std::string GraphFps, GraphAllocatedDevice, GraphAllocatedEngine, GraphAllocatedNative;  // "60,58,60"; MB
    std::string UserLevel, UserStage;
};
