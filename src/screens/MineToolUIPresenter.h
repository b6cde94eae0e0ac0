#pragma once
#include <functional>

#include "screens/MineToolPopupPresenter.h"

struct MineToolUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupMineToolUI; }

    std::function<void(int toolID)> EquipMineTool;
};

// One value of a tool, and how much more or less it is than that of the tool in the miner's hand.
struct MineToolStatFieldUI {
    void Authored(Fields& field);

    void SetValue(float value) const;
    void SetDiff(float diff) const;
    void HideDiff() const;

private:
    Ref<Label> textValue;
    Ref<Label> textUpValue;
    Ref<SceneObject> upValueObject;
    Ref<Label> textDownValue;
    Ref<SceneObject> downValueObject;
    Ref<SceneObject> maxObject;
    Ref<SceneObject> noChangeObject;
};

class MineToolUIView final : public MineToolPopupView {
public:
    void Authored(Fields& field) override;

    Ref<Button> btnEquip;
    Ref<Image> imageToolIcon;
    Ref<SceneObject> iconSelect;
    Ref<SceneObject> iconLock;
    MineToolStatFieldUI diggingPower;
    MineToolStatFieldUI diggingSpeed;
    MineToolStatFieldUI diggingRate;
    Ref<SceneObject> equipStateEquip;
    Ref<SceneObject> equipStateEquipped;
    Ref<SceneObject> equipStateLock;
    Ref<Label> textLevel;
};

// The popup in which the miner compares his tools and takes one into his hand.
class MineToolUIPresenter final : public MineToolPopupPresenter {
public:
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupMineToolUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

    // For the tutorial.
    Widget& GetHammerButtonRect() const;
    Widget& GetEquipButtonRect() const;
    Widget& GetCloseButtonRect() const;

private:
    void PressTab(MineToolType tool) override;
    bool IsMarked(const MineToolData& tool) const override;
    void ShowTool(const MineToolData& tool) override;
    void ShowEquipState(int toolID);
    void Equip();

    std::shared_ptr<MineToolUIModel> model;  // while open
    Subscription equipPress;
};
