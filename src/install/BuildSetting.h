/*
 * Holds the authored settings of a build as public members and offers getters for those that
 * differ by platform. Callers that need such a value should use the getter, since the member with
 * _aos or _ios is the same on every platform. Members with plain types have defaults here, which
 * stand until Authored replaces them.
 */
#pragma once
#include "engine/Fields.h"

// How this build of the game is set up: ids of ads, keys, the partner's logo. Authored in BuildSetting.json; the keys
// stay empty there and come from outside.json.
struct BuildSetting {
    void Authored(Fields& field);

    bool _dev = false;
    std::string _code, _staticSheetName, _altAttribution, _altAttribution_secret, _apple_store_id, _uriScheme,
        _iosUriSchemeIdentifier, _iosUniversalLinkHost, _androidAppLinkHost, _androidActivityName, _attributionDevKey,
        _attributionAppId_aos, _attributionAppId_ios, _slack, _developerId;
    // A list, whereas _developerId is a single text.
    std::vector<std::string> _exDeveloperIds;
    std::string _rewardedVideo_aos, _interstitial_aos, _banner_aos, _rewardedVideo_ios, _interstitial_ios, _banner_ios,
        _appOpenSdk_rewardedVideo_aos, _appOpenSdk_interstitial_aos, _appOpenSdk_banner_aos,
        _appOpenSdk_rewardedVideo_ios, _appOpenSdk_interstitial_ios, _appOpenSdk_banner_ios;
    // Several ids per kind and platform, so their getters return vectors.
    std::vector<std::string> _bidfloor_interstitial_ios, _bidfloor_reward_ios, _bidfloor_interstitial_aos,
        _bidfloor_reward_aos;
    std::string _mrec_aos, _mrec_ios, _audioAd_appkey_aos, _audioAd_appkey_ios, _audioAd_placement_aos,
        _audioAd_placement_ios, _appopen_ads_aos, _appopen_ads_ios, _mediation_appopen_ads_aos,
        _mediation_appopen_ads_ios, _partnerLogo;
    bool _isOnDebugLogAtReleaseMode = false, _isDeployAll = false;
    std::string _bundleId;
    // The only switch that starts as true: leaving it unset keeps it on.
    bool _optimizedFramePacing = true;
    std::string _offerwall_sdk_key_aos, _offerwall_sdk_key_ios;
    // 64 bits wide, as such a number can exceed the range of an int; 0 means that none was set.
    std::int64_t _cloudProjectNumber = 0;

    // What depends on the platform.
    const std::string& ATTRIBUTION_APP_ID() const;
    // Returns a reference to a member, so copy the text if it has to outlive this object.
    const std::string& INTERSTITIAL_AD_ID() const;
    const std::string& BANNER_AD_ID() const;
    const std::string& REWARDED_AD_ID() const;
    const std::string& APP_OPEN_SDK_INTERSTITIAL_AD_ID() const;
    const std::string& APP_OPEN_SDK_BANNER_AD_ID() const;
    const std::string& APP_OPEN_SDK_REWARDED_AD_ID() const;
    const std::vector<std::string>& BIDFLOOR_INTERSTITIAL_AD_IDS() const;
    const std::vector<std::string>& BIDFLOOR_REWARD_AD_IDS() const;
    const std::string& MREC_AD_ID() const;  // the medium rectangle
    const std::string& APPOPEN_AD_ID() const;
    const std::string& MEDIATION_APPOPEN_AD_ID() const;

    // The code of the game stands in when no sheet is named: with _code "x" and an empty
    // _staticSheetName the result is "x".
    const std::string& STATIC_SHEET_NAME() const { return _staticSheetName.empty() ? _code : _staticSheetName; }
    const std::string& SLACK() const { return _slack; }
};
