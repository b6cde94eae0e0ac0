#pragma once
#include <span>

#include "engine/Ref.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "services/UIPresenterBase.h"

struct DialogData;

struct DialogUIModel final : UIModelBase {
    explicit DialogUIModel(std::span<const DialogData> lines) : lines(lines) {}
    UIType Type() const override { return UIType::PopupDialogUI; }

    std::span<const DialogData> lines;  // of one dialog; at least one
};

class DialogUIView final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Image> imagePortrait;
    Ref<Label> textName;
    Ref<Label> textMessage;
    Ref<SceneObject> imageNextArrow;
    Ref<Button> btnNext;  // all of the screen
};

// Somebody talks to the player, line by line. A tap shows the rest of a line, the next one goes on.
class DialogUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupDialogUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    const DialogUIView& View() const { return Object().Need<DialogUIView>(); }
    void ShowLine();
    Task<> TypeLine();
    void Next();

    float typingInterval = 0.05f;          // s from letter to letter
    std::shared_ptr<DialogUIModel> model;  // while open
    std::size_t currentIndex = 0;
    Running typing;
    Subscription press;
};
