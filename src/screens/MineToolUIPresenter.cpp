/*
 * Lets the miner compare tools with the one he holds and equip another. Open keeps the model and
 * focuses the equipped tool's tab; each refresh then reaches ShowTool, which reads levels and the
 * equipped ID from the user's save and writes values, differences and equip state. Equip passes
 * the choice to the model's callback and refreshes, so the screen follows the save and keeps no
 * copy of the equipped tool. The model is there only while the popup is open and thus tells
 * whether presses count.
 */
#include "screens/MineToolUIPresenter.h"

#include <cmath>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/tables/MineToolData.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "data/tables/MineToolDiggingSpeedData.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<MineToolUIView> registeredMineToolUIView;
static const Registered<MineToolUIPresenter> registeredMineToolUIPresenter;

// At most two decimals, and none that are zero: 1.5 gives "1.5", 2 gives "2".
static std::string Write(float value) { return TextValue(value).Write("0.##"); }

void MineToolStatFieldUI::Authored(Fields& field) {
    field("textValue", textValue, Required);
    field("textUpValue", textUpValue, Required);
    field("upValueObject", upValueObject, Required);
    field("textDownValue", textDownValue, Required);
    field("downValueObject", downValueObject, Required);
    field("maxObject", maxObject, Required);
    field("noChangeObject", noChangeObject, Required);
}

void MineToolStatFieldUI::SetValue(float value) const { textValue->Show(Write(value)); }

void MineToolStatFieldUI::SetDiff(float diff) const {
    // Compared as written, not as a number: a difference of 0.004 reads "0" and so counts as no
    // change. The sign is dropped because the arrow tells it: -0.3 shows "0.3" beside the down
    // object.
    const std::string amount = Write(std::abs(diff));
    // Clears what the last tool left, so that up, down and no change can't show together.
    HideDiff();
    if (amount == "0") return noChangeObject->SetActive(true);
    const auto& text = diff > 0 ? textUpValue : textDownValue;
    text->Show(amount);
    text->Object().SetActive(true);
    (diff > 0 ? upValueObject : downValueObject)->SetActive(true);
}

void MineToolStatFieldUI::HideDiff() const {
    for (SceneObject* shown : {&textUpValue->Object(), upValueObject.Get(), &textDownValue->Object(),
                               downValueObject.Get(), maxObject.Get(), noChangeObject.Get()})
        shown->SetActive(false);
}

void MineToolUIView::Authored(Fields& field) {
    UpgradePopupView::Authored(field);
    // The marks go in the order of the tabs.
    AuthorToolFields(field, "textToolName", {"checkPickaxe", "checkHammer", "checkDrill"});
    field("btnEquip", btnEquip, Required);
    field("imageToolIcon", imageToolIcon, Required);
    field("iconSelect", iconSelect, Required);
    field("iconLock", iconLock, Required);
    field("diggingPower", diggingPower, Required);
    field("diggingSpeed", diggingSpeed, Required);
    field("diggingRate", diggingRate, Required);
    field("equipStateEquip", equipStateEquip, Required);
    field("equipStateEquipped", equipStateEquipped, Required);
    field("equipStateLock", equipStateLock, Required);
    field("textLevel", textLevel, Required);
}

void MineToolUIPresenter::OnCreate() {
    MineToolPopupPresenter::OnCreate();
    equipPress = Object().Need<MineToolUIView>().btnEquip->clicked.Subscribe([this] { Equip(); });
}

void MineToolUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<MineToolUIModel>(std::move(newModel));
    // A model of another type leaves the popup unopened.
    if (!model) return;
    SlideIn();
    const auto* equipped =
        Service<ResourceService>().GetMineToolData(Service<UserCacheService>().GetEquippedMineToolID());
    // Goes past PressTab on purpose of control flow: focusing the hammer on opening sends no
    // event, only a press does.
    SetFocusedToolType(equipped ? equipped->Type : MineToolType::Pickaxe);
}

Widget& MineToolUIPresenter::GetHammerButtonRect() const {
    return Object().Need<MineToolUIView>().tabs[1].button->Object().Need<Widget>();
}

Widget& MineToolUIPresenter::GetEquipButtonRect() const {
    return Object().Need<MineToolUIView>().btnEquip->Object().Need<Widget>();
}

Widget& MineToolUIPresenter::GetCloseButtonRect() const {
    return Object().Need<MineToolUIView>().btnClose->Object().Need<Widget>();
}

