/*
 * Tries out a list view on 999 rows of three kinds, worked by a second list whose cells are
 * buttons. The data lives in items, and the list asks for it by row number through a callback.
 * Therefore items and the list must change together and at the same index: adding, inserting,
 * removing and clearing change items first and then tell the list. Changes of shape leave items
 * alone and only refresh the list.
 */
#include "devtools/TestScrollManager.h"

#include "engine/Fields.h"
#include "engine/Format.h"
#include "engine/Random.h"
#include "engine/Scene.h"

static const Registered<TestCellView> registeredTestCellView;
static const Registered<TestScrollManager> registeredTestScrollManager;

static constexpr int kindCount = 3;
static constexpr float scrollSeconds = 0.3f;

// The cell must have a Label somewhere below it, since the first one is taken without a test.
static void ShowText(SceneObject& cell, const std::string& text) { cell.FindInChildren<Label>().front()->Show(text); }

void TestCellView::Authored(Fields& field) {
    field("_txtTitle", title, Required);
    field("_txtDescription", description, Required);
    field("_btnClick", button, Required);
    // Not Required, so it stays empty in rows without an inner list, and each use tests it first.
    field("_scrollView", scrollView);
}

void TestCellView::OnCreate() {
    heard.push_back(button->clicked.Subscribe([this] { Object().scene.log.Info("[TestCellView] Button clicked"); }));
    if (scrollView)
        heard.push_back(scrollView->OnChangeItemIndexEvent.Subscribe(
            [this](int item) { description->Show(Format("Item {0}", {item})); }));
}

void TestCellView::UpdateData(const TestDataItem& data) {
    title->Show(data.Title);
    description->Show(data.Description);
    constexpr int inside = 9;
    if (scrollView) scrollView->Show(inside, [](SceneObject& cell, int i) { ShowText(cell, Format("Item {0}", {i})); });
}

void TestScrollManager::Authored(Fields& field) {
    field("_scrollView", list, Required);
    field("_buttons", buttons, Required);
}

void TestScrollManager::OnCreate() {
    const Log& log = Object().scene.log;
    std::vector<int> kinds;
    // The kinds go round, 0, 1, 2, 0 and so on, so that neighbours differ. items has to be full
    // before Show, whose callback reads from it.
    for (int i = 0; i < 999; ++i) {
        items.push_back({i, std::to_string(i), std::to_string(i)});
        kinds.push_back(i % kindCount);
    }
    log.Info(Format("[TestScrollManager] 테스트 데이터 생성 완료: 총 {0}개", {Count()}));
    list->Show(kinds, [this](SceneObject& cell, int row) { cell.Need<TestCellView>().UpdateData(items.at(row)); });
    log.Info("[TestScrollManager] InfiniteScrollView 초기화 완료");
    // log refers to the scene's own log, so the callback can still use it after OnCreate has
    // returned.
    heard.push_back(list->OnItemClicked.Subscribe([this, &log](int row) {
        log.Info(Format("[TestScrollManager] 아이템 클릭: {0} - {1}", {row, items.at(row).Title}));
    }));
    MakeButtons();
}

void TestScrollManager::MakeButtons() {
    struct Operation {
        const char* name;
        std::function<void()> run;
    };
    // The order here is the order of the buttons. Rows are counted at the click and not now:
    // Middle goes to row 499 of 999, but to 500 once there are 1000.
    const std::vector<Operation> operations{
        {"Top", [this] { list->ScrollToTop(scrollSeconds); }},
        {"Middle", [this] { list->ScrollTo(Count() / 2, scrollSeconds); }},
        {"Bottom", [this] { list->ScrollToBottom(scrollSeconds); }},
        {"Refresh", [this] { RefreshAllItems(); }},
        {"Add", [this] { AddNewItem(); }},
        {"Insert middle", [this] { InsertItemAtIndex(Count() / 2); }},
        {"Insert random", [this] { InsertItemAtRandom(); }},
        {"Insert near", [this] { InsertItemAtIndex(Count() / 3); }},
        {"Remove last", [this] { RemoveLastItem(); }},
        {"Remove middle", [this] { RemoveItemAtIndex(Count() / 2); }},
        {"Clear", [this] { ClearAllItems(); }},
        {"Close", [this] { Object().Destroy(); }},
        {"Start", [this] { SetAlignment(0); }},
        {"Center", [this] { SetAlignment(0.5f); }},
        {"End", [this] { SetAlignment(1); }},
        {"Scaled", [this] { ScaleCells(); }},
    };
    // The table is captured by value, because the list may call back after this method has
    // returned.
    buttons->Show(static_cast<int>(operations.size()), [this, operations](SceneObject& cell, int i) {
        ShowText(cell, operations[i].name);
        heard.push_back(cell.Need<Button>().clicked.Subscribe(operations[i].run));
    });
}

