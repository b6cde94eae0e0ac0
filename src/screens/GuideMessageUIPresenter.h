/*
 * Keeps a guide message apart from its display: the model owns the key, arguments and sort order,
 * the view holds the label, and the presenter joins the two while open.
 */
#pragma once
#include "contract/ScreenCommands.h"
#include "engine/Event.h"
#include "engine/ui/Label.h"
#include "services/UIPresenterBase.h"

struct GuideMessageUIModelInitValue {
    std::string Message;  // the key of a text
    // The only part that can change after construction, through SetArgs.
    std::vector<TextValue> Args;
    GuideMessageSortOrder SortOrder = GuideMessageSortOrder::Low;
};

class GuideMessageUIModel final : public UIModelBase {
public:
    explicit GuideMessageUIModel(GuideMessageUIModelInitValue initValue) : value(std::move(initValue)) {}
    UIType Type() const override { return UIType::GuideMessageUI; }

    void SetArgs(std::vector<TextValue> args);

    const GuideMessageUIModelInitValue& Value() const { return value; }

    // Raised by each SetArgs, even if the arguments are the same as before.
    Event<> OnArgsChanged;

private:
    GuideMessageUIModelInitValue value;
};

class GuideMessageUIView final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> textMessage;
};

// One line that tells a new player what to do now.
class GuideMessageUIPresenter final : public UIPresenterBase {
public:
    UIType Type() const override { return UIType::GuideMessageUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    void RefreshMessage();

    // Null before the first Open and after Close.
    std::shared_ptr<GuideMessageUIModel> model;
    // Belongs to the current model's event, so each Open with a fitting model replaces it.
    Subscription changes;
};
