#pragma once
#include "engine/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ListView.h"

// The frame of the cheat console. Its pages are made of the pieces below.
class CheatUIView final : public Component {
public:
    void Authored(Fields& field) override;

    struct Category {
        void Authored(Fields& field);
        Ref<Button> button;
        Ref<SceneObject> face;  // while its page is shown
        Ref<Label> title, subtitle;
    };
    std::vector<Category> categoryButtons;
    Ref<Button> overlay, close;
    Ref<Label> statusLabel, pageTitle, pageDescription;
    Ref<SceneObject> content;

    Ref<Image> toast;
    Ref<Image> toastFace;
    Ref<Label> toastLabel;
    Ref<Widget> tip;  // beside a button on which the mouse rests
    Ref<Label> tipLabel;
    std::string uiFont;  // the language in whose letters the console speaks
};

struct CheatCommandButton {
    void Authored(Fields& field);
    Ref<Button> button;
    Ref<Image> face;
    Ref<Label> label;
};

class CheatCommandGroup final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> title, description;
    std::vector<CheatCommandButton> commands;  // as many as there is room for
};

struct CheatChoice {
    void Authored(Fields& field);
    Ref<Button> button;
    Ref<Label> label;
};

// One of the things to choose from, in a list.
class CheatOption final : public Component {
public:
    void Authored(Fields& field) override { choice.Authored(field); }

    CheatChoice choice;
    Subscription chosen;
};

// Any item, to be paid or to be got.
class CheatItemOrder final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> description;
    CheatChoice type;
    Ref<SceneObject> typeOptions;
    std::vector<CheatChoice> types;
    CheatChoice value1;
    Ref<SceneObject> value1Options;
    Ref<ListView> value1List;
    Ref<Label> value2Label;
    Ref<SceneObject> value2;
    Ref<Label> note;
    CheatCommandButton consume, receive;
};

class CheatOfferPicker final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> title, description;
    CheatChoice choice;
    Ref<SceneObject> options;
    Ref<ListView> optionList;
    CheatCommandButton spawn;
};

class CheatOnboarding final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<SceneObject> onboardingStepField;
    Ref<Button> jump;
};
