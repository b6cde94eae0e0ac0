#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ListView.h"

struct TestDataItem {
    int Id = 0;
    std::string Title;
    std::string Description;
};

// A row of the list below. Some hold a list of their own, which begins anew whenever the row shows something else.
class TestCellView final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void UpdateData(const TestDataItem& data);

private:
    Ref<Label> title;
    Ref<Label> description;
    Ref<Button> button;
    Ref<ListView> scrollView;  // none in most
    std::vector<Subscription> heard;
};

// A list of a thousand rows of three kinds, with a button for everything that one can do with a list.
class TestScrollManager final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void AddNewItem();
    void RemoveLastItem() { RemoveItemAtIndex(Count() - 1); }
    void RefreshAllItems();
    void ClearAllItems();
    void InsertItemAtIndex(int index);
    void InsertItemAtRandom();
    void RemoveItemAtIndex(int index);
    void SetAlignment(float align);
    void ScaleCells();

    const std::vector<TestDataItem>& Items() const { return items; }

private:
    int Count() const { return static_cast<int>(items.size()); }
    void MakeButtons();

    Ref<ListView> list;
    Ref<ListView> buttons;
    std::vector<TestDataItem> items;
    int insertCount = 0;
    std::vector<Subscription> heard;
};
