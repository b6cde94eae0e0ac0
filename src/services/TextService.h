#pragma once
#include "engine/ui/Texts.h"

// The texts of the game in the player's language. What is shown on a screen needs no service: see Label::ShowKey.
class TextService {
public:
    explicit TextService(const Texts& texts) : texts(texts) {}

    // With {0}, {1} ... replaced. What is no key comes back as it is.
    std::string GetText(const std::string& key, const std::vector<TextValue>& arguments = {}) const {
        return texts.Say(key, arguments);
    }

private:
    const Texts& texts;
};
