#pragma once
#include <filesystem>

#include "services/HapticService.h"

// The motor of a phone. Where there is none, as in most computers, nothing shakes.
class HapticMotor final : public IHapticHandler {
public:
    // The first device that can shake and nothing else, so that no gamepad rattles on the desk. Empty: there is none.
    static std::filesystem::path Find(const std::filesystem::path& inputs = "/sys/class/input");

    explicit HapticMotor(const std::filesystem::path& device);
    ~HapticMotor();
    HapticMotor(const HapticMotor&) = delete;

    void PlayHaptic(HapticPattern pattern) override;

private:
    const int motor;           // below 0: none
    std::int16_t effect = -1;  // its number there, once it has shaken
};
