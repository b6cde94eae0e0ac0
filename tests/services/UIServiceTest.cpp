/*
 * Tests the opening and closing of screens with a presenter that writes down each call it gets.
 * The constructor of the fixture registers a template for each UIType, so that the service builds
 * such presenters itself. Presenters are told to fail, to close at once or to open another model,
 * which makes them call back into the service while it is still busy with them. The story then
 * shows the order of calls, and IsOpen what the service believes.
 */
#include "TestGame.h"
#include "services/UIService.h"

namespace {

// Lets a test ask the service for an open screen's model by an interface instead of by its class.
struct IMessages : IUIUpStream {};

struct TestModel final : UIModelBase, IMessages {
    explicit TestModel(UIType type) : type(type) {}
    UIType Type() const override { return type; }
    UIType type;
};

struct TestPresenter final : UIPresenterBase {
    UIType Type() const override { return model->Type(); }
    void Open(std::shared_ptr<UIModelBase> newModel) override {
        model = std::move(newModel);
        // The entry is written before anything can fail or close, so even a broken opening shows
        // up in the story.
        story += "open ";
        if (fails) throw std::runtime_error("opening");
        if (closesAtOnce) Service<UIService>().Close(Type());
    }
    void Close() override {
        story += "close ";
        if (fails) throw std::runtime_error("closing");
        // This comes back into a Close that is still running. The service must already count the
        // screen as closed, or the two would call each other without end.
        Service<UIService>().Close(Type());  // as a button does that closes its own screen
        // The exchange empties next before opening, so the reopened screen doesn't open yet
        // another one when it is closed in turn.
        if (next) Service<UIService>().Open(std::exchange(next, nullptr));
    }
    void Tick(float) override { story += "tick "; }

    std::string story;
    std::shared_ptr<UIModelBase> model;
    std::shared_ptr<TestModel> next;  // opened in the middle of closing
    bool closesAtOnce = false;
    bool fails = false;
};

class UIServiceTest : public TestGame {
protected:
    UIServiceTest() {
        // The templates must be there before the first screen is opened, since the service makes
        // its presenters from them.
        for (const auto& [type, name] : NamesOf(UIType{}))
            scene.services.Get<ResourceService>().AddTemplate("UI/" + std::string(name) + ".prefab",
                                                              [](SceneObject& object) { object.Add<TestPresenter>(); });
    }
    TestPresenter& Open(UIType type) { return *service.Open<TestPresenter>(std::make_shared<TestModel>(type)); }

    UIService& service = scene.services.Get<UIService>();
};

}  // namespace

TEST_F(UIServiceTest, OneCloseEndsAScreenThatWasOpenedTwice) {
    EXPECT_EQ(service.Get<TestPresenter>(UIType::PopupSettingUI), nullptr);
    TestPresenter& settings = Open(UIType::PopupSettingUI);
    // Opening an open screen gives the same presenter a new model and calls its Open again. It
    // isn't stacked: one Close ends it, and the second Close and the later Tick leave no trace in
    // the story.
    EXPECT_EQ(&Open(UIType::PopupSettingUI), &settings);
    EXPECT_NE(service.Get<IMessages>(UIType::PopupSettingUI), nullptr);
    service.Tick(1);
    service.Close(UIType::PopupSettingUI);
    service.Close(UIType::PopupSettingUI);
    service.Tick(1);
    EXPECT_EQ(settings.story, "open open tick close ");
    EXPECT_FALSE(service.IsOpen(UIType::PopupSettingUI));
    EXPECT_EQ(service.Get<IMessages>(UIType::PopupSettingUI), nullptr) << "the model goes with the screen";
    EXPECT_EQ(service.Get<TestPresenter>(UIType::PopupSettingUI), &settings) << "the presenter stays";
}

TEST_F(UIServiceTest, AScreenMayCloseWhileItOpensAndOpenAgainWhileItCloses) {
    TestPresenter& dialog = Open(UIType::PopupDialogUI);
    dialog.next = std::make_shared<TestModel>(UIType::PopupDialogUI);
    // The presenter opens the next model from within its Close. The service may not mark the
    // screen as closed after that call, or the new model would be lost.
    service.Close(UIType::PopupDialogUI);
    EXPECT_TRUE(service.IsOpen(UIType::PopupDialogUI)) << "the next line of the dialog";
    dialog.closesAtOnce = true;
    // Here the screen closes before its Open has returned, so the service may not mark it as open
    // afterwards.
    Open(UIType::PopupDialogUI);
    EXPECT_FALSE(service.IsOpen(UIType::PopupDialogUI));
}

TEST_F(UIServiceTest, AScreenThatFailsIsGoneAndCanBeOpenedAgain) {
    TestPresenter& order = Open(UIType::PopupBigBuyerUI);
    order.fails = true;
    // The exception reaches the caller, but the screen has to be put away first: it is neither
    // open nor active.
    EXPECT_THROW(service.Close(UIType::PopupBigBuyerUI), std::runtime_error);
    EXPECT_FALSE(service.IsOpen(UIType::PopupBigBuyerUI));
    EXPECT_FALSE(order.Object().IsActive());
    EXPECT_THROW(Open(UIType::PopupBigBuyerUI), std::runtime_error);
    EXPECT_FALSE(service.IsOpen(UIType::PopupBigBuyerUI));
    // With the fault gone, the same screen opens and closes normally, so no half-open state is
    // left from the two failures.
    order.fails = false;
    Open(UIType::PopupBigBuyerUI);
    EXPECT_TRUE(service.IsOpen(UIType::PopupBigBuyerUI));
    service.Close(UIType::PopupBigBuyerUI);
    EXPECT_FALSE(service.IsOpen(UIType::PopupBigBuyerUI));
}

TEST_F(UIServiceTest, ClosesAllPopupsAndNothingElse) {
    const UIType staying[] = {UIType::InGameUI, UIType::ToastMessageUI};
    const UIType popups[] = {UIType::PopupPlayerUpgradeUI, UIType::PopupDialogUI};
    for (const UIType type : staying) Open(type);
    for (const UIType type : popups) Open(type);
    service.CloseAllPopups();
    for (const UIType type : staying) EXPECT_TRUE(service.IsOpen(type));
    for (const UIType type : popups) EXPECT_FALSE(service.IsOpen(type));
}

TEST_F(UIServiceTest, MakesAScreenAnewWhoseObjectIsGone) {
    // The object is destroyed without the service being told. Tick and Close must cope with that,
    // and the story of only one "open " shows that a new presenter was made.
    Open(UIType::MineUI).Object().Destroy();
    service.Tick(1);
    service.Close(UIType::MineUI);
    EXPECT_EQ(Open(UIType::MineUI).story, "open ");
}
