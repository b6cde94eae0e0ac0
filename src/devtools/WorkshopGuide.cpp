#include "contract/ScreenCommands.h"
#include "data/ResourceKey.h"
#include "devtools/Workshop.h"
#include "engine/ui/Ui.h"
#include "guide/GuideFocusRuntimeController.h"
#include "guide/GuideFocusTargetMarker.h"
#include "ingame/InGamePhase.h"
#include "screens/GuideQuestUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "uikit/DimOverlayView.h"

// All at once, then around the purse, then softer around the card, and away.
static Task<> Darken(Ref<SceneObject> layer, Ref<Widget> purse, Ref<Widget> card) {
    auto& dark = DimOverlayView::CreateDynamic(*layer);
    dark.Show(nullptr);
    co_await Seconds(1.5f);
    dark.SetCutoutTarget(purse.Get());
    co_await Seconds(1.5f);
    dark.SetCutoutTarget(card.Get());
    dark.dimColor = "veil";
    dark.cornerRadius = 80;
    dark.feather = 40;
    dark.cutoutPadding = {60, 60};
    co_await Seconds(1.5f);
    dark.Hide();
    co_await Seconds(0.5f);
    layer->Destroy();
}

void Workshop::AddGuide() {
    const auto lead = [this](const GuideFocusRequest& request) {
        const Ref guide =
            Service<ResourceService>().Get<GuideFocusRuntimeController>(ResourceKey::COMMONALONE_GUIDEFOCUSOBJECT);
        guide->Focus(request);
        panel->Hide();
        return "";
    };
    Does("GuideFocusArrowMode", [this, lead](const std::string& arrows) {
        SceneObject& shop = *Played().parts.world.Town->GetPoint("ShopEntrancePoint");
        if (!shop.Find<GuideFocusTargetMarker>()) shop.Add<GuideFocusTargetMarker>().targetKey = "Shop";
        if (const auto mode = FromText<GuideFocusArrowMode>(arrows)) lead({.targetKey = "Shop", .arrowMode = *mode});
        return "";
    });
    Does("GuideFocusUiTargetMarker", [lead](const std::string& name) { return lead({.targetKey = name}); });
    ListNamesOf<UICommandType>("*commands");
    Does("UICommand", [this](const std::string& command) {
        constexpr int firstSlot = 1;
        const InGameParts parts = Played().parts;
        panel->Hide();
        parts.order.RequestInGameCommand(
            std::make_shared<UICommand>(FromText<UICommandType>(command).value(), firstSlot));
        return "";
    });
    Does("DimOverlayView.CreateDynamic", [this](auto&) {
        Ui& ui = Service<Ui>();
        const Ref hud = ui.Root().FindFirst<InGameUIPresenter>();
        const Ref card = ui.Root().FindFirst<GuideQuestUIPresenter>();
        Object().scene.Run(Darken(ui.Root().AddChild("Dark"), hud->View().gold->Icon(), card->RewardAnchor()));
        panel->Hide();
        return "";
    });
}
