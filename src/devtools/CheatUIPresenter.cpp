/*
 * Builds a screen of cheat buttons and small editors from the pages that CheatConsole describes,
 * and runs what is pressed on the model given to Open. ShowPage tears the content down and builds
 * it again. Each command button has a function that makes its command when asked, so presses,
 * colours and tips follow the current choice of item or offer. A press goes through Press to the
 * model, and its result comes back as a status line, a flash and, for trades, a toast.
 */
#include "devtools/CheatUIPresenter.h"

#include <cmath>

#include "data/DesignData.h"
#include "data/tables/ContextGoldData.h"
#include "data/tables/CurrencyData.h"
#include "data/tables/ExpData.h"
#include "data/tables/FieldRewardOfferData.h"
#include "data/tables/HandProductData.h"
#include "data/tables/PointData.h"
#include "data/tables/TimePassData.h"
#include "data/tables/TokenData.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/TextField.h"
#include "kit/TextReading.h"
#include "services/TextService.h"
#include "services/UIService.h"
#include "uikit/ColourText.h"

static const Registered<CheatUIPresenter> registeredCheatUIPresenter;

// An empty field counts as 0, which the jump turns down and CollectItems replaces with a first
// amount.
static int NumberIn(const TextField& field) { return ToNumber<int>(field.Text()).value_or(0); }

// Everything can be given, but only these are ever a price.
static bool IsPayable(TradableItemType type) {
    return type == TradableItemType::Currency || type == TradableItemType::Token;
}

// These two carry an item order: Press checks it before the model sees it, and ShowStates judges
// it without asking the model.
static bool IsTrade(const CheatCommand& command) {
    return command.action == CheatAction::Consume || command.action == CheatAction::Receive;
}

void CheatUIPresenter::OnCreate() {
    console = CheatConsole::Load();
    const CheatUIView& view = View();
    for (const Ref<Button>& wayOut : {view.overlay, view.close})
        presses.push_back(wayOut->clicked.Subscribe([this] { Service<UIService>().Close(Type()); }));
    // Buttons and pages belong together by their index. A view with more buttons than there are
    // pages makes `at` throw. These subscriptions are kept in `presses`, apart from those of a
    // page, so ShowPage can clear the latter while one of these is running.
    for (std::size_t i = 0; i < view.categoryButtons.size(); ++i) {
        const CheatUIView::Category& category = view.categoryButtons[i];
        Write(category.title, console->pages.at(i).title);
        Write(category.subtitle, console->pages[i].subtitle);
        presses.push_back(category.button->clicked.Subscribe([this, i] { ShowPage(static_cast<int>(i)); }));
    }
    Write(view.statusLabel, console->Say("ready"));
}

// Tables and language may have changed since the last time.
void CheatUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<CheatUIModel>(std::move(newModel));
    // A model of another type becomes null in the cast, and the screen is left as it was.
    if (!model) return;
    // Items and step have to be known before ShowPage, as the editors read both while they are
    // built.
    CollectItems();
    mainStep = model->GetOnboardingMainStep();
    Object().SetActive(true);
    // A toast from the last time may still be showing if the screen was closed before its time was
    // up.
    View().toast->Object().SetActive(false);
    ShowPage(page);
    // A jump closes this screen, so its outcome can only be told at the next opening.
    if (const auto& jump = model->lastJump)
        ShowStatus(console->Say(jump->succeeded ? "jumpDone" : "jumpFailed", {jump->mainStep}), jump->succeeded);
}

void CheatUIPresenter::Close() {
    Object().SetActive(false);
    // From here on ShowStates finds no model and takes every command but the trades as impossible.
    model.reset();
}

// What is being typed stays.
void CheatUIPresenter::Tick(float seconds) {
    ShowTip(seconds);
    if (!model || std::exchange(mainStep, model->GetOnboardingMainStep()) == mainStep || !stepField) return;
    // A step below 1 is shown as 1, the lowest that the jump accepts.
    if (Service<Keyboard>().Focused() != stepField.Get()) stepField->Show(std::to_string(std::max(1, mainStep)));
}

