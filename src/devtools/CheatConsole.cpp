/*
 * Reads the cheat console's texts, colours and pages from a JSON file and answers what to show for
 * a given command. Loading checks that each action has its texts and unfolds shared rows into the
 * parts that name them. The text methods then choose a saying and pass it to Fill, which puts the
 * command's values into its pattern.
 */
#include "devtools/CheatConsole.h"

CheatConsole CheatConsole::Load() {
    CheatConsole console;
    Fields::Load(console, "content/devtools/console.json");
    return console;
}

void CheatConsole::Authored(Fields& field) {
    field("words", words, Required);
    field("names", names, Required);
    field("items", items, Required);
    field("colours", colours, Required);
    field("actions", actions, Required);
    field("rows", rows, Required);
    field("pages", pages, Required);
    // ActionOf dereferences its find without a test, so a missing action must stop the loading
    // here, by name, and not surface when a button is drawn.
    for (const auto& [action, name] : NamesOf(CheatAction{}))
        if (!actions.Contains(std::string(name))) throw std::runtime_error("nothing is said of " + std::string(name));
    for (Page& page : pages)
        for (Part& part : page.parts) {
            // A part without a row keeps the commands written in it. One with a row has them
            // replaced.
            if (part.row.empty()) continue;
            const std::vector<CheatCommand>* row = rows.Find(part.row);
            if (!row) throw std::runtime_error("there is no row " + part.row);
            // A copy, because several parts may show the same row and each puts its own target and
            // product type into it. Ore, amount and action stay as the row has them.
            part.commands = *row;
            for (CheatCommand& command : part.commands) {
                command.target = part.target;
                command.productType = part.productType;
            }
        }
}

void CheatConsole::Action::Authored(Fields& field) {
    field("label", label, Required);
    field("autoLabel", autoLabel);
    field("tip", tip);
    field("autoTip", autoTip);
    field("done", done, Required);
    field("failed", failed);
    field("width", width, Required);
    field("size", size);
}

void CheatConsole::Colours::Authored(Fields& field) {
    field("back", back, Required);
    field("border", border, Required);
}

void CheatConsole::Item::Authored(Fields& field) {
    field("value2", value2, Required);
    field("first", first);
}

void CheatConsole::Part::Authored(Fields& field) {
    field("section", section);
    field("editor", editor);
    field("title", title);
    field("about", about);
    field("inline", isInline);
    field("commands", commands);
    field("row", row);
    field("target", target);
    field("productType", productType);
}

void CheatConsole::Page::Authored(Fields& field) {
    field("category", category, Required);
    field("title", title, Required);
    field("subtitle", subtitle, Required);
    field("about", about, Required);
    field("parts", parts, Required);
}

std::string CheatConsole::GetCommandLabel(const CheatCommand& command) const {
    const Action& action = ActionOf(command);
    // An ore of None asks for the automatic wording, but only if the action has one; otherwise the
    // usual label serves.
    const bool isAutomatic = command.oreType == OreType::None && !action.autoLabel.empty();
    return Fill(isAutomatic ? action.autoLabel : action.label, command);
}

std::string CheatConsole::GetCommandTooltip(const CheatCommand& command) const {
    const Action& action = ActionOf(command);
    // Falls back step by step: the automatic tip, the usual tip, and at last the label, which is
    // required.
    if (command.oreType == OreType::None && !action.autoTip.empty()) return Fill(action.autoTip, command);
    return action.tip.empty() ? GetCommandLabel(command) : Fill(action.tip, command);
}

std::string CheatConsole::GetSuccessMessage(const CheatCommand& command, int appliedAmount) const {
    return Fill(ActionOf(command).done, command, appliedAmount);
}

std::string CheatConsole::GetFailureMessage(const CheatCommand& command) const {
    const Saying& failed = ActionOf(command).failed;
    // An action without a failure text of its own uses the common word "failed".
    return failed.empty() ? Say("failed") : Fill(failed, command);
}

const CheatConsole::Colours& CheatConsole::ColoursOf(const CheatCommand& command) const {
    using enum CheatAction;
    // For products the ore is what the weapon is made of, so they take its colours too.
    const bool isOfOre = command.action == AddOre || command.action == FillOreToMax || command.action == AddProduct ||
                         command.action == FillProductToMax;
    const Colours* own = isOfOre ? colours.Find(ToText(command.oreType)) : nullptr;
    // Other actions, and ores without colours of their own, share the entry "None", so the file
    // has to contain it.
    return own ? *own : *colours.Find("None");
}

std::string CheatConsole::Say(const std::string& word, std::initializer_list<TextValue> values) const {
    // An unknown word is returned as it is, so a missing text shows up on the screen as its key.
    const std::string* pattern = words.Find(word);
    return pattern ? Format(*pattern, values) : word;
}

// The first element is the pattern, and each later one names a value. A saying of pattern, "ore"
// and "amount" for 5 Bronze hands over the display name of Bronze and 5, in that order. The
// pattern is read unasked, so callers test optional sayings for emptiness first.
std::string CheatConsole::Fill(const Saying& saying, const CheatCommand& command, int appliedAmount) const {
    const ItemOrder& order = command.itemOrder;
    const auto valueOf = [&](const std::string& name) -> TextValue {
        if (name == "amount") return command.amount;
        // Only the success message passes this in; in labels, tips and failures it is 0.
        if (name == "applied") return appliedAmount;
        if (name == "ore") return names.GetOr(ToText(command.oreType), "");
        if (name == "product") return names.GetOr(ToText(command.productType), "");
        if (name == "record") return ToText(command.userProgressRecord);
        // An order is a text inside a text: its type and two numbers first go through the pattern
        // of the word "order".
        if (name == "order") return Say("order", {ToText(order.ItemType), order.Value1, order.Value2});
        if (name == "offer") return command.fieldRewardOfferID;
        // Value names are not checked on loading, so a misspelt one throws only when its text is
        // first filled.
        throw std::runtime_error("console.json: no text can hold " + name);
    };
    std::vector<TextValue> values;
    for (std::size_t i = 1; i < saying.size(); ++i) values.push_back(valueOf(saying[i]));
    return Format(saying[0], values);
}
