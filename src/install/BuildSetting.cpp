/*
 * Binds the settings of the build to their authored names and picks, for values that exist once
 * per platform, the one that fits the running platform. Authored fills both variants whatever the
 * platform is; the choice is made anew in each getter through Choose. A setting for both platforms
 * thus needs two members, two lines in Authored and one getter that passes the Android variant
 * first.
 */
#include "install/BuildSetting.h"

#include "install/RuntimeEnvironment.h"

static const Registered<BuildSetting> registeredBuildSetting;

// The authored names equal the members' names, underscore included, and their endings _aos and
// _ios tell the platforms apart.
void BuildSetting::Authored(Fields& field) {
    field("_dev", _dev);
    field("_code", _code);
    field("_staticSheetName", _staticSheetName);
    field("_altAttribution", _altAttribution);
    field("_altAttribution_secret", _altAttribution_secret);
    field("_apple_store_id", _apple_store_id);
    field("_uriScheme", _uriScheme);
    field("_iosUriSchemeIdentifier", _iosUriSchemeIdentifier);
    field("_iosUniversalLinkHost", _iosUniversalLinkHost);
    field("_androidAppLinkHost", _androidAppLinkHost);
    field("_androidActivityName", _androidActivityName);
    field("_attributionDevKey", _attributionDevKey);
    field("_attributionAppId_aos", _attributionAppId_aos);
    field("_attributionAppId_ios", _attributionAppId_ios);
    field("_slack", _slack);
    field("_developerId", _developerId);
    field("_exDeveloperIds", _exDeveloperIds);
    // Here the Android ids come before those for iOS, while the lists of _bidfloor_ further down
    // have iOS first; the order in Authored has no bearing on Choose.
    field("_rewardedVideo_aos", _rewardedVideo_aos);
    field("_interstitial_aos", _interstitial_aos);
    field("_banner_aos", _banner_aos);
    field("_rewardedVideo_ios", _rewardedVideo_ios);
    field("_interstitial_ios", _interstitial_ios);
    field("_banner_ios", _banner_ios);
    field("_appOpenSdk_rewardedVideo_aos", _appOpenSdk_rewardedVideo_aos);
    field("_appOpenSdk_interstitial_aos", _appOpenSdk_interstitial_aos);
    field("_appOpenSdk_banner_aos", _appOpenSdk_banner_aos);
    field("_appOpenSdk_rewardedVideo_ios", _appOpenSdk_rewardedVideo_ios);
    field("_appOpenSdk_interstitial_ios", _appOpenSdk_interstitial_ios);
    field("_appOpenSdk_banner_ios", _appOpenSdk_banner_ios);
    // These four are lists of ids, unlike the single ids above.
    field("_bidfloor_interstitial_ios", _bidfloor_interstitial_ios);
    field("_bidfloor_reward_ios", _bidfloor_reward_ios);
    field("_bidfloor_interstitial_aos", _bidfloor_interstitial_aos);
    field("_bidfloor_reward_aos", _bidfloor_reward_aos);
    field("_mrec_aos", _mrec_aos);
    field("_mrec_ios", _mrec_ios);
    field("_audioAd_appkey_aos", _audioAd_appkey_aos);
    field("_audioAd_appkey_ios", _audioAd_appkey_ios);
    field("_audioAd_placement_aos", _audioAd_placement_aos);
    field("_audioAd_placement_ios", _audioAd_placement_ios);
    field("_appopen_ads_aos", _appopen_ads_aos);
    field("_appopen_ads_ios", _appopen_ads_ios);
    field("_mediation_appopen_ads_aos", _mediation_appopen_ads_aos);
    field("_mediation_appopen_ads_ios", _mediation_appopen_ads_ios);
    field("_partnerLogo", _partnerLogo);
    field("_isOnDebugLogAtReleaseMode", _isOnDebugLogAtReleaseMode);
    field("_isDeployAll", _isDeployAll);
    field("_bundleId", _bundleId);
    field("_optimizedFramePacing", _optimizedFramePacing);
    field("_offerwall_sdk_key_aos", _offerwall_sdk_key_aos);
    field("_offerwall_sdk_key_ios", _offerwall_sdk_key_ios);
    field("_cloudProjectNumber", _cloudProjectNumber);
}

// Everything that is not Android gets the second value, so a build for a desktop would read the
// iOS one. Both arguments must have the same type, and the result refers to one of them without a
// copy: pass members, not temporaries, or the reference would dangle once the getter returns.
template <class T> static const T& Choose(const T& android, const T& other) {
    return RuntimeEnvironment::IsAndroid ? android : other;
}

// The reference points into this BuildSetting and is good only as long as the object lives; the
// same holds for the getters below.
const std::string& BuildSetting::ATTRIBUTION_APP_ID() const {
    return Choose(_attributionAppId_aos, _attributionAppId_ios);
}
// With "a" in _interstitial_aos and "b" in _interstitial_ios, Android gets "a" and other platforms
// get "b". An empty id is returned as it is, with no fallback to the other platform.
const std::string& BuildSetting::INTERSTITIAL_AD_ID() const { return Choose(_interstitial_aos, _interstitial_ios); }
const std::string& BuildSetting::BANNER_AD_ID() const { return Choose(_banner_aos, _banner_ios); }
const std::string& BuildSetting::REWARDED_AD_ID() const { return Choose(_rewardedVideo_aos, _rewardedVideo_ios); }
const std::string& BuildSetting::APP_OPEN_SDK_INTERSTITIAL_AD_ID() const {
    return Choose(_appOpenSdk_interstitial_aos, _appOpenSdk_interstitial_ios);
}
const std::string& BuildSetting::APP_OPEN_SDK_BANNER_AD_ID() const {
    return Choose(_appOpenSdk_banner_aos, _appOpenSdk_banner_ios);
}
const std::string& BuildSetting::APP_OPEN_SDK_REWARDED_AD_ID() const {
    return Choose(_appOpenSdk_rewardedVideo_aos, _appOpenSdk_rewardedVideo_ios);
}
// Returns the whole list in its authored order; it can be empty, so check before taking the first
// id.
const std::vector<std::string>& BuildSetting::BIDFLOOR_INTERSTITIAL_AD_IDS() const {
    return Choose(_bidfloor_interstitial_aos, _bidfloor_interstitial_ios);
}
const std::vector<std::string>& BuildSetting::BIDFLOOR_REWARD_AD_IDS() const {
    return Choose(_bidfloor_reward_aos, _bidfloor_reward_ios);
}
const std::string& BuildSetting::MREC_AD_ID() const { return Choose(_mrec_aos, _mrec_ios); }
const std::string& BuildSetting::APPOPEN_AD_ID() const { return Choose(_appopen_ads_aos, _appopen_ads_ios); }
// Separate from APPOPEN_AD_ID, which reads another pair of members.
const std::string& BuildSetting::MEDIATION_APPOPEN_AD_ID() const {
    return Choose(_mediation_appopen_ads_aos, _mediation_appopen_ads_ios);
}
