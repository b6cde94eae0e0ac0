#pragma once
#include "devtools/CheatItem.h"
#include "engine/Ref.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"

// A row of the cheat panel. Each has a name, and a description that covers it while somebody reads. Rows come round
// again for other items, so `Show` makes everything new.
class CheatRow : public Component {
public:
    void Authored(Fields& field) override;
    void OnFrame(float seconds) override;

    void ShowAnswer(const std::string& answer) const {
        if (_textAnswer) _textAnswer->Show(answer);
    }

protected:
    void ShowTexts(const std::string& name, const std::string& description, const std::string& colour = "chalk");
    void WhenPressed(const Ref<Button>& button, std::function<void()> act) {
        presses.push_back(button->clicked.Subscribe(std::move(act)));
    }
    void KeepTelling(std::function<void()> newTell);  // now, and again and again

private:
    Ref<Label> _textName, _textDescription, _textAnswer;
    Ref<SceneObject> _objDescription;
    Ref<Button> _buttonInfo, _btnDescription;
    std::vector<Subscription> presses;
    std::function<void()> tell;
    float untilUpdate = 0;  // s
};

// A group, or one of the options of a list.
class CheatGroupButton final : public CheatRow {
public:
    void Authored(Fields& field) override;
    void Show(const CheatGroupInfo& group, bool isSelected, std::function<void()> open);

private:
    Ref<Button> _groupBtn;
};

class CheatItemRow : public CheatRow {
public:
    void Show(CheatItem& item, const std::string& status) {
        ShowTexts(item.Name, item.Description);
        ShowAnswer(item.Answer);
        ShowControls(item, status);
    }

private:
    virtual void ShowControls(CheatItem& item, const std::string& status) = 0;
};

class CheatItemButton final : public CheatItemRow {
    void Authored(Fields& field) override;
    void ShowControls(CheatItem& item, const std::string& status) override;
    Ref<Button> _buttonExecute;
};

class CheatItemCheckBox final : public CheatItemRow {
    void Authored(Fields& field) override;
    void ShowControls(CheatItem& item, const std::string& status) override;
    Ref<Button> _buttonExecute;
    Ref<SceneObject> _iconCheck;
};

class CheatItemInputField final : public CheatItemRow {
    void Authored(Fields& field) override;
    void ShowControls(CheatItem& item, const std::string& status) override;
    Ref<Button> _buttonExecute;
    Ref<TextField> _inputField;
};

class CheatItemSlider final : public CheatItemRow {
    void Authored(Fields& field) override;
    void ShowControls(CheatItem& item, const std::string& status) override;
    Ref<Button> _buttonExecute;
    Ref<Slider> _slider;
};

class CheatItemLabel final : public CheatItemRow {
    void Authored(Fields& field) override;
    void ShowControls(CheatItem& item, const std::string& status) override;
    Ref<Label> _label;
};

// Its options are too many for a row: the panel lists them.
class CheatItemDropdown final : public CheatItemRow {
    void Authored(Fields& field) override;
    void ShowControls(CheatItem& item, const std::string& status) override;
    Ref<Button> _dropdown, _buttonExecute;
    Ref<Label> _choice;
};
