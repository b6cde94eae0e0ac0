/*
 * Collects the names that content mentions and checks them later in one go. Ask notes a question
 * together with the current file and object, and Answer looks up who knows about its noun and
 * reports what is missing.
 */
#include "engine/Glossary.h"

#include <stdexcept>
#include <utility>

void Glossary::Ask(const Noun& noun, const std::string& name, const std::string& place, bool isNeeded) {
    if (!name.empty())
        questions.push_back({noun, noun.before + name + noun.after, file + ": " + place, object, isNeeded});
}

std::string Glossary::Claim(const std::string& of, const std::string& value, const std::string& place) {
    if (value.empty() || value == "None") return "";
    // emplace keeps the first place, so a later one is told of that; the same place may claim
    // again.
    const auto [before, isFirst] = claims.emplace(of + ": " + value, place);
    return isFirst || before->second == place ? "" : before->second + " is " + value + ", too";
}

bool Glossary::Attempt(Glossary* glossary, Callable read) {
    const int before = glossary ? glossary->wrongParts : 0;
    try {
        read();
    } catch (const std::exception& error) {
        if (!glossary) throw;
        ++glossary->wrongParts;
        glossary->fault(glossary->file + ": " + error.what());
    }
    // Compares counts, so that an outer attempt also fails when one within it has swallowed its
    // error.
    return !glossary || glossary->wrongParts == before;
}

void Glossary::Answer() {
    // Taken out first, so a second call doesn't tell of them again.
    for (const Question& question : std::exchange(questions, {})) {
        const auto answerer = answerers.find(question.noun.name);
        if (answerer == answerers.end())
            throw std::logic_error("Nobody knows whether something is a " + std::string(question.noun.name) + ".");
        const auto& [knows, isNeeded] = answerer->second;
        if (!knows(question))
            (isNeeded && question.isNeeded ? fault : remark)(question.place + ": there is no " + question.noun.name +
                                                             " " + question.name + ".");
    }
}
