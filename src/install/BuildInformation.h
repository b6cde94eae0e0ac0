/*
 * Holds one plain record for each outside service, made of text members only, and Root, which
 * gathers the records in lists. The only method of a record is Authored, which ties its members to
 * names in the document. A new kind of record therefore takes four steps: the struct, its
 * Authored, a list in Root and a line in Root::Authored.
 */
#pragma once
#include "engine/Fields.h"

// What each outside service is told when a build of the game is made: the document of the build tools. The game itself
// needs none of it; check-content makes sure that it is whole.

struct DATA_ALT_ATTRIBUTION_INFO {
    void Authored(Fields& field);
    // Strings start empty, so a value that was never filled in looks the same as an empty one.
    std::string AppId, UriSchemes, iOSUniversalLinksDomains, iOSUrlIdentifier;
};

struct DATA_APP_OPEN_SDK_INFO {
    void Authored(Fields& field);
    // UseAppOpen is text like the ids around it, not a bool.
    std::string AndroidAppId, AndroidAppOpen, AndroidBanner, AndroidInterstitial, AndroidRewarded, AppId, UseAppOpen,
        iOSAppId, iOSAppOpen, iOSBanner, iOSInterstitial, iOSRewarded;
};

struct DATA_PREBID_INFO {
    void Authored(Fields& field);
    std::string AndroidAppId, AndroidBanner, AndroidInterstitial, AndroidRewarded, AppId, iOSAppId, iOSBanner,
        iOSInterstitial, iOSRewarded;
};

struct DATA_ATTRIBUTION_INFO {
    void Authored(Fields& field);
    std::string AOSAppID, AOSAppLinkHost, AppId, DevKey, IOSAppID, IOSUniversalLinkHost, IOSUrlIdentifier, UriScheme;
};

struct DATA_APP_INFO {
    void Authored(Fields& field);
    // AppId is the one member that all record types share; IOSAppId is a separate value.
    std::string AppId, AppName, BundleId, Desc, GitName, IOSAppId, PackageName;
};

struct DATA_PRODUCT_ANALYTICS_INFO {
    void Authored(Fields& field);
    std::string AndroidGameId, AndroidGameSDKKey, AppId, iOSGameId, iOSGameSDKKey;
};

struct DATA_SOCIAL_INFO {
    void Authored(Fields& field);
    std::string AppId, SocialAppId, SocialAppName, SocialClientToken;
};

struct DATA_DESIGN_ANALYTICS_INFO {
    void Authored(Fields& field);
    std::string AOSGameKey, AOSSecretKey, AppId, IOSGameKey, IOSSecretKey;
};

struct DATA_JOB_INFO {
    void Authored(Fields& field);
    std::string AppId, Groups, JobName, Packages;
};

struct DATA_MEDIATION_INFO {
    void Authored(Fields& field);
    std::string AndroidAppOpen, AndroidBanner, AndroidInterstitial, AndroidRewarded, AppId, QualityServiceEnabled,
        SdkKey, UseAppOpen, iOSAppOpen, iOSBanner, iOSInterstitial, iOSRewarded;
};

// One more network for ads.
struct DATA_KVDSP_INFO {
    void Authored(Fields& field);
    std::string AndroidBanner, AndroidInterstitial, AndroidRewarded, AppId, SdkKey, iOSBanner, iOSInterstitial,
        iOSRewarded;
};

struct DATA_OFFERWALL_INFO {
    void Authored(Fields& field);
    std::string AOSSdkKey, AppId, IOSSdkKey;
};

// Each kind of record is a list, so the document can hold several entries of a kind, or none,
// which leaves the list empty.
struct Root {
    void Authored(Fields& field);
    // The leading :: is needed: the member takes the name of its own type, and without it the name
    // would change its meaning within the struct, which compilers may reject.
    std::vector<::DATA_ALT_ATTRIBUTION_INFO> DATA_ALT_ATTRIBUTION_INFO;
    std::vector<::DATA_APP_OPEN_SDK_INFO> DATA_APP_OPEN_SDK_INFO;
    std::vector<::DATA_PREBID_INFO> DATA_PREBID_INFO;
    std::vector<::DATA_ATTRIBUTION_INFO> DATA_ATTRIBUTION_INFO;
    std::vector<::DATA_APP_INFO> DATA_APP_INFO;
    std::vector<::DATA_PRODUCT_ANALYTICS_INFO> DATA_PRODUCT_ANALYTICS_INFO;
    std::vector<::DATA_SOCIAL_INFO> DATA_SOCIAL_INFO;
    std::vector<::DATA_DESIGN_ANALYTICS_INFO> DATA_DESIGN_ANALYTICS_INFO;
    std::vector<::DATA_JOB_INFO> DATA_JOB_INFO;
    std::vector<::DATA_MEDIATION_INFO> DATA_MEDIATION_INFO;
    std::vector<::DATA_KVDSP_INFO> DATA_KVDSP_INFO;
    std::vector<::DATA_OFFERWALL_INFO> DATA_OFFERWALL_INFO;
};
