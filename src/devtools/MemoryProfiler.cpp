/*
 * Takes one reading of the memory in use from two sources: the resident size that Linux reports in
 * /proc/self/status, and the counters of the C library's allocator. If the status can't be read,
 * that is logged and `device` stays 0, while the other two are still filled.
 */
#include "devtools/MemoryProfiler.h"

#include <malloc.h>

#include "engine/Files.h"
#include "engine/Rounding.h"
#include "kit/CollectionExtensions.h"

int MemoryProfiler::ReadRssMemory(std::string_view status, std::string_view name) {
    for (const std::string& line : ToStringList(status, '\n')) {
        const std::size_t colon = line.find(':');
        if (colon == line.npos || Trimmed(line.substr(0, colon)) != name) continue;
        const std::string value(Trimmed(std::string_view(line).substr(colon + 1)));
        // "VmRSS:  204800 kB" gives 204800 / 1024 = 200; a remainder is dropped. A value that is
        // no number throws, which GetCurrentMemoryUsage catches.
        return ToNumber<int>(value.substr(0, value.find(' '))).value() / 1024;  // it is in kB
    }
    return 0;
}

MemoryProfiler MemoryProfiler::GetCurrentMemoryUsage(const Log& log) {
    static constexpr const char* file = "/proc/self/status";
    constexpr double megabyte = 1 << 20;
    MemoryProfiler now;
    try {
        if (const auto status = ReadFile(file))
            now.device = ReadRssMemory(*status);
        else
            log.Warn(std::string("[MemoryProfiler] File not found: ") + file);
    } catch (const std::exception& error) {
        log.Warn(std::string("[MemoryProfiler] Error reading ") + file + ": " + error.what());
    }
    const struct mallinfo2 all = mallinfo2();
    now.native = static_cast<int>(static_cast<double>(all.uordblks) / megabyte);
    // hblkhd counts blocks mapped one by one, uordblks what is in use otherwise.
    now.engine = RoundHalfEven(static_cast<double>(all.hblkhd) / megabyte);
    return now;
}