// ---- pages

template <class Piece> Piece& CheatUIPresenter::Add(const std::string& piece) {
    // The reference lasts until the next ShowPage, which destroys all that is in the content.
    // Handlers that capture it therefore belong in `pagePresses`.
    return Service<ScreenTemplates>().Create(piece, *View().content).template Need<Piece>();
}

void CheatUIPresenter::OnPress(const Ref<Button>& button, std::function<void()> press) {
    pagePresses.push_back(button->clicked.Subscribe(std::move(press)));
}

void CheatUIPresenter::ShowPage(int newPage) {
    page = newPage;
    // Handlers and commands refer to the pieces on the page, so they go before the pieces are
    // destroyed.
    pagePresses.clear();
    commands.clear();
    const CheatUIView& view = View();
    while (!view.content->Children().empty()) view.content->Children().back()->Destroy();
    for (std::size_t i = 0; i < view.categoryButtons.size(); ++i)
        view.categoryButtons[i].face->SetActive(static_cast<int>(i) == page);

    const CheatConsole::Page& shown = console->pages.at(page);
    Write(view.pageTitle, shown.title);
    Write(view.pageDescription, shown.about);
    // A part with a section is a heading, whatever else it holds. An editor with a name not listed
    // here is built as a plain group.
    for (const CheatConsole::Part& part : shown.parts) {
        if (!part.section.empty())
            Write(Add<Label>("cheat-section"), part.section);
        else if (part.editor == "ItemOrder")
            AddItemOrder();
        else if (part.editor == "FieldRewardOffer")
            AddOfferPicker();
        else if (part.editor == "OnboardingJump")
            AddOnboardingJump();
        else
            AddGroup(part);
    }
    // Buttons get their colours only here, once all commands of the page are known.
    ShowStates();
}

void CheatUIPresenter::AddGroup(const CheatConsole::Part& part) {
    const auto& group = Add<CheatCommandGroup>(part.isInline ? "cheat-inline-group" : "cheat-group");
    Write(group.title, part.title);
    Write(group.description, part.about);
    for (std::size_t i = 0; i < group.commands.size(); ++i) {
        const CheatCommandButton& look = group.commands[i];
        // The template brings a fixed number of buttons. With four of them and three commands, the
        // fourth is hidden.
        look.button->Object().SetActive(i < part.commands.size());
        if (i >= part.commands.size()) continue;
        const CheatCommand& command = part.commands[i];
        const CheatConsole::Action& action = console->ActionOf(command);
        look.button->Object().Need<Widget>().size.x = action.width;
        // The size picks a text style by name: 14 gives "dev14".
        look.label->style = "dev" + std::to_string(action.size);
        // The command is copied into the function and stays the same, unlike those of the editors,
        // which are made from the current choice.
        AddCommand(look, console->GetCommandLabel(command), [command] { return command; });
    }
}

void CheatUIPresenter::AddCommand(const CheatCommandButton& look, const std::string& label,
                                  std::function<CheatCommand()> wanted) {
    Write(look.label, label);
    const Command& added = commands.emplace_back(look, std::move(wanted));
    // `added` is captured as a copy. A reference into `commands` would dangle as soon as a later
    // button made the vector grow.
    OnPress(look.button, [this, added] { Press(added); });
}

void CheatUIPresenter::Press(const Command& pressed) {
    // Asked once, so the check, the model and the messages all deal with the same order even if
    // the choice changes meanwhile.
    const CheatCommand command = pressed.wanted();
    // A trade with an invalid order never reaches the model; it is answered as unavailable, with a
    // text of its own.
    const bool isWrong = IsTrade(command) && !command.itemOrder.IsValid();
    const CheatActionResult result = isWrong ? CheatActionResult::Unavailable() : model->Execute(command);
    const std::string text =
        isWrong            ? console->Say("itemWrong", {console->items[ToText(command.itemOrder.ItemType)].value2})
        : result.succeeded ? console->GetSuccessMessage(command, result.appliedAmount)
                           : console->GetFailureMessage(command);
    ShowStatus(text, result.succeeded);
    if (IsTrade(command)) {
        toast.Stop();  // or it would take the new one away
        toast = Run(ShowToast(text, result.succeeded));
    }
    // The flash that is stopped can't restore its button any more. The new one begins with
    // ShowStates, which does it instead.
    flash.Stop();
    flash = Run(Flash(pressed.look, result.succeeded));
}

