/*
 * Gathers callbacks from static objects and later lets each of them report its keys.
 */
#include "engine/ui/CodeTexts.h"

#include <vector>

// Complete before main(), and never changed afterwards.
static std::vector<std::function<void(const CodeTexts::Tell&)>>& AllCodeTexts() {
    // Made at the first call, so it exists whichever static object registers first.
    static std::vector<std::function<void(const CodeTexts::Tell&)>> all;
    return all;
}

CodeTexts::CodeTexts(std::function<void(const Tell& tell)> name) { AllCodeTexts().push_back(std::move(name)); }

void CodeTexts::ForEach(const Tell& tell) {
    for (const auto& name : AllCodeTexts()) name(tell);
}