void TestScrollManager::AddNewItem() {
    // Taken before the row is added, so the first new row after the 999 is called "999".
    const std::string text = std::to_string(Count());
    items.push_back({Count(), text, text});
    list->AddItem(0);
    Object().scene.log.Info("[TestScrollManager] 아이템 추가: " + text);
}

void TestScrollManager::RefreshAllItems() {
    list->Refresh();
    Object().scene.log.Info("[TestScrollManager] 전체 갱신");
}

void TestScrollManager::ClearAllItems() {
    items.clear();
    list->ClearAll();
    Object().scene.log.Info("[TestScrollManager] 전체 삭제");
}

void TestScrollManager::InsertItemAtIndex(int index) {
    const Log& log = Object().scene.log;
    // An index equal to the count is allowed and puts the row at the end; RemoveItemAtIndex has to
    // stop one earlier.
    if (index < 0 || index > Count())
        return log.Warn(Format("[TestScrollManager] 잘못된 인덱스: {0} (0~{1} 범위)", {index, Count()}));
    const std::string title = std::to_string(Count());
    // The description tells the place and the running number of the insertion. "Insert near" on
    // 999 rows gives title "999" and description "333_0", and a second click gives "1000" and
    // "333_1".
    items.insert(items.begin() + index, {Count(), title, Format("{0}_{1}", {index, insertCount})});
    // Counted up only here, so that the description and the kind come from the same number.
    list->InsertItem(index, insertCount++ % kindCount);
    log.Info(Format("[TestScrollManager] 아이템 삽입: 인덱스 {0}, 제목: {1}", {index, title}));
}

void TestScrollManager::InsertItemAtRandom() {
    // With no rows there is no number below the count to draw, so the first row is added instead.
    if (items.empty()) return AddNewItem();
    InsertItemAtIndex(Service<Random>().Below(Count()));
}

void TestScrollManager::RemoveItemAtIndex(int index) {
    const Log& log = Object().scene.log;
    // RemoveLastItem passes -1 when there are no rows. This test comes first, so the log says that
    // nothing is left, and not that the index is wrong.
    if (items.empty()) return log.Warn("[TestScrollManager] 제거할 아이템이 없습니다");
    if (index < 0 || index >= Count())
        return log.Warn(Format("[TestScrollManager] 잘못된 인덱스: {0} (0~{1} 범위)", {index, Count() - 1}));
    items.erase(items.begin() + index);
    list->RemoveItem(index);
}

// Three beside each other, of which two can be seen, or as they are.
void TestScrollManager::ScaleCells() {
    const float window = list->Object().Need<Widget>().Place().width;
    list->useCellScale = !list->useCellScale;
    // Two cells and the gap between them fill the window: with a width of 400 and a gap of 10 each
    // gets 195, and a third column lies outside.
    list->cellSize = {(window - list->shape.sideGap) / 2, 66};
    list->shape.columns = list->useCellScale ? 3 : 1;
    list->Refresh();
}

// 0 is the start, 0.5 the center and 1 the end. The log calls any value other than 0 and 1
// "Center".
void TestScrollManager::SetAlignment(float align) {
    list->shape.align = align;
    list->Refresh();
    Object().scene.log.Info(std::string("[TestScrollManager] 교차축 정렬: ") + (align == 0   ? "Start"
                                                                                : align == 1 ? "End"
                                                                                             : "Center"));
}
