/*
 * Sends keys and text to the focused field while its object is active; otherwise keys are queued
 * and text is dropped.
 */
#include "engine/ui/Keyboard.h"

#include "engine/ui/TextField.h"

void Keyboard::Press(const std::string& key) {
    TextField* field = Focused();
    if (!field || !field->Object().IsActive())
        keys.push_back(key);
    else if (key == "Backspace")
        field->Erase();
    else if (key == "Return" || key == "Escape")
        field->Leave(key == "Return");
}

void Keyboard::Type(const std::string& text) {
    if (TextField* field = Focused(); field && field->Object().IsActive()) field->Write(text);
}

void Keyboard::Focus(TextField* field) {
    if (field == Focused()) return;
    if (TextField* last = Focused()) {
        // Emptied before Leave, so that the old field no longer counts as focused while it leaves.
        focused = {};
        last->Leave(false);
    }
    focused = field;
    if (field) field->ShowText();
}
