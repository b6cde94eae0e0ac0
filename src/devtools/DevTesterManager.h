#pragma once
#include "engine/Scene.h"
#include "kit/LogClassPrinter.h"

// Knows who tests the game on this machine, and counts for him how long it is played. Who has no name yet is sent to
// the page where testers enter theirs. Does nothing unless outside.json has the addresses `testers` and `testerData`.
class DevTesterManager final : public Component {
public:
    void Init() { Run(Co_Init()); }

    static std::string GenerateAdIdFromDeviceId(const std::string& deviceId);

private:
    Task<> Co_Init();
    Task<> TryLoadDisplayNameFromDatabase();
    void CallWebApp() const;
    Task<> Co_UpdatePlayTime();
    Task<std::optional<int>> ReadPlayTime(std::string path);
    Task<std::optional<std::string>> AskDatabase(std::string path, std::string newValue = {});

    const FuncLogPrinter& Story(const char* function) { return printer->GetFuncPrinter(function); }

    std::optional<LogClassPrinter> printer;  // once it begins
    std::string displayName = "Unknown";     // as long as he has none
};
