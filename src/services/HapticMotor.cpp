/*
 * Drives a rumble motor through the Linux input interface. Find picks a device by the capabilities
 * listed in sysfs, the constructor opens it, and PlayHaptic uploads a rumble and then writes the
 * event that starts it.
 */
#include "services/HapticMotor.h"

#include <fcntl.h>
#include <linux/input.h>
#include <sys/ioctl.h>
#include <unistd.h>

#include <fstream>
#include <set>

namespace fs = std::filesystem;

// The file holds a bit mask in hexadecimal words: "0 0" means none, "10000 0" some. If it can't be
// read, `bits` stays empty and counts as none.
static bool HasAny(const fs::path& input, const char* kind) {
    std::ifstream file(input / "device/capabilities" / kind);
    std::string bits;
    std::getline(file, bits);
    return bits.find_first_not_of("0 ") != bits.npos;
}

fs::path HapticMotor::Find(const fs::path& inputs) {
    std::error_code hasNone;
    // With the error code, a folder that isn't there gives an empty walk instead of an exception.
    const fs::directory_iterator all(inputs, hasNone);
    // The set sorts the paths, so the choice doesn't hang on the order of the directory.
    for (const fs::path& input : std::set<fs::path>(begin(all), end(all)))
        if (HasAny(input, "ff") && !HasAny(input, "key") && !HasAny(input, "abs"))
            return "/dev/input" / input.filename();
    return {};
}

HapticMotor::HapticMotor(const fs::path& device) : motor(open(device.c_str(), O_RDWR | O_CLOEXEC)) {}

HapticMotor::~HapticMotor() {
    if (motor >= 0) close(motor);
}

namespace {
struct Shake {
    float strength;  // 0 to 1
    std::uint16_t milliseconds;
};
}  // namespace

static Shake ShakeFor(HapticPattern pattern) {
    switch (pattern) {
        case HapticPattern::Selection: return {0.3f, 15};
        case HapticPattern::Success: return {0.6f, 60};
        case HapticPattern::Warning: return {0.6f, 90};
        case HapticPattern::Failure: return {1, 120};
        case HapticPattern::LightImpact: return {0.4f, 20};
        case HapticPattern::MediumImpact: return {0.7f, 30};
        case HapticPattern::HeavyImpact: return {1, 45};
    }
    return {};
}

void HapticMotor::PlayHaptic(HapticPattern pattern) {
    if (motor < 0) return;
    const Shake shake = ShakeFor(pattern);
    ff_effect wanted{};
    wanted.type = FF_RUMBLE;
    // -1 asks the driver for a new effect, whose id EVIOCSFF writes back into `wanted`. Later
    // calls pass that id and overwrite the same effect, so they don't use up the slots of the
    // device.
    wanted.id = effect;
    wanted.u.rumble.strong_magnitude = static_cast<std::uint16_t>(shake.strength * 0xffff);
    wanted.replay.length = shake.milliseconds;
    if (ioctl(motor, EVIOCSFF, &wanted) < 0) return;
    effect = wanted.id;

    input_event play{};
    play.type = EV_FF;
    play.code = static_cast<std::uint16_t>(effect);
    play.value = 1;
    static_cast<void>(!write(motor, &play, sizeof play));  // if it fails, nobody misses it
}
