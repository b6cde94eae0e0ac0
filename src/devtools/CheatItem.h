#pragma once
#include <functional>
#include <string>
#include <variant>
#include <vector>

#include "engine/EnumNames.h"

NAMED_ENUM(E_CheatType, Button = 0, CheckBox = 1, InputField = 2, Slider = 3, Label = 4, Dropdown = 5);

struct CheatButtonContext {
    std::function<void()> OnClick;
};
struct CheatCheckboxContext {
    std::function<void(bool)> OnToggle;
};
struct CheatInputFieldContext {
    std::function<void(const std::string&)> OnClick;
    std::function<std::string()> OnChangePlaceholder;  // may be missing
};
struct CheatSliderContext {
    std::function<void(float)> OnClick;
};
struct CheatLabelContext {
    std::function<std::string()> OnUpdate;
};
struct CheatDropdownContext {
    std::vector<std::string> StringOptions;
    int DefaultIndex = 0;
    std::function<void(int)> OnCheatExecute;
    int SelectedIndex = -1;  // in the panel; -1: nobody has looked yet
};

// One line of the cheat panel: what it is called, and what it does.
struct CheatItem {
    int Id = 0;
    std::string Name, Description;
    std::variant<CheatButtonContext, CheatCheckboxContext, CheatInputFieldContext, CheatSliderContext,
                 CheatLabelContext, CheatDropdownContext>
        CheatContext;          // in the order of E_CheatType
    std::string Answer = {};   // what came of the last press
    bool IsRegistered = true;  // or else it only waits for its own press to end

    int CheatType() const { return static_cast<int>(CheatContext.index()); }  // an E_CheatType
};

struct CheatGroupInfo {
    std::string GroupName, Description;
};
