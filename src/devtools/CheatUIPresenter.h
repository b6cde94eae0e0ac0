#pragma once
#include <map>
#include <optional>

#include "devtools/CheatConsole.h"
#include "devtools/CheatUIView.h"
#include "services/UIPresenterBase.h"

class TextField;

// What the cheat console asks of the game.
struct CheatUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupCheatUI; }

    std::function<CheatActionResult(const CheatCommand&)> Execute;
    std::function<bool(const CheatCommand&)> CanExecute;
    std::function<int()> GetOnboardingMainStep;
    std::function<void(int mainStep)> JumpOnboarding;  // once the console is closed

    struct Jump {
        int mainStep;
        bool succeeded;
    };
    std::optional<Jump> lastJump;  // that nobody has told of yet
};

// The cheat console: changes the running game for whoever works on it. Its pages stand in `CheatConsole`.
class CheatUIPresenter final : public UIPresenterBase {
public:
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupCheatUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;
    void Tick(float deltaTime) override;

private:
    // One row of a table.
    struct Option {
        int id;
        std::string text, chosen;  // in the list; on the button that opens it
    };
    struct Command {
        CheatCommandButton look;
        std::function<CheatCommand()> wanted;  // if it is pressed now
    };

    const CheatUIView& View() const { return Object().Need<CheatUIView>(); }
    template <class Piece> Piece& Add(const std::string& piece);
    void Write(const Ref<Label>& label, const std::string& text) const { label->Show(text, View().uiFont); }
    void OnPress(const Ref<Button>& button, std::function<void()> press);

    void ShowPage(int newPage);
    void AddGroup(const CheatConsole::Part& part);
    void AddCommand(const CheatCommandButton& look, const std::string& label, std::function<CheatCommand()> wanted);
    void Press(const Command& pressed);
    Task<> Flash(CheatCommandButton look, bool succeeded);
    void ShowStates();
    std::string TipOf(const Command& command) const;
    void ShowTip(float seconds);
    void ShowStatus(const std::string& text, bool succeeded);
    Task<> ShowToast(std::string text, bool succeeded);

    void Toggle(SceneObject& list, ListView& view, const std::vector<Option>& options,
                const std::function<void(int row)>& choose);
    TextField& AddNumber(SceneObject& object, int value);

    void CollectItems();
    void AddItemOrder();
    void Choose(TradableItemType type);
    void ShowItemOrder(const CheatItemOrder& editor);
    void AddOfferPicker();
    void AddOnboardingJump();

    std::optional<CheatConsole> console;
    std::shared_ptr<CheatUIModel> model;  // while open
    std::vector<Subscription> presses;
    int page = 0;
    std::vector<Subscription> pagePresses;
    std::vector<Command> commands;  // that the page shows
    Ref<Button> pointedAt;
    float rested = 0;  // s, there
    Running flash;
    Running toast;

    std::map<TradableItemType, std::vector<Option>> items;
    ItemOrder itemOrder;
    std::vector<Option> offers;
    std::size_t offer = 0;
    Ref<TextField> stepField;  // on its page
    int mainStep = 0;
};
