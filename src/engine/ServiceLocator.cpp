/*
 * Keeps plain pointers by type; the templates in the header cast each back to the type under which
 * it was registered.
 */
#include "engine/ServiceLocator.h"

#include <algorithm>

#include "engine/Authorable.h"

void ServiceLocator::Register(std::type_index type, void* service) {
    // emplace leaves an existing entry alone; without a log, the second service is dropped
    // silently.
    if (!services.emplace(type, service).second && log)
        log("[ServiceLocator] " + NameOf(type) + "이 이미 등록되어 있습니다.");
}

void* ServiceLocator::Find(std::type_index type) const {
    const auto found = services.find(type);
    if (found == services.end())
        throw std::logic_error("[ServiceLocator] " + NameOf(type) + " 서비스를 찾을 수 없습니다.");
    return found->second;
}

std::vector<std::string> ServiceLocator::All() const {
    std::vector<std::string> names;
    for (const auto& [type, service] : services) names.push_back(NameOf(type));
    // The map's own order isn't that of the names.
    std::ranges::sort(names);
    return names;
}
