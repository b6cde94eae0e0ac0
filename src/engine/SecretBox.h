#pragma once
#include <optional>
#include <string>
#include <unordered_map>

// Locks bytes with a pass phrase. Whoever doesn't know it can neither read nor change them: a box that was damaged,
// altered or locked with another pass phrase doesn't open.
class SecretBox {
public:
    explicit SecretBox(std::string passPhrase) : passPhrase(std::move(passPhrase)) {}

    std::string Lock(std::string_view bytes);
    std::optional<std::string> Open(std::string_view locked);

private:
    const std::string& KeyFor(const std::string& salt);

    std::string passPhrase;
    std::string salt;  // of all that is locked here; chosen at the first time, or taken from the first box that opens
    std::unordered_map<std::string, std::string> keys;  // by salt, because making one takes long
};
