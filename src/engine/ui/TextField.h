#pragma once
#include "engine/Event.h"
#include "engine/Fields.h"

class Keyboard;
class Label;

// A widget to write into, once a finger has touched it. The label in it shows the text or, while there is none, what
// should be written there.
class TextField final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnDisable() override;

    const std::string& Text() const { return text; }
    void Show(std::string newText);  // tells nobody

    Event<const std::string&> changed;    // after each letter
    Event<const std::string&> submitted;  // with the return key

    std::string hint;
    int mostLetters = 100;

private:
    friend Keyboard;
    void Write(const std::string& typed);
    void Erase();
    void Leave(bool submits);
    void ShowText();

    std::string text;
    Label* label = nullptr;
    std::string hintColour;
};
