#pragma once
#include <string>
#include <vector>

#include "engine/ui/CodeTexts.h"

// The remote values that code asks for. Written as "IS_ON"_remote, a key stands on this list by itself, so that
// check-content misses it where content says what each is as long as nobody changes it.
class RemoteKeys {
public:
    explicit RemoteKeys(const char* key);

    static const std::vector<std::string>& All();
};

template <TextKey key> struct RemoteKey {
    static inline const RemoteKeys listed{key.letters};
    static constexpr const char* Name() {
        static_cast<void>(&listed);
        return key.letters;
    }
};

template <TextKey key> constexpr const char* operator""_remote() { return RemoteKey<key>::Name(); }
