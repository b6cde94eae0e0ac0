#include "install/RemoteKeys.h"

// Complete before main(), and never changed afterwards.
static std::vector<std::string>& AllRemoteKeys() {
    static std::vector<std::string> all;
    return all;
}

RemoteKeys::RemoteKeys(const char* key) { AllRemoteKeys().emplace_back(key); }

const std::vector<std::string>& RemoteKeys::All() { return AllRemoteKeys(); }
