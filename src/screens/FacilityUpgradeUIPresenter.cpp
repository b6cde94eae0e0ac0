/*
 * Runs the popup that upgrades one stand or training dummy. Open accepts only a model of its own
 * type; RefreshUI then derives title, name and icon from the model's place and fills the one slot
 * with the first upgrade listed for that kind of facility. A purchase goes back to the game
 * through the model.
 */
#include "screens/FacilityUpgradeUIPresenter.h"

#include <algorithm>
#include <cctype>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/names/PlaceType.h"
#include "data/tables/FacilityUpgradeData.h"
#include "engine/ui/CodeTexts.h"
#include "screens/FacilityUpgradeSlotUI.h"
#include "services/ResourceService.h"

static const Registered<FacilityUpgradeUIView> registeredFacilityUpgradeUIView;
static const Registered<FacilityUpgradeUIPresenter> registeredFacilityUpgradeUIPresenter;

void FacilityUpgradeUIView::Authored(Fields& field) {
    UpgradePopupView::Authored(field);
    field("textTitle", textTitle, Required);
    field("textSubTitle", textSubTitle, Required);
    field("upgradeSlotUI", upgradeSlotUI, Required);
}

// "UI_TEXT_PLACE_STAND_SWORD_01" for DisplayStand_Sword_01, "UI_TEXT_PLACE_DUMMY_01" for TrainingDummy_01.
static std::string GetPlaceNameKey(PlaceType place) {
    std::string name = ToText(place);
    for (const std::string unsaid : {"Display", "Training"})
        if (name.starts_with(unsaid)) name.erase(0, unsaid.size());
    // The letter is taken as unsigned char because std::toupper is undefined for negative values.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return "UI_TEXT_PLACE_" + name;
}

// These keys are put together at run time. Listing them with the function that RefreshUI uses
// keeps the two from drifting apart.
static const CodeTexts namesOfPlaces([](const CodeTexts::Tell& tell) {
    for (const auto& [place, name] : NamesOf(PlaceType{}))
        if (GetFacilityType(place) != FacilityType::None) tell(GetPlaceNameKey(place), 0);
});

static std::string GetIconKey(PlaceType place, int visualState) {
    if (GetFacilityType(place) == FacilityType::TrainingDummy)
        return visualState > 0 ? "Icon_DummyUpgrade" : "Icon_DummyNormal";
    const std::string name = ToText(place);
    // Takes what stands between the first and the last underscore: in DisplayStand_Sword_01 these
    // are at 12 and 18, so 5 letters from 13 on give "Icon_DisplayStandSword".
    const std::size_t weapon = name.find('_') + 1;
    return "Icon_DisplayStand" + name.substr(weapon, name.rfind('_') - weapon);
}

void FacilityUpgradeUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    // A model of another type leaves `model` null, and then nothing slides in.
    model = std::dynamic_pointer_cast<FacilityUpgradeUIModel>(std::move(newModel));
    if (!model) return;
    SlideIn();
    RefreshUI();
}

void FacilityUpgradeUIPresenter::RefreshUI() {
    if (!model) return;
    const PlaceType place = model->place;
    const FacilityType facility = GetFacilityType(place);
    const auto& resources = Service<ResourceService>();
    const auto upgrades = resources.GetFacilityUpgradeDataList(facility);
    // Guards upgrades[0] below; the view keeps what it showed before.
    if (upgrades.empty()) return;

    const auto& view = Object().Need<FacilityUpgradeUIView>();
    view.textTitle->ShowKey(facility == FacilityType::TrainingDummy ? "UI_TEXT_FACILITY_UPGRADE_DUMMY"_text
                                                                    : "UI_TEXT_FACILITY_UPGRADE_STAND"_text);
    view.textSubTitle->ShowKey(GetPlaceNameKey(place));
    const std::string icon = GetIconKey(place, model->GetVisualState(place));
    view.upgradeSlotUI->Open(*upgrades[0], place, resources.GetSprite("FacilityUpgradeIcon", icon),
                             [this, type = upgrades[0]->FacilityUpgradeType] {
                                 // The model is looked up at the time of the press, so a press
                                 // after Close just returns false.
                                 return model && model->TryFacilityUpgrade(model->place, type);
                             });
}

// What the game does then comes last: it may open the popup again.
void FacilityUpgradeUIPresenter::Close() {
    // The model is taken out first, so that one set by a reopening during the calls below isn't
    // wiped. A second Close finds null and tells the game nothing.
    const auto closed = std::exchange(model, nullptr);
    SlideOut();
    if (!closed) return;
    closed->Close();
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::CloseFacilityUpgrade));
}
