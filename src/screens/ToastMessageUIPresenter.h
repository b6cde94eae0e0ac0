#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "services/UIPresenterBase.h"

enum class ToastMessageAnimationType { Default = 0, FadeUpOut = 1 };

struct ToastMessageUIModel final : UIModelBase {
    explicit ToastMessageUIModel(std::string message, std::vector<TextValue> args = {},
                                 ToastMessageAnimationType animationType = ToastMessageAnimationType::Default)
        : message(std::move(message)), args(std::move(args)), animationType(animationType) {}
    UIType Type() const override { return UIType::ToastMessageUI; }

    std::string message;  // the key of a text
    std::vector<TextValue> args;
    ToastMessageAnimationType animationType;
};

class ToastMessageUIView final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> textMessage;
};

// A short message of the game that goes away by itself. A new one takes the place of the last. What is said without a
// game, such as at the start, is a SimpleToastMessage.
class ToastMessageUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    UIType Type() const override { return UIType::ToastMessageUI; }
    void Open(std::shared_ptr<UIModelBase> model) override;
    void Close() override;

private:
    Task<> Show(ToastMessageAnimationType animation);
    Task<> Shrink(float duration);
    void Restore();

    Ref<Widget> target;
    Vector2 originPos;
    Running sequence;
};
