/*
 * Starts the attribution service and passes its answers on. The constructor subscribes to the
 * service's event first, so that an answer is heard even if it comes while InitAttribution still
 * waits for Start. InitAttribution hands two ids to DeviceInfoManager; the campaign comes
 * separately, through the event, and goes to DeviceInstallationInfo.
 */
#include "launch/AttributionVersionHelper.h"

#include "install/DeviceInfoManager.h"
#include "install/DeviceInstallationInfo.h"
#include "outside/IConsentService.h"

AttributionVersionHelper::AttributionVersionHelper(Scene& scene)
    : scene(scene),
      service(scene.services.Get<IAttribution>()),
      opened(service.opened.Subscribe([this](const auto& data) { OnAppOpenAttribution(data); })) {}

Task<bool> AttributionVersionHelper::InitAttribution() {
    auto& device = scene.services.Get<DeviceInfoManager>();
    // A refusal counts as success, as a missing key does below; false is left for a service that
    // was asked and failed.
    if (scene.services.Get<IConsentService>().IsRefused()) {
        device.ForgetIds();
        co_return true;
    }
    const auto& build = scene.services.Get<BuildSetting>();
    const bool hasKeys = !build._attributionDevKey.empty() && !build.ATTRIBUTION_APP_ID().empty();
    if (!hasKeys && scene.services.Get<OutsideSettings>().attribution.IsEmpty()) {
        scene.log.Info("[Korvath.AttributionVersionHelper.InitAttribution] STOP | there is no key");
        co_return true;
    }
    const std::string error = co_await service.Start(build._attributionDevKey, build.ATTRIBUTION_APP_ID());
    if (!error.empty()) {
        scene.log.Warn("The attribution service failed: " + error);
        co_return false;
    }
    device.SetAttributionId(service.DeviceId());
    device.SetAdvertisingId(service.AdvertisingId());
    co_return true;
}

void AttributionVersionHelper::OnAppOpenAttribution(const OrderedMap<std::string, std::string>& data) {
    isChangedAttribution = true;
    const std::string campaign = data.GetOr("campaign", "");
    // The media source counts only beside a campaign: with "media_source" alone the channel is
    // still "Unattributed".
    const std::string channel = campaign.empty() ? "Unattributed" : data.GetOr("media_source", "Unattributed");
    scene.services.Get<DeviceInstallationInfo>().SetUserAcquisitionChannel(channel, campaign);
    // Raised last, so that listeners already find the flag and the channel set.
    onChangedAttribution.Raise();
}
