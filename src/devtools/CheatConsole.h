#pragma once
#include "devtools/CheatCommand.h"
#include "engine/Format.h"

// `content/devtools/console.json`: the pages of the cheat console, and what each action is called, says and looks like.
// The workshop behind F1 is a CheatManager.
struct CheatConsole {
    static CheatConsole Load();
    void Authored(Fields& field);

    // A pattern, and the names of the values for its places.
    using Saying = std::vector<std::string>;

    std::string GetCommandLabel(const CheatCommand& command) const;
    std::string GetCommandTooltip(const CheatCommand& command) const;
    std::string GetSuccessMessage(const CheatCommand& command, int appliedAmount) const;
    std::string GetFailureMessage(const CheatCommand& command) const;

    std::string Say(const std::string& word, std::initializer_list<TextValue> values = {}) const;

    struct Action {
        void Authored(Fields& field);
        Saying label, autoLabel, tip, autoTip, done, failed;
        float width = 0;  // of the button
        int size = 16;    // of its letters
    };
    struct Colours {
        void Authored(Fields& field);
        std::vector<float> back, border;  // red, green, blue, alpha, up to 1
    };
    struct Item {
        void Authored(Fields& field);
        std::string value2;  // what the second number of an order means
        int first = 1;
    };
    struct Part {
        void Authored(Fields& field);
        std::string section;  // a headline; else it is a box,
        std::string editor;   // with controls of its own,
        std::string title, about;
        bool isInline = false;               // or with buttons, beside the title or below it
        std::vector<CheatCommand> commands;  // or `row`, each for the target and the weapon of this box
        std::string row;
        CheatTarget target = CheatTarget::None;
        ProductType productType = ProductType::Sword;
    };
    struct Page {
        void Authored(Fields& field);
        std::string category, title, subtitle, about;
        std::vector<Part> parts;
    };

    const Action& ActionOf(const CheatCommand& command) const { return *actions.Find(ToText(command.action)); }
    const Colours& ColoursOf(const CheatCommand& command) const;

    OrderedMap<std::string, std::string> words, names;
    OrderedMap<std::string, Item> items;
    OrderedMap<std::string, Colours> colours;
    OrderedMap<std::string, Action> actions;                  // all of them
    OrderedMap<std::string, std::vector<CheatCommand>> rows;  // that several boxes show
    std::vector<Page> pages;

private:
    std::string Fill(const Saying& saying, const CheatCommand& command, int appliedAmount = 0) const;
};