// `look` is taken by value because the coroutine goes on after its caller has returned. The wait
// is in real time, so it doesn't depend on the pace of the game.
Task<> CheatUIPresenter::Flash(CheatCommandButton look, bool succeeded) {
    ShowStates();
    look.button->Object().Need<Image>().colour = succeeded ? "#61F5C2" : "#F56B5C";
    look.face->colour = succeeded ? "#1A7A59" : "#66211F";
    co_await Seconds(0.11f, Clock::Real);
    ShowStates();
}

// Part of the way from one colour to another.
static std::string Mixed(const std::vector<float>& from, const std::array<float, 3>& to, float share) {
    // Channels run from 0 to 1 and come out as bytes. From 1 towards 0.13 with a share of 0.58
    // gives 0.4954, times 255 is 126.3, so 126. A share of 0 leaves the first colour as it is.
    const auto channel = [&](int i) {
        return static_cast<std::uint8_t>(std::lround(std::lerp(from.at(i), to[i], share) * 255));
    };
    return ColourText({channel(0), channel(1), channel(2)});
}

// What can't be done now is dark, and can't be pressed.
void CheatUIPresenter::ShowStates() {
    for (const auto& [look, wanted] : commands) {
        const CheatCommand command = wanted();
        const ItemOrder& order = command.itemOrder;
        // A trade needs a chosen item, and consuming also needs a type that can be a price. The
        // amount isn't looked at here but on the press, so typing it needs no new colours. Other
        // commands are up to the model, and without one they are impossible.
        const bool isPossible =
            IsTrade(command) ? order.Value1 > 0 && (command.action == CheatAction::Receive || IsPayable(order.ItemType))
                             : model && model->CanExecute(command);
        const CheatConsole::Colours& colours = console->ColoursOf(command);
        look.button->isInteractable = isPossible;
        look.button->Object().Need<Widget>().opacity = isPossible ? 1 : 0.64f;
        look.button->Object().Need<Image>().colour =
            Mixed(colours.border, {0.13f, 0.17f, 0.23f}, isPossible ? 0 : 0.58f);
        look.face->colour = Mixed(colours.back, {0.035f, 0.05f, 0.07f}, isPossible ? 0 : 0.62f);
        look.label->colour = isPossible ? "#E8F5FF" : Mixed(colours.border, {0.42f, 0.46f, 0.52f}, 0.52f);
    }
}

std::string CheatUIPresenter::TipOf(const Command& shown) const {
    const CheatCommand command = shown.wanted();
    if (!IsTrade(command)) return console->GetCommandTooltip(command);
    // Relies on the last ShowStates: a trade that can be pressed repeats its label, one that can't
    // gives the reason.
    if (shown.look.button->isInteractable) return shown.look.label->Text();
    return console->Say(command.action == CheatAction::Consume ? "itemNoConsume" : "itemNoReceive");
}

