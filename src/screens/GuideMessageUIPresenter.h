#pragma once
#include <optional>

#include "contract/ScreenCommands.h"
#include "engine/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "services/UIPresenterBase.h"

struct GuideMessageUIModelInitValue {
    std::string Message;  // the key of a text
    std::vector<TextValue> Args;
    GuideMessageSortOrder SortOrder = GuideMessageSortOrder::Low;
    bool IsAtTop = false;  // nothing of the HUD lies there yet
};

class GuideMessageUIModel final : public UIModelBase {
public:
    explicit GuideMessageUIModel(GuideMessageUIModelInitValue initValue) : value(std::move(initValue)) {}
    UIType Type() const override { return UIType::GuideMessageUI; }

    void SetArgs(std::vector<TextValue> args);

    const GuideMessageUIModelInitValue& Value() const { return value; }

    Event<> OnArgsChanged;

private:
    GuideMessageUIModelInitValue value;
};

class GuideMessageUIView final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Widget> line;
    float topPlace = 0;  // where its upper edge is at the top
    Ref<Label> textMessage;
};

// One line that tells a new player what to do now. Where it hides what a buyer wants or a pad costs, it goes a step
// lower, until its own place has been free for a moment. If there is no room, either, it leaves once he has read it,
// and comes back later.
class GuideMessageUIPresenter final : public UIPresenterBase {
public:
    UIType Type() const override { return UIType::GuideMessageUI; }
    void OnCreate() override { lowPlace = Object().Need<GuideMessageUIView>().line->pos.y; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;
    void OnFrame(float seconds) override;

private:
    void RefreshMessage();
    bool HidesOffer(float place) const;
    std::optional<float> FreePlace() const;

    std::shared_ptr<GuideMessageUIModel> model;
    float lowPlace = 0;
    float usualPlace = 0;
    Subscription changes;
    float sinceShown = 0;    // s
    float couldRiseFor = 0;  // s
};
