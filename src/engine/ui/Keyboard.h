#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/Ref.h"

class TextField;

// The keys, for whoever has some. Letters go to the text field that was touched last.
class Keyboard {
public:
    // What the window reports. A key is called by what stands on it: "Q", "=", "Escape", "Backspace".
    void Press(const std::string& key);
    void Type(const std::string& text);

    // In this frame.
    bool WentDown(const std::string& key) const { return std::ranges::find(keys, key) != keys.end(); }
    void EndFrame() { keys.clear(); }

    // Who is written into; keys that end in a text field mean nothing to the game.
    void Focus(TextField* field);
    TextField* Focused() const { return focused.Get(); }

private:
    std::vector<std::string> keys;
    Ref<TextField> focused;
};
