/*
 * Makes a record out of the samples of a test and gives it out in three forms: members for
 * RecordMembers, text with a line for each member, and lines in the log. The constructor fills in
 * what follows from the samples and the device. Index, rates, times and user values keep their
 * defaults until the creator of the record sets them.
 */
#include "devtools/TestMetrics.h"

#include <numeric>

#include "engine/Device.h"
#include "engine/Format.h"
#include "kit/StringExtensions.h"

void TestSamples::Add(const MemoryProfiler& memory) {
    device.push_back(memory.device);
    engine.push_back(memory.engine);
    native.push_back(memory.native);
}

// The comma is put in front of every sample but the first: 60 and 58 give "60,58", and no samples
// give an empty text.
static std::string Joined(const std::vector<int>& samples) {
    std::string all;
    for (const int sample : samples) all += (all.empty() ? "" : ",") + std::to_string(sample);
    return all;
}

static double MeanOf(const std::vector<int>& samples) {
    // The start value 0.0 makes the sum a double, so 1 and 2 give 1.5. Without the test an empty
    // list would divide by zero.
    return samples.empty() ? 0 : std::accumulate(samples.begin(), samples.end(), 0.0) / std::ssize(samples);
}

// The average is that of engine and native memory together, without the device's: means of 150 and
// 50 give "200.00 MB". With memory profiling off the lists are empty and it is "0.00 MB".
TestMetrics::TestMetrics(const TestSamples& samples, const std::string& packageName, const std::string& gameVersion)
    : PackageName(SanitizeString(packageName)),
      GameVersion(SanitizeString(gameVersion)),
      AvgAllocated(Format("{0:F2} MB", {MeanOf(samples.engine) + MeanOf(samples.native)})),
      GraphFps(Joined(samples.fps)),
      GraphAllocatedDevice(Joined(samples.device)),
      GraphAllocatedEngine(Joined(samples.engine)),
      GraphAllocatedNative(Joined(samples.native)) {
    const Device machine = Device::This();
    DeviceId = SanitizeString(machine.id);
    DeviceModel = SanitizeString(machine.model);
    DeviceName = machine.name;
    OperatingSystem = machine.system;
    SystemMemorySize = std::to_string(machine.memory) + " MB";
    ProcessorType = machine.processor;
}

// These names are the keys in what is sent and in the file, so renaming one changes the format for
// whoever reads it.
void TestMetrics::Members(RecordMembers& member) {
    member("index", index);
    member("Completed", Completed);
    member("PackageName", PackageName);
    member("GameVersion", GameVersion);
    member("DeviceId", DeviceId);
    member("DeviceModel", DeviceModel);
    member("DeviceName", DeviceName);
    member("OperatingSystem", OperatingSystem);
    member("SystemMemorySize", SystemMemorySize);
    member("ProcessorType", ProcessorType);
    member("AvgFps", AvgFps);
    member("DroppedFrames", DroppedFrames);
    member("DurationSeconds", DurationSeconds);
    member("SinceStartup", SinceStartup);
    member("AvgAllocated", AvgAllocated);
    member("GraphFps", GraphFps);
    member("GraphAllocatedDevice", GraphAllocatedDevice);
    member("GraphAllocatedEngine", GraphAllocatedEngine);
    member("GraphAllocatedNative", GraphAllocatedNative);
    member("UserLevel", UserLevel);
    member("UserStage", UserStage);
}

// Breaks the written record into lines, but only outside quoted texts: {"a": 1, "b": 2} gets a
// line for each brace and each member. The space after a comma gives way to the line break and the
// indent.
std::string TestMetrics::ToText() {
    std::string text;
    bool isInText = false;
    char last = 0;
    for (const char letter : RecordMembers::Write(*this)) {
        if (letter == '"' && last != '\\') isInText = !isInText;
        const bool beginsLine = !isInText && last == ',' && letter == ' ';
        text += beginsLine ? "\n  " : std::string(letter == '}' && !isInText ? "\n" : "") + letter;
        if (letter == '{' && !isInText) text += "\n  ";
        // A backslash that is itself escaped must not escape what follows, so the pair is
        // forgotten. Otherwise the quote after a text that ends in a backslash wouldn't close it.
        last = last == '\\' && letter == '\\' ? 0 : letter;
    }
    return text + "\n";
}

void TestMetrics::Tell(const BrannicLog& log, float fpsDropThreshold) const {
    // The record holds only the number of drops, so the limit for their line has to come from the
    // caller.
    const std::pair<std::string, std::string> lines[] = {
        {"Package Name", PackageName},
        {"Game Version", GameVersion},
        {"Device Model", DeviceModel},
        {"Device Name", DeviceName},
        {"Operating System", OperatingSystem},
        {"System Memory", SystemMemorySize},
        {"Processor Type", ProcessorType},
        {"Initial loading time", Format("{0:F2}", {SinceStartup})},
        {"Average FPS", Format("{0:F2}", {AvgFps})},
        {Format("FPS drops (below {0}FPS)", {fpsDropThreshold}), std::to_string(DroppedFrames)},
        {"Average Allocated Memory", AvgAllocated},
        {"Graph FPS", GraphFps},
        {"Graph Allocated Device", GraphAllocatedDevice},
        {"Graph Allocated Native", GraphAllocatedNative},
        {"Graph Allocated Engine", GraphAllocatedEngine},
        {"User Level", UserLevel},
        {"User Stage", UserStage},
    };
    for (const auto& [name, value] : lines) log.Debug("TestRunner", name + ": " + value);
}
