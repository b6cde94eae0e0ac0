#pragma once
#include "engine/ui/Texts.h"

class DesignData;

// The texts of the game in the player's language. What is shown on a screen needs no service: see Label::ShowKey.
class TextService {
public:
    TextService(Texts& texts, const DesignData& design);  // which has the texts

    // With {0}, {1} ... replaced. What is no key comes back as it is.
    std::string GetText(const std::string& key, const std::vector<TextValue>& arguments = {}) const {
        return texts.Say(key, arguments);
    }
    std::string GetText(const std::string& language, const std::string& key,
                        const std::vector<TextValue>& arguments) const {
        return texts.Say(key, arguments, language);
    }

private:
    const Texts& texts;
};