void MineToolUIPresenter::PressTab(MineToolType tool) {
    SetFocusedToolType(tool);
    // The tab has changed by the time the event goes out, so a listener finds the hammer in focus.
    if (model && tool == MineToolType::Hammer)
        Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::FocusMineToolHammer));
}

bool MineToolUIPresenter::IsMarked(const MineToolData& tool) const {
    return tool.ID == Service<UserCacheService>().GetEquippedMineToolID();
}

namespace {

struct Digging {
    int level;
    float power;
    float speed;
    // Digging per unit of time, with power 10 and speed 1.5 giving 15.
    float Rate() const { return power * speed; }
};

}  // namespace

// Nothing if there is no such tool, or content doesn't know its levels.
static std::optional<Digging> GetDigging(const DesignData& design, const UserCacheService& user, int toolID) {
    // A locked tool is shown with the values of its first level. Power and speed have levels of
    // their own, and either row missing means no result.
    const bool isUnlocked = user.IsMineToolUnlocked(toolID);
    const int powerLevel = isUnlocked ? user.GetMineToolDiggingPowerLevel(toolID) : 1;
    const int speedLevel = isUnlocked ? user.GetMineToolDiggingSpeedLevel(toolID) : 1;
    const auto* power = design.TryGetMineToolDiggingPowerData(toolID, powerLevel);
    const auto* speed = design.TryGetMineToolDiggingSpeedData(toolID, speedLevel);
    if (!power || !speed) return {};
    // The level is that of the power row.
    return Digging{power->Level, static_cast<float>(power->Value), speed->Value};
}

void MineToolUIPresenter::ShowTool(const MineToolData& tool) {
    const auto& resources = Service<ResourceService>();
    const auto& user = Service<UserCacheService>();
    const auto& view = Object().Need<MineToolUIView>();
    view.imageToolIcon->icon = resources.GetSprite("MineToolIcon", tool.IconKey);
    ShowEquipState(tool.ID);
    const auto shown = GetDigging(resources, user, tool.ID);
    // The tool in hand goes through the same calculation, so if it is the one shown, all three
    // differences are 0 and read as no change.
    const auto held = GetDigging(resources, user, user.GetEquippedMineToolID());
    if (!shown) return;
    view.textLevel->Show(std::to_string(shown->level));
    // Without a tool in hand there is nothing to compare with: the differences are hidden, and the
    // 0 passed for inHand is never used. With 10 and 1.5 shown against 12 and 1 in hand, power is
    // down 2, speed up 0.5 and the rate up 3.
    const auto show = [&](const MineToolStatFieldUI& stat, float now, float inHand) {
        stat.SetValue(now);
        if (held)
            stat.SetDiff(now - inHand);
        else
            stat.HideDiff();
    };
    show(view.diggingPower, shown->power, held ? held->power : 0);
    show(view.diggingSpeed, shown->speed, held ? held->speed : 0);
    show(view.diggingRate, shown->Rate(), held ? held->Rate() : 0);
}

void MineToolUIPresenter::ShowEquipState(int toolID) {
    const auto& view = Object().Need<MineToolUIView>();
    const auto& user = Service<UserCacheService>();
    const bool isEquipped = toolID == user.GetEquippedMineToolID();
    // Being equipped outranks being locked, so exactly one of the three equip states is on.
    const bool isLocked = !isEquipped && !user.IsMineToolUnlocked(toolID);
    view.equipStateEquip->SetActive(!isEquipped && !isLocked);
    view.equipStateEquipped->SetActive(isEquipped);
    view.equipStateLock->SetActive(isLocked);
    view.iconSelect->SetActive(isEquipped);
    view.iconLock->SetActive(isLocked);
}

void MineToolUIPresenter::Equip() {
    const MineToolData* tool = FocusedTool();
    // The press may come while the popup is closed or a locked tool is in focus; both are ignored
    // here, whatever the button looks like.
    if (!model || !tool || !Service<UserCacheService>().IsMineToolUnlocked(tool->ID)) return;
    // Whoever opens the popup must have set this callback, as calling an empty std::function
    // throws.
    model->EquipMineTool(tool->ID);
    // After the callback, so that marks and differences are read from the new choice.
    RefreshUI();
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::EquipMineTool));
}

// The event comes last: whoever hears it may open the popup again.
void MineToolUIPresenter::Close() {
    // From here on Equip returns at once and a press on the hammer tab sends no event, even while
    // the popup slides out.
    model = nullptr;
    SlideOut();
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::CloseMineTool));
}