// Says more of the button on which the mouse rests.
void CheatUIPresenter::ShowTip(float seconds) {
    constexpr float restTime = 0.4f;
    const auto& ui = Service<Ui>();
    const auto mouse = Service<Fingers>().Pointer();
    const Widget* under = mouse ? ui.Hit(*mouse) : nullptr;
    const Ref<Button> button = under ? under->Object().Find<Button>() : nullptr;
    // Time adds up only while the mouse stays on the same button. With frames of 0.25 s it counts
    // 0, 0.25, 0.5, so the tip comes with the third frame. Moving to another button starts again
    // at 0.
    rested = button == pointedAt ? rested + seconds : 0;
    pointedAt = button;
    // Buttons that are no commands, such as those for categories and lists, are not found here and
    // get no tip.
    const auto command = std::ranges::find(commands, button, [](const Command& each) { return each.look.button; });
    const bool isShown = button && command != commands.end() && rested >= restTime;
    Widget& tip = *View().tip;
    tip.Object().SetActive(isShown);
    if (!isShown) return;
    Write(View().tipLabel, TipOf(*command));
    const Rect place = ui.ScreenPlaceOf(*under), all = ui.Canvas();
    // Half of the width that the tip leaves free. On a canvas 1000 wide, a tip of 200 may move 400
    // to either side of the middle.
    const float most = (all.width - tip.Place().width) / 2;
    tip.pos = place.Center() - all.Center() + Vector2{0, place.height};
    // For a tip wider than the canvas `most` is negative, and std::clamp needs a lower bound not
    // above the upper. With -100 both bounds become 100, so the tip has one fixed place.
    tip.pos.x = std::clamp(tip.pos.x, -most, std::max(most, -most));
}

// Stays until the next status replaces it, unlike the toast.
void CheatUIPresenter::ShowStatus(const std::string& text, bool succeeded) {
    Write(View().statusLabel, text);
    View().statusLabel->colour = succeeded ? "#63F0BF" : "#FF917D";
}

// The text is taken by value, since it has to outlive the call that starts the coroutine.
Task<> CheatUIPresenter::ShowToast(std::string text, bool succeeded) {
    const CheatUIView& view = View();
    Write(view.toastLabel, text);
    view.toastLabel->colour = succeeded ? "#D1FFEB" : "#FFD6CC";
    view.toastFace->colour = succeeded ? "#124D3D" : "#61211F";
    view.toast->Object().SetActive(true);
    co_await Seconds(2.2f, Clock::Real);
    view.toast->Object().SetActive(false);
}

// ---- controls

// Opens or closes a list below the button that shows what is chosen.
void CheatUIPresenter::Toggle(SceneObject& list, ListView& view, const std::vector<Option>& options,
                              const std::function<void(int row)>& choose) {
    list.SetActive(!list.IsActiveSelf());
    if (!list.IsActiveSelf()) return;
    // The options are copied into the function, so the rows don't depend on the caller's vector
    // once this has returned.
    view.Show(static_cast<int>(options.size()), [this, options, choose, &list, &view](SceneObject& cell, int row) {
        auto& option = cell.Need<CheatOption>();
        cell.Need<Widget>().size.x = view.Object().Need<Widget>().Place().width;
        Write(option.choice.label, options[row].text);
        // Assigning replaces the subscription the cell had before, so a cell used for another row
        // chooses only that one.
        option.chosen = option.choice.button->clicked.Subscribe([choose, row, &list] {
            list.SetActive(false);
            choose(row);
        });
    });
}

TextField& CheatUIPresenter::AddNumber(SceneObject& object, int value) {
    auto& field = object.Add<TextField>();
    field.mostLetters = 10;
    field.Show(value > 0 ? std::to_string(value) : "");
    pagePresses.push_back(field.changed.Subscribe([&field](std::string text) {
        // Takes out all but digits, so "-12a" becomes "12" and no negative number can be typed.
        // The field is written again only if something was removed.
        if (std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; })) field.Show(text);
    }));
    return field;
}

// ---- any item

