#pragma once
#include "engine/Fields.h"

NAMED_ENUM(ConsentStatus, Unknown = 0, NotRequired = 1, Required = 2, Obtained = 3);

// How a stand-in behaves. Written in small letters: that is how developers name services in outside.json.
NAMED_ENUM(AdsForm, simulated = 0, instant = 1, none = 2);
NAMED_ENUM(OutsideService, consent = 0, remote = 1, ads = 2, appOpen = 3, product = 4, app = 5, attribution = 6,
           social = 7);
enum class AnswerStyle { Prompt, Silent, Failing };

// What a developer wants of the world outside, from `outside.json` in the folder of saves: see docs/services.md.
// Without this file no request leaves the machine.
struct OutsideSettings {
    // Throws if there is anything wrong in the file: a typing error would look like a service that does nothing.
    static OutsideSettings In(const std::filesystem::path& folder);

    void Authored(Fields& field);
    AnswerStyle StyleOf(OutsideService service) const;

    // Each is empty until somebody needs it.
    struct Addresses {
        void Authored(Fields& field);
        std::string support;  // a mail address
        std::string store, refund;
        std::string country, statics;
        std::string testPermission, testMetrics, testLog;
        std::string testers, testerData;
        std::string teamChat, teamChatUpload, teamChatUploaded;
    };
    struct Keys {  // never to be logged
        void Authored(Fields& field);
        std::string attribution, mediation, teamChat;
    };

    ConsentStatus consent = ConsentStatus::NotRequired;
    bool analytics = true;
    AdsForm ads = AdsForm::simulated;
    OrderedMap<std::string, std::string> remote;
    OrderedMap<std::string, std::string> attribution;
    std::vector<OutsideService> silent, failing;
    Addresses addresses;
    Keys keys;
};

// Https, or this machine.
bool IsSafeAddress(std::string_view address);
