#include "launch/AttributionVersionHelper.h"

AttributionVersionHelper::AttributionVersionHelper(Scene& scene)
    : scene(scene),
      service(scene.services.Get<IAttribution>()),
      opened(service.opened.Subscribe([this](const auto& data) { OnAppOpenAttribution(data); })) {}

Task<bool> AttributionVersionHelper::InitAttribution() {
    const auto& build = scene.services.Get<BuildSetting>();
    const bool hasKeys = !build._attributionDevKey.empty() && !build.ATTRIBUTION_APP_ID().empty();
    if (!hasKeys && scene.services.Get<OutsideSettings>().attribution.IsEmpty()) {
        scene.log.Info("[Korvath.AttributionVersionHelper.InitAttribution] STOP | there is no key");
        co_return true;
    }
    const std::string error = co_await service.Start(build._attributionDevKey, build.ATTRIBUTION_APP_ID());
    if (!error.empty()) scene.log.Warn("The attribution service failed: " + error);
    co_return error.empty();
}

void AttributionVersionHelper::OnAppOpenAttribution(const OrderedMap<std::string, std::string>& data) {
    isChangedAttribution = true;
    campaign = data.GetOr("campaign", "");
    channel = campaign.empty() ? "Unattributed" : data.GetOr("media_source", "Unattributed");
    onChangedAttribution.Raise();
}