void CheatUIPresenter::CollectItems() {
    items.clear();
    const DesignData& design = Service<ResourceService>();
    const auto add = [&](TradableItemType type, int id, const std::string& name, const std::string& info) {
        const auto say = [&](const char* word) { return console->Say(word, {id, name, info}); };
        // Each item gets two texts from the same id, name and info: one for its row in the list,
        // one for the button once it is chosen.
        items[type].push_back({id, say("itemOption"), say("itemChosen")});
    };
    const auto name = [&](const auto& row) { return Service<TextService>().GetText(row.NameLocaleKey); };
    for (const CurrencyData& row : design.GetCurrencyDataList())
        add(TradableItemType::Currency, row.ID, name(row), ToText(row.Type));
    for (const TokenData& row : design.GetTokenDataList())
        add(TradableItemType::Token, row.ID, name(row),
            console->Say("limited", {ToText(row.Type), ToText(row.Cycle),
                                     row.IsUnlimited() ? console->Say("unlimited") : std::to_string(row.LimitAmount)}));
    for (const TimePassData& row : design.GetTimePassDataList())
        add(TradableItemType::TimePass, row.ID, name(row), console->Say("described", {ToText(row.Type), row.Value}));
    for (const PointData& row : design.GetPointDataList()) {
        // The value of a point is looked up as the key of an exp row; if there is none, the bare
        // number is shown.
        const ExpData* exp = design.GetExpData(row.Value);
        add(TradableItemType::Point, row.ID, name(row),
            console->Say("described", {ToText(row.Type), exp ? ToText(exp->Type) : std::to_string(row.Value)}));
    }
    for (const ContextGoldData& row : design.GetContextGoldDataList())
        add(TradableItemType::ContextGold, row.ID, name(row), ToText(row.Type));
    for (const HandProductData& row : design.GetHandProductDataList())
        add(TradableItemType::HandProduct, row.ID,
            console->Say("product", {ToText(row.OreType), ToText(row.ProductType)}), console->Say("id", {row.ID}));
    // Has to come before Choose, which takes the first option and so the lowest ID.
    for (auto& [type, options] : items) std::ranges::sort(options, {}, &Option::id);
    // Only for the first opening; later ones keep the last choice. An amount of 0, left behind by
    // an emptied field, is replaced with the first amount of the type.
    if (itemOrder.ItemType == TradableItemType::None) Choose(TradableItemType::Currency);
    if (itemOrder.Value2 <= 0) itemOrder.Value2 = console->items[ToText(itemOrder.ItemType)].first;
}

void CheatUIPresenter::Choose(TradableItemType type) {
    const std::vector<Option>& options = items[type];
    // A type without rows gets the ID 0, which ShowStates takes as nothing chosen, so neither
    // trade can be pressed.
    itemOrder = {type, options.empty() ? 0 : options[0].id, console->items[ToText(type)].first};
}

void CheatUIPresenter::AddItemOrder() {
    const auto& editor = Add<CheatItemOrder>("cheat-item-order");
    Write(editor.description, console->Say("itemAbout"));
    OnPress(editor.type.button, [&editor] { editor.typeOptions->SetActive(!editor.typeOptions->IsActiveSelf()); });
    std::size_t next = 0;
    for (const auto& [type, name] : NamesOf(TradableItemType{})) {
        // Types that the console doesn't describe are left out and use up no button. `next` counts
        // only those shown, and `at` throws if the editor has too few buttons for them.
        if (!console->items.Contains(std::string(name))) continue;
        const CheatChoice& choice = editor.types.at(next++);
        Write(choice.label, std::string(name));
        OnPress(choice.button, [this, &editor, type] {
            editor.typeOptions->SetActive(false);
            Choose(type);
            ShowItemOrder(editor);
        });
    }
    OnPress(editor.value1.button, [this, &editor] {
        const std::vector<Option>& options = items[itemOrder.ItemType];
        Toggle(*editor.value1Options, *editor.value1List, options, [this, &editor, options](int row) {
            itemOrder.Value1 = options[row].id;
            ShowItemOrder(editor);
        });
    });
    TextField& amount = AddNumber(*editor.value2, itemOrder.Value2);
    // AddNumber has subscribed its digit filter already, so this reads the field itself instead of
    // the text handed over, which may still hold other letters.
    pagePresses.push_back(amount.changed.Subscribe([this, &amount](auto&) { itemOrder.Value2 = NumberIn(amount); }));
    const auto order = [this](CheatAction action) {
        // Reads `itemOrder` each time it is called, so both buttons act on what is chosen at that
        // moment.
        return [this, action] { return CheatCommand{.action = action, .itemOrder = itemOrder}; };
    };
    AddCommand(editor.consume, console->Say("consume"), order(CheatAction::Consume));
    AddCommand(editor.receive, console->Say("receive"), order(CheatAction::Receive));
    // Comes last: it needs the text field that AddNumber put on `value2`, and the two commands
    // whose states it shows.
    ShowItemOrder(editor);
}

