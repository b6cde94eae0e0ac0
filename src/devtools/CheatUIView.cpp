/*
 * Ties the parts of the cheat console's window and pages to the keys of their authored data. An
 * Authored function hands a Fields one key and one member at a time, and a struct that is no
 * component, such as a choice or a command button, is filled through the component that holds it.
 * Nothing here runs the console: CheatUIPresenter fetches the frame from its own object and works
 * on the members filled here.
 */
#include "devtools/CheatUIView.h"

#include "engine/Fields.h"

static const Registered<CheatUIView> registeredCheatUIView;
static const Registered<CheatCommandGroup> registeredCheatCommandGroup;
static const Registered<CheatOption> registeredCheatOption;
static const Registered<CheatItemOrder> registeredCheatItemOrder;
static const Registered<CheatOfferPicker> registeredCheatOfferPicker;
static const Registered<CheatOnboarding> registeredCheatOnboarding;

void CheatUIView::Authored(Fields& field) {
    // The key need not match the member: _categoryButtons fills categoryButtons. A member can be
    // renamed alone, but a key has to change together with the data that uses it.
    field("_categoryButtons", categoryButtons, Required);
    field("overlay", overlay, Required);
    field("close", close, Required);
    field("_statusLabel", statusLabel, Required);
    field("pageTitle", pageTitle, Required);
    field("pageDescription", pageDescription, Required);
    field("_content", content, Required);
    field("toast", toast, Required);
    field("toastFace", toastFace, Required);
    field("_toastLabel", toastLabel, Required);
    field("tip", tip, Required);
    field("tipLabel", tipLabel, Required);
    field("uiFont", uiFont);
}

void CheatUIView::Category::Authored(Fields& field) {
    field("button", button, Required);
    field("face", face, Required);
    field("title", title, Required);
    field("subtitle", subtitle, Required);
}

void CheatCommandButton::Authored(Fields& field) {
    field("button", button, Required);
    field("face", face, Required);
    field("label", label, Required);
}

void CheatCommandGroup::Authored(Fields& field) {
    field("title", title, Required);
    field("description", description, Required);
    field("commands", commands, Required);
}

// A choice that is a field of somebody else leaves those of its own class empty.
void CheatChoice::Authored(Fields& field) {
    // Both go without Required, so code that uses a choice can't rely on this function for a
    // button or a label. CheatOption calls it directly and so has these two keys among its own.
    field("button", button);
    field("label", label);
}

void CheatItemOrder::Authored(Fields& field) {
    field("description", description, Required);
    field("type", type, Required);
    field("typeOptions", typeOptions, Required);
    field("types", types, Required);
    field("value1", value1, Required);
    field("value1Options", value1Options, Required);
    field("value1List", value1List, Required);
    field("value2Label", value2Label, Required);
    // A bare object, because AddNumber of the presenter takes one and gives back the TextField.
    field("value2", value2, Required);
    field("note", note, Required);
    field("consume", consume, Required);
    field("receive", receive, Required);
}

void CheatOfferPicker::Authored(Fields& field) {
    field("title", title, Required);
    field("description", description, Required);
    field("choice", choice, Required);
    field("options", options, Required);
    field("optionList", optionList, Required);
    field("spawn", spawn, Required);
}

void CheatOnboarding::Authored(Fields& field) {
    field("_onboardingStepField", onboardingStepField, Required);
    field("jump", jump, Required);
}
