/*
 * Reads the physical memory from sysconf, as pages times page size, and reports it in whole MB.
 */
#include "shell/RuntimePerformancePolicy.h"

#include <unistd.h>

SystemInfoRecommendationInput SystemInfoRecommendationInput::OfThisMachine() {
    const long long bytes = static_cast<long long>(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE);
    return {.SystemMemorySize = static_cast<int>(bytes / (1024 * 1024))};
}
