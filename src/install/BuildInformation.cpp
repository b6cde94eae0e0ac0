/*
 * Binds the members of each record to the names that they carry in the document of the build
 * tools, with one Authored for each record type. Root sits on top and names one list per record
 * type, whose elements have an Authored of their own. Each name is a literal beside its member, so
 * renaming a member leaves the document as it is, while changing a literal cuts the member off
 * from its value. No field is marked Required here, unlike the tokens in AltAttributionEvents.cpp.
 */
#include "install/BuildInformation.h"

// Names follow the order of their character codes, capitals before small letters, which puts those
// with iOS last. The other records keep this order too; Root does not.
void DATA_ALT_ATTRIBUTION_INFO::Authored(Fields& field) {
    field("AppId", AppId);
    field("UriSchemes", UriSchemes);
    field("iOSUniversalLinksDomains", iOSUniversalLinksDomains);
    field("iOSUrlIdentifier", iOSUrlIdentifier);
}

void DATA_APP_OPEN_SDK_INFO::Authored(Fields& field) {
    field("AndroidAppId", AndroidAppId);
    field("AndroidAppOpen", AndroidAppOpen);
    field("AndroidBanner", AndroidBanner);
    field("AndroidInterstitial", AndroidInterstitial);
    field("AndroidRewarded", AndroidRewarded);
    field("AppId", AppId);
    // Bound as text and not as a bool, so whoever reads it has to compare words: even "false" is a
    // text that is not empty.
    field("UseAppOpen", UseAppOpen);
    field("iOSAppId", iOSAppId);
    field("iOSAppOpen", iOSAppOpen);
    field("iOSBanner", iOSBanner);
    field("iOSInterstitial", iOSInterstitial);
    field("iOSRewarded", iOSRewarded);
}

void DATA_PREBID_INFO::Authored(Fields& field) {
    field("AndroidAppId", AndroidAppId);
    field("AndroidBanner", AndroidBanner);
    field("AndroidInterstitial", AndroidInterstitial);
    field("AndroidRewarded", AndroidRewarded);
    field("AppId", AppId);
    field("iOSAppId", iOSAppId);
    field("iOSBanner", iOSBanner);
    field("iOSInterstitial", iOSInterstitial);
    field("iOSRewarded", iOSRewarded);
}

void DATA_ATTRIBUTION_INFO::Authored(Fields& field) {
    // Spelling differs from record to record. Here the platforms are AOS and IOS and the ids end
    // in ID, while AppId keeps its small d, so a line copied from a record with Android and iOS
    // would not fit.
    field("AOSAppID", AOSAppID);
    field("AOSAppLinkHost", AOSAppLinkHost);
    field("AppId", AppId);
    field("DevKey", DevKey);
    field("IOSAppID", IOSAppID);
    field("IOSUniversalLinkHost", IOSUniversalLinkHost);
    field("IOSUrlIdentifier", IOSUrlIdentifier);
    field("UriScheme", UriScheme);
}

void DATA_APP_INFO::Authored(Fields& field) {
    field("AppId", AppId);
    field("AppName", AppName);
    field("BundleId", BundleId);
    field("Desc", Desc);
    field("GitName", GitName);
    field("IOSAppId", IOSAppId);
    field("PackageName", PackageName);
}

void DATA_PRODUCT_ANALYTICS_INFO::Authored(Fields& field) {
    field("AndroidGameId", AndroidGameId);
    // SDK is in capitals in this record, but the keys of the ad networks below are called SdkKey.
    field("AndroidGameSDKKey", AndroidGameSDKKey);
    field("AppId", AppId);
    field("iOSGameId", iOSGameId);
    field("iOSGameSDKKey", iOSGameSDKKey);
}

void DATA_SOCIAL_INFO::Authored(Fields& field) {
    field("AppId", AppId);
    field("SocialAppId", SocialAppId);
    field("SocialAppName", SocialAppName);
    field("SocialClientToken", SocialClientToken);
}

void DATA_DESIGN_ANALYTICS_INFO::Authored(Fields& field) {
    field("AOSGameKey", AOSGameKey);
    field("AOSSecretKey", AOSSecretKey);
    field("AppId", AppId);
    field("IOSGameKey", IOSGameKey);
    field("IOSSecretKey", IOSSecretKey);
}

void DATA_JOB_INFO::Authored(Fields& field) {
    field("AppId", AppId);
    field("Groups", Groups);
    field("JobName", JobName);
    field("Packages", Packages);
}

void DATA_MEDIATION_INFO::Authored(Fields& field) {
    field("AndroidAppOpen", AndroidAppOpen);
    field("AndroidBanner", AndroidBanner);
    field("AndroidInterstitial", AndroidInterstitial);
    field("AndroidRewarded", AndroidRewarded);
    field("AppId", AppId);
    // This switch is text as well, like UseAppOpen.
    field("QualityServiceEnabled", QualityServiceEnabled);
    field("SdkKey", SdkKey);
    field("UseAppOpen", UseAppOpen);
    field("iOSAppOpen", iOSAppOpen);
    field("iOSBanner", iOSBanner);
    field("iOSInterstitial", iOSInterstitial);
    field("iOSRewarded", iOSRewarded);
}

// Has the same three kinds of ads as DATA_MEDIATION_INFO, but none for the opening of the app.
void DATA_KVDSP_INFO::Authored(Fields& field) {
    field("AndroidBanner", AndroidBanner);
    field("AndroidInterstitial", AndroidInterstitial);
    field("AndroidRewarded", AndroidRewarded);
    field("AppId", AppId);
    field("SdkKey", SdkKey);
    field("iOSBanner", iOSBanner);
    field("iOSInterstitial", iOSInterstitial);
    field("iOSRewarded", iOSRewarded);
}

void DATA_OFFERWALL_INFO::Authored(Fields& field) {
    field("AOSSdkKey", AOSSdkKey);
    field("AppId", AppId);
    field("IOSSdkKey", IOSSdkKey);
}

void Root::Authored(Fields& field) {
    // Inside Root this name means the vector, which hides the record type of the same name, so the
    // whole list is handed over.
    field("DATA_ALT_ATTRIBUTION_INFO", DATA_ALT_ATTRIBUTION_INFO);
    field("DATA_APP_OPEN_SDK_INFO", DATA_APP_OPEN_SDK_INFO);
    field("DATA_PREBID_INFO", DATA_PREBID_INFO);
    field("DATA_ATTRIBUTION_INFO", DATA_ATTRIBUTION_INFO);
    field("DATA_APP_INFO", DATA_APP_INFO);
    field("DATA_PRODUCT_ANALYTICS_INFO", DATA_PRODUCT_ANALYTICS_INFO);
    field("DATA_SOCIAL_INFO", DATA_SOCIAL_INFO);
    field("DATA_DESIGN_ANALYTICS_INFO", DATA_DESIGN_ANALYTICS_INFO);
    field("DATA_JOB_INFO", DATA_JOB_INFO);
    field("DATA_MEDIATION_INFO", DATA_MEDIATION_INFO);
    field("DATA_KVDSP_INFO", DATA_KVDSP_INFO);
    field("DATA_OFFERWALL_INFO", DATA_OFFERWALL_INFO);
}
