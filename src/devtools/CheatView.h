#pragma once
#include "devtools/CheatItem.h"
#include "engine/Ref.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ListView.h"

// The cheat panel as it is seen: first all groups, then the items of one, or all options of one item.
class CheatView final : public Component {
public:
    void Authored(Fields& field) override;

    // A press on a group asks for its items, and for the value that each was left with.
    using GetItems = std::function<std::vector<CheatItem*>(int groupIndex)>;
    using GetStatus = std::function<std::string(const std::string& group, const CheatItem& item)>;
    void Init(std::vector<CheatGroupInfo> newGroups, std::string headerTitle, GetItems onClickGroupButton,
              GetStatus getStatus);

    void Show(int lastGroup);  // which it marks
    void Hide();
    void Refresh();  // after groups or items have changed
    void SetHeaderTitle(const std::string& title);
    void SetGroupDescription(const std::string& group, const std::string& description);
    void ShowOptions(CheatItem& item);
    void ShowAnswer(const CheatItem& item) const;

    float Alpha() const { return _panelGroup->opacity; }
    void SetAlpha(float alpha) const { _panelGroup->opacity = std::clamp(alpha, 0.0f, 1.0f); }

private:
    void ShowGroups();
    void ShowItems();
    void ShowList(bool isOfGroups, const std::string& title) const;

    Ref<Widget> _panelGroup;
    Ref<ListView> _scrollRectGroup, _scrollRectItem;
    Ref<Button> _btnClose, _btnBack;
    Ref<Label> _textHeader;

    std::vector<CheatGroupInfo> groups;
    int selectedGroup = 0;
    std::string _headerTitle;
    GetItems _onClickGroupButton;
    GetStatus getStatus;

    std::vector<CheatItem*> items;  // of that group
    float itemsScrolled = 0;        // while the options of one of them are shown
    bool showsOptions = false;
    std::vector<Subscription> presses;
};
