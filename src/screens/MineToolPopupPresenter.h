#pragma once
#include <array>

#include "data/names/MineToolType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/UpgradePopupPresenter.h"

struct MineToolData;

// What every popup with a tab for each of the miner's tools consists of.
class MineToolPopupView : public UpgradePopupView {
public:
    struct Tab {
        MineToolType tool;
        Ref<Button> button;
        Ref<Image> image;
        Ref<SceneObject> mark;
    };
    std::array<Tab, 3> tabs{
        {{MineToolType::Pickaxe, {}, {}, {}}, {MineToolType::Hammer, {}, {}, {}}, {MineToolType::Drill, {}, {}, {}}}};
    Ref<Label> textToolName;
    std::string spriteFocused;
    std::string spriteUnfocused;

protected:
    // The popups call the name and the marks differently.
    void AuthorToolFields(Fields& field, const char* nameField, const std::array<const char*, 3>& markFields);
};

// Shows one of the miner's tools at a time.
class MineToolPopupPresenter : public UpgradePopupPresenter {
public:
    void OnCreate() override;
    void RefreshUI() override;

protected:
    void SetFocusedToolType(MineToolType tool);
    const MineToolData* FocusedTool() const;

    virtual void PressTab(MineToolType tool) { SetFocusedToolType(tool); }
    virtual bool IsMarked(const MineToolData& tool) const = 0;
    virtual void ShowTool(const MineToolData& tool) = 0;

private:
    MineToolType focusedToolType = MineToolType::Pickaxe;
    std::vector<Subscription> tabPresses;
};
