#pragma once
#include <filesystem>
#include <map>

#include "engine/ui/Texts.h"

class Label;

// What the game says when it isn't a game: the questions before ads, an update, a refund, a mail to support. It speaks
// the language of the machine, whatever that of the game is, so each label has one of its own.
class NoticeTexts {
public:
    explicit NoticeTexts(const std::filesystem::path& folder = "content/notices");

    // In which language a notice or mail speaks, all of it: the wanted one, if each of these texts is written in it;
    // else English. It may be called as here ("kr"), as machines do ("ko"), or "Korean". "TRACKING_" stands for all
    // texts whose keys begin so.
    std::string LanguageOf(const std::vector<std::string>& keys, const std::string& wanted) const;

    std::vector<std::string> Languages() const;
    const std::string& FontOf(const std::string& language) const { return fonts.at(language); }

    std::string Say(const std::string& key, const std::string& language,
                    const std::vector<TextValue>& arguments = {}) const;
    void Show(Label& label, const std::string& key, const std::string& language,
              const std::vector<TextValue>& arguments = {}) const;

private:
    Texts texts;
    std::map<std::string, std::string> names;  // of languages, and how they are called here
    std::map<std::string, std::string> fonts;  // by language: the one in styles.json whose font has its letters
};
