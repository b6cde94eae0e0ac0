/*
 * Holds the written text and mirrors it into a label, with a cursor while the keyboard's focus is
 * here and the hint while there is neither text nor focus. Write and Erase raise changed, Show
 * doesn't. What ShowText draws depends on both text and focus, so it has to run after either
 * changes.
 */
#include "engine/ui/TextField.h"

#include "engine/ui/Keyboard.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

static const Registered<TextField> registeredTextField;

// In UTF-8, only the first byte of a letter looks like one.
static bool BeginsLetter(char byte) { return (byte & 0xC0) != 0x80; }

void TextField::Authored(Fields& field) {
    field("hint", hint);
    field("mostLetters", mostLetters);
}

void TextField::OnCreate() {
    if (Widget* widget = Object().Find<Widget>()) widget->catchesTouch = true;
    const std::vector<Label*> labels = Object().FindInChildren<Label>();
    if (labels.empty()) throw std::runtime_error(Object().name + " has no label to write into.");
    label = labels[0];
    hintColour = label->colour;
    // Must come before ShowText, which overwrites the label's own text.
    if (hint.empty()) hint = label->Text();
    ShowText();
}

void TextField::OnDisable() { Leave(false); }

void TextField::Show(std::string newText) {
    text = std::move(newText);
    if (label) ShowText();
}

void TextField::Write(const std::string& typed) {
    // Counts letters, not bytes. Text that would exceed the limit is refused whole, not cut.
    const auto letters = std::ranges::count_if(text, BeginsLetter) + std::ranges::count_if(typed, BeginsLetter);
    if (letters > mostLetters) return;
    Show(text + typed);
    changed.Raise(text);
}

void TextField::Erase() {
    if (text.empty()) return;
    while (!BeginsLetter(text.back())) text.pop_back();
    text.pop_back();
    ShowText();
    changed.Raise(text);
}

void TextField::Leave(bool submits) {
    auto& keyboard = Service<Keyboard>();
    // The focus goes first, because ShowText would otherwise draw the cursor again.
    if (keyboard.Focused() == this) keyboard.Focus(nullptr);
    if (label) ShowText();
    if (submits) submitted.Raise(text);
}

void TextField::ShowText() {
    const bool isFocused = Service<Keyboard>().Focused() == this;
    label->colour = text.empty() && !isFocused ? hintColour : "chalk";
    label->Show(isFocused ? text + "|" : text.empty() ? hint : text);
}