void CheatUIPresenter::ShowItemOrder(const CheatItemOrder& editor) {
    const std::string type = ToText(itemOrder.ItemType);
    const std::vector<Option>& options = items[itemOrder.ItemType];
    const auto chosen = std::ranges::find(options, itemOrder.Value1, &Option::id);
    Write(editor.type.label, type);
    // An ID that is no longer in the tables, as after a reload, is shown as no choice.
    Write(editor.value1.label, chosen == options.end() ? console->Say("itemNone") : chosen->chosen);
    editor.value1.button->isInteractable = !options.empty();
    Write(editor.value2Label, console->items[type].value2);
    editor.value2->Need<TextField>().Show(std::to_string(itemOrder.Value2));
    // The note has two uses: there are no rows of this type, or the type can't be consumed. The
    // first goes before the second.
    editor.note->Object().SetActive(options.empty() || !IsPayable(itemOrder.ItemType));
    Write(editor.note, options.empty() ? console->Say("itemNoRows", {type}) : console->Say("itemNoConsume"));
    ShowStates();
}

// ---- gifts

void CheatUIPresenter::AddOfferPicker() {
    offers.clear();
    // An index into `offers`, not an ID, so it starts again whenever the list is rebuilt.
    offer = 0;
    const DesignData& design = Service<ResourceService>();
    for (const FieldRewardOfferData& row : design.GetFieldRewardOfferDataList()) {
        const std::string name = Service<TextService>().GetText(row.NameKey);
        offers.push_back(
            {row.ID, console->Say("offerOption", {row.ID, name}), console->Say("offerChosen", {row.ID, name})});
    }
    // Without offers no command is added, so `offers[offer]` is never read from an empty list.
    if (offers.empty()) return Write(Add<Label>("cheat-section"), console->Say("offerNone"));

    const auto& picker = Add<CheatOfferPicker>("cheat-offer");
    Write(picker.title, console->Say("offerTitle"));
    Write(picker.description, console->Say("offerAbout"));
    const auto choose = [this, &picker](int row) {
        offer = row;
        Write(picker.choice.label, offers[row].chosen);
        ShowStates();
    };
    OnPress(picker.choice.button,
            [this, &picker, choose] { Toggle(*picker.options, *picker.optionList, offers, choose); });
    AddCommand(picker.spawn, console->Say("offerSpawn"), [this] {
        return CheatCommand{.action = CheatAction::SpawnFieldRewardOffer, .fieldRewardOfferID = offers[offer].id};
    });
    // Subscribed after the press of AddCommand, which has to read the chosen offer first. The
    // choice then goes back to the first one; in the other order, the first would be spawned each
    // time.
    OnPress(picker.spawn.button, [choose] { choose(0); });
    choose(0);
}

// ---- the onboarding

void CheatUIPresenter::AddOnboardingJump() {
    const auto& jumper = Add<CheatOnboarding>("cheat-onboarding");
    // Kept as a member so that Tick can follow the onboarding while the page is open.
    stepField = AddNumber(*jumper.onboardingStepField, std::max(1, mainStep));
    OnPress(jumper.jump, [this] {
        const int step = NumberIn(*stepField);
        // An empty field or 0 is answered in the status line, and the screen stays open.
        if (step <= 0) return ShowStatus(console->Say("jumpWrong"), false);
        // Copied before closing, because Close lets go of the model that holds it. The step is
        // read beforehand too, and the jump runs only once the screen is closed.
        const auto jump = model->JumpOnboarding;
        Service<UIService>().Close(Type());
        jump(step);
    });
}
