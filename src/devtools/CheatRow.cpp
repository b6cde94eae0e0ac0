/*
 * Rows fill their controls from an item and its stored text, and pass presses on to the functions
 * in the item's context. ShowTexts has to come first: it drops the presses and the repeated
 * telling of whatever the row showed before, and then the row adds its own. Apart from
 * CheatItemButton, the item rows keep a reference to the context, so the item has to stay in place
 * while its row is in use.
 */
#include "devtools/CheatRow.h"

#include "devtools/CheatView.h"
#include "kit/CollectionExtensions.h"

static const Registered<CheatGroupButton> registeredCheatGroupButton;
static const Registered<CheatItemButton> registeredCheatItemButton;
static const Registered<CheatItemCheckBox> registeredCheatItemCheckBox;
static const Registered<CheatItemInputField> registeredCheatItemInputField;
static const Registered<CheatItemSlider> registeredCheatItemSlider;
static const Registered<CheatItemLabel> registeredCheatItemLabel;
static const Registered<CheatItemDropdown> registeredCheatItemDropdown;

static constexpr float UPDATE_INTERVAL = 0.2f;  // s

void CheatRow::Authored(Fields& field) {
    field("_textName", _textName, Required);
    field("_textDescription", _textDescription, Required);
    field("_textAnswer", _textAnswer);
    field("_objDescription", _objDescription, Required);
    field("_buttonInfo", _buttonInfo, Required);
    field("_btnDescription", _btnDescription, Required);
}

void CheatRow::OnFrame(float seconds) {
    untilUpdate -= seconds;
    if (!tell || untilUpdate > 0) return;
    // The count starts afresh instead of being added to, so a frame of 1 s brings one call, not
    // five. It also runs down while there is nothing to tell.
    untilUpdate = UPDATE_INTERVAL;
    tell();
}

void CheatRow::KeepTelling(std::function<void()> newTell) {
    tell = std::move(newTell);
    tell();
}

void CheatRow::ShowTexts(const std::string& name, const std::string& description, const std::string& colour) {
    // Old subscriptions go before new ones come, or a row used again would still act for its
    // former item.
    presses.clear();
    tell = {};
    _textName->Show(name);
    _textName->colour = colour;
    _textDescription->Show(description);
    _objDescription->SetActive(false);
    _buttonInfo->Object().SetActive(!description.empty());
    for (const auto& button : {_buttonInfo, _btnDescription})
        WhenPressed(button, [this] { _objDescription->SetActive(!_objDescription->IsActiveSelf()); });
}

void CheatGroupButton::Authored(Fields& field) {
    CheatRow::Authored(field);
    field("_groupBtn", _groupBtn, Required);
}

void CheatGroupButton::Show(const CheatGroupInfo& group, bool isSelected, std::function<void()> open) {
    ShowTexts(group.GroupName, group.Description, isSelected ? "goldLight" : "chalk");
    WhenPressed(_groupBtn, std::move(open));
}

void CheatItemButton::Authored(Fields& field) {
    CheatRow::Authored(field);
    field("_buttonExecute", _buttonExecute, Required);
}

void CheatItemButton::ShowControls(CheatItem& item, const std::string&) {
    // std::get throws if the context is of another kind, so the row has to match the item.
    WhenPressed(_buttonExecute, std::get<CheatButtonContext>(item.CheatContext).OnClick);
}

void CheatItemCheckBox::Authored(Fields& field) {
    CheatRow::Authored(field);
    field("_buttonExecute", _buttonExecute, Required);
    field("_iconCheck", _iconCheck, Required);
}

void CheatItemCheckBox::ShowControls(CheatItem& item, const std::string& status) {
    // The icon itself is the state: a press flips what is shown and passes on the new value. A
    // status that can't be read counts as off.
    _iconCheck->SetActive(BoolValue(status, false));
    WhenPressed(_buttonExecute, [this, &context = std::get<CheatCheckboxContext>(item.CheatContext)] {
        const bool isOn = !_iconCheck->IsActiveSelf();
        _iconCheck->SetActive(isOn);
        context.OnToggle(isOn);
    });
}

void CheatItemInputField::Authored(Fields& field) {
    CheatRow::Authored(field);
    field("_buttonExecute", _buttonExecute, Required);
    field("_inputField", _inputField, Required);
}

void CheatItemInputField::ShowControls(CheatItem& item, const std::string& status) {
    const auto showHint = [this](const std::string& hint) {
        // Draws the field again only when the hint has changed, and with the text typed so far,
        // since a placeholder function is asked about five times a second.
        if (std::exchange(_inputField->hint, hint) != hint) _inputField->Show(_inputField->Text());
    };
    const auto& context = std::get<CheatInputFieldContext>(item.CheatContext);
    _inputField->Show("");
    showHint(status);
    // KeepTelling asks at once, so this hint replaces the stored text straight away.
    if (context.OnChangePlaceholder) KeepTelling([&context, showHint] { showHint(context.OnChangePlaceholder()); });
    WhenPressed(_buttonExecute, [this, &context, showHint] {
        // Taken before the field is emptied; the action gets this copy at the end.
        const std::string text = _inputField->Text();
        _inputField->Show("");
        showHint(text);
        context.OnClick(text);
    });
}

void CheatItemSlider::Authored(Fields& field) {
    CheatRow::Authored(field);
    field("_buttonExecute", _buttonExecute, Required);
    field("_slider", _slider, Required);
}

void CheatItemSlider::ShowControls(CheatItem& item, const std::string& status) {
    _slider->isDraggable = true;
    // Dragging calls no action here; the value goes out when the button is pressed. A stored 1.5
    // is shown as 1.
    _slider->value = std::clamp(FloatValue(status, 0), 0.0f, 1.0f);
    WhenPressed(_buttonExecute, [this, &context = std::get<CheatSliderContext>(item.CheatContext)] {
        context.OnClick(_slider->value);
    });
}

void CheatItemLabel::Authored(Fields& field) {
    CheatRow::Authored(field);
    field("_label", _label, Required);
}

void CheatItemLabel::ShowControls(CheatItem& item, const std::string&) {
    KeepTelling(
        [this, &context = std::get<CheatLabelContext>(item.CheatContext)] { _label->Show(context.OnUpdate()); });
}

void CheatItemDropdown::Authored(Fields& field) {
    CheatRow::Authored(field);
    field("_dropdown", _dropdown, Required);
    field("_buttonExecute", _buttonExecute, Required);
    field("_choice", _choice, Required);
}

void CheatItemDropdown::ShowControls(CheatItem& item, const std::string& status) {
    auto& context = std::get<CheatDropdownContext>(item.CheatContext);
    const int last = static_cast<int>(context.StringOptions.size()) - 1;
    const auto isOption = [&](int index) { return index >= 0 && index <= last; };
    // A valid choice made already wins, then the stored one, then the default. With three options
    // `last` is 2, so a stored 3 is passed over for the default.
    if (!isOption(context.SelectedIndex)) {
        const int stored = IntValue(status, -1);
        context.SelectedIndex = isOption(stored) ? stored : context.DefaultIndex;
    }
    _choice->Show(context.StringOptions[context.SelectedIndex]);
    WhenPressed(_dropdown, [this, &item] { Object().FindInParents<CheatView>()->ShowOptions(item); });
    // The index is read on the press, not now, so a choice made later in the list counts.
    WhenPressed(_buttonExecute, [&context] { context.OnCheatExecute(context.SelectedIndex); });
}
