#include "engine/Device.h"

#include <sys/sysinfo.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <thread>

#include "engine/Cryptography.h"

// The value behind a name in a file of "name: value" or "name=value" lines; the whole first line if there is no name.
static std::string ReadValue(const char* file, std::string_view name = {}) {
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with(name)) continue;
        const std::size_t begin = name.empty() ? 0 : line.find_first_not_of(" \t:=\"", name.size());
        const std::size_t end = line.find_last_not_of(" \"\n");
        if (begin != line.npos && end != line.npos && begin <= end) return line.substr(begin, end + 1 - begin);
    }
    return {};
}

// That of the first graphics card that tells.
static int ReadGraphicsMemory() {
    const std::string bytes = ReadValue("/sys/class/drm/card0/device/mem_info_vram_total");
    return static_cast<int>(std::strtoll(bytes.c_str(), nullptr, 10) >> 20);
}

static std::string ReadLanguage() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(variable); value && *value) {
            const std::string locale = value;
            const std::string language = locale.substr(0, locale.starts_with("zh_") ? 5 : 2);
            return language.size() >= 2 && language != "C." && language != "PO" ? language : "en";
        }
    return "en";
}

Device Device::This() {
    Device device;
    struct sysinfo info {};
    if (sysinfo(&info) == 0) device.memory = static_cast<int>(info.totalram / 1024 * info.mem_unit / 1024);
    device.graphicsMemory = ReadGraphicsMemory();
    device.processors = std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
    char name[256] = "";
    if (gethostname(name, sizeof name - 1) == 0) device.name = name;
    device.model = ReadValue("/sys/devices/virtual/dmi/id/product_name");
    device.system = ReadValue("/etc/os-release", "PRETTY_NAME");
    device.processor = ReadValue("/proc/cpuinfo", "model name");
    device.language = ReadLanguage();
    // The system's own number must not leave it, so the game has one that follows from it.
    device.id = ToHex(Md5("this game on " + ReadValue("/etc/machine-id")));
    return device;
}
