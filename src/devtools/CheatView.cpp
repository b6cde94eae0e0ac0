/*
 * Runs the cheat panel as two lists that take turns: one of groups, and one that holds either the
 * items of the chosen group or the options of a dropdown item. A press on a group asks the owner's
 * callback for its items, and Back goes up one level at a time. selectedGroup, items and
 * showsOptions record what is on display, and Refresh and ShowAnswer depend on them. Init has to
 * come first, since it supplies the groups and the callbacks.
 */
#include "devtools/CheatView.h"

#include "devtools/CheatRow.h"
#include "engine/Fields.h"

static const Registered<CheatView> registeredCheatView;

// The last kind of row, behind one for each kind of item.
static constexpr int optionRow = std::variant_size_v<decltype(CheatItem::CheatContext)>;

void CheatView::Authored(Fields& field) {
    field("_panelGroup", _panelGroup, Required);
    field("_scrollRectGroup", _scrollRectGroup, Required);
    field("_scrollRectItem", _scrollRectItem, Required);
    field("_btnClose", _btnClose, Required);
    field("_btnBack", _btnBack, Required);
    field("_textHeader", _textHeader, Required);
}

void CheatView::Init(std::vector<CheatGroupInfo> newGroups, std::string headerTitle, GetItems onClickGroupButton,
                     GetStatus newGetStatus) {
    groups = std::move(newGroups);
    _headerTitle = std::move(headerTitle);
    _onClickGroupButton = std::move(onClickGroupButton);
    getStatus = std::move(newGetStatus);
    // presses only grows, so a second Init would add handlers beside the first ones.
    presses.push_back(_btnClose->clicked.Subscribe([this] { Hide(); }));
    presses.push_back(_btnBack->clicked.Subscribe([this] {
        if (!showsOptions) return ShowGroups();
        ShowItems();
        // The position belongs to the item list, so the items must be back before it is set.
        _scrollRectItem->ScrollToPosition(itemsScrolled);
    }));
    Hide();
}

void CheatView::Show(int lastGroup) {
    // Needs at least one group, or the upper bound would be -1, below the lower. Of 5 groups, 9
    // marks the last, index 4, and -1 the first.
    selectedGroup = std::clamp(lastGroup, 0, static_cast<int>(groups.size()) - 1);
    Object().SetActive(true);
    ShowGroups();
}

void CheatView::Hide() {
    _scrollRectItem->ClearAll();
    Object().SetActive(false);
}

void CheatView::Refresh() {
    // Nothing is lost while hidden, because Show lays out the groups anew.
    if (!Object().IsActive()) return;
    if (_scrollRectGroup->Object().IsActive()) return ShowGroups();
    // With options on display only the pointers are renewed; the new rows appear on the way back
    // to the items.
    items = _onClickGroupButton(selectedGroup);
    if (!showsOptions) ShowItems();
}

void CheatView::SetHeaderTitle(const std::string& title) {
    _headerTitle = title;
    Refresh();
}

void CheatView::SetGroupDescription(const std::string& group, const std::string& description) {
    // The name must be that of a group, as the result is used without a check.
    std::ranges::find(groups, group, &CheatGroupInfo::GroupName)->Description = description;
    Refresh();
}

void CheatView::ShowList(bool isOfGroups, const std::string& title) const {
    _scrollRectGroup->Object().SetActive(isOfGroups);
    _btnClose->Object().SetActive(isOfGroups);
    _scrollRectItem->Object().SetActive(!isOfGroups);
    _btnBack->Object().SetActive(!isOfGroups);
    _textHeader->Show(title);
}

void CheatView::ShowGroups() {
    _scrollRectItem->ClearAll();
    ShowList(true, _headerTitle);
    _scrollRectGroup->Show(static_cast<int>(groups.size()), [this](SceneObject& cell, int index) {
        cell.Need<CheatGroupButton>().Show(groups[index], index == selectedGroup, [this, index] {
            // Set before ShowItems, which takes the title and the group for getStatus from it.
            selectedGroup = index;
            items = _onClickGroupButton(index);
            ShowItems();
        });
    });
}

void CheatView::ShowItems() {
    showsOptions = false;
    const std::string& group = groups[selectedGroup].GroupName;
    ShowList(false, group);
    std::vector<int> kinds;
    for (const CheatItem* item : items) kinds.push_back(item->CheatType());
    // The callback holds its own copy of the name, although group itself is a reference into
    // groups.
    _scrollRectItem->Show(kinds, [this, group](SceneObject& cell, int index) {
        cell.Need<CheatItemRow>().Show(*items[index], getStatus(group, *items[index]));
    });
}

void CheatView::ShowOptions(CheatItem& item) {
    showsOptions = true;
    // Read before the options go into the same list view.
    itemsScrolled = _scrollRectItem->ScrollPosition();
    ShowList(false, item.Name);
    // Throws unless the item holds a dropdown context. Through the reference a press writes the
    // choice into the item itself, so the item must outlive the option rows.
    auto& context = std::get<CheatDropdownContext>(item.CheatContext);
    const std::vector<int> kinds(context.StringOptions.size(), optionRow);
    _scrollRectItem->Show(kinds, [this, &context](SceneObject& cell, int index) {
        cell.Need<CheatGroupButton>().Show({context.StringOptions[index], ""}, index == context.SelectedIndex,
                                           [this, &context, index] {
                                               context.SelectedIndex = index;
                                               ShowItems();
                                               _scrollRectItem->ScrollToPosition(itemsScrolled);
                                           });
    });
}

void CheatView::ShowAnswer(const CheatItem& item) const {
    const auto found = std::ranges::find(items, &item);
    // While options are shown, row 3 is an option and not items[3], so no cell may get the answer.
    if (showsOptions || found == items.end()) return;
    if (const SceneObject* cell = _scrollRectItem->CellOf(static_cast<int>(found - items.begin())))
        cell->Need<CheatItemRow>().ShowAnswer(item.Answer);
}
