#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/Callable.h"
#include "engine/FieldNeeds.h"

class SceneObject;

// Finds out whether names in content stand for something. Whoever checks content has one; who only plays doesn't pay
// for it. Fields ask while they are read. The answers come later, when all is there that they may mean.
//
// There are two kinds of wrong. A fault is what would throw, crash or hang later: something can't be read or made. With
// a remark, the game goes on: it leaves the thing out, takes the nearest value, or does nothing.
class Glossary {
public:
    struct Question {
        Noun noun;
        std::string name;
        std::string place;    // "content/templates/Ore/Ore.json: Visual.model"
        SceneObject* object;  // whose field it is, if any
        bool isNeeded;
    };
    using Answerer = std::function<bool(const Question& question)>;
    using Tell = std::function<void(const std::string& line)>;

    Glossary(Tell fault, Tell remark) : fault(std::move(fault)), remark(std::move(remark)) {}

    // `knows` says whether there is such a thing. Of two for one noun, the last one counts.
    void Explain(const Noun& noun, Answerer knows) { answerers[noun.name] = {std::move(knows), true}; }

    // The same for texts, rows and places: whoever names one that is missing can do without.
    void ExplainData(const Noun& noun, Answerer knows) { answerers[noun.name] = {std::move(knows), false}; }

    // Tables need nothing: whatever is missing is left out.
    void Ask(const Noun& noun, const std::string& name, const std::string& place, bool isNeeded = true);

    // For a value that may stand only Once in the field `of`: "place is value, too", or nothing if it stood nowhere.
    std::string Claim(const std::string& of, const std::string& value, const std::string& place);

    // Tells of each name so far that stands for nothing.
    void Answer();

    // Reads a part of a file for itself, so that its fault hides none of another part. Without a glossary, it throws.
    // False if something was wrong.
    static bool Attempt(Glossary* glossary, Callable read);

    const Tell fault, remark;

    std::set<std::string> files;  // of settings that somebody has read

    // Where the next questions come from.
    std::string file;
    SceneObject* object = nullptr;

private:
    std::map<std::string, std::pair<Answerer, bool>> answerers;
    std::vector<Question> questions;
    std::map<std::string, std::string> claims;  // the places of values
    int wrongParts = 0;                         // so far
};
