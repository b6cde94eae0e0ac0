/*
 * Reads a developer's wishes for outside services from a file and checks them while reading. In
 * starts from the defaults, which stay if there is no folder or file, and Fields::Load fills in
 * what the file says through the Authored methods. These throw on a consent state or an address
 * that isn't allowed. StyleOf later tells how a service shall answer.
 */
#include "outside/OutsideSettings.h"

#include <algorithm>

#include "engine/Web.h"

void OutsideSettings::Authored(Fields& field) {
    field("consent", consent);
    field("analytics", analytics);
    field("ads", ads);
    field("remote", remote);
    field("attribution", attribution);
    field("silent", silent);
    field("failing", failing);
    field("addresses", addresses);
    field("keys", keys);
    // Unknown and Obtained are states that come about while the game runs, so neither can be a
    // starting point.
    if (consent != ConsentStatus::Required && consent != ConsentStatus::NotRequired)
        throw std::runtime_error("consent is either Required or NotRequired.");
}

void OutsideSettings::Keys::Authored(Fields& field) {
    field("attribution", attribution);
    field("mediation", mediation);
    field("teamChat", teamChat);
}

void OutsideSettings::Addresses::Authored(Fields& field) {
    field("support", support);
    const std::pair<const char*, std::string&> pages[] = {
        {"store", store},
        {"refund", refund},
        {"country", country},
        {"statics", statics},
        {"testPermission", testPermission},
        {"testMetrics", testMetrics},
        {"testLog", testLog},
        {"testers", testers},
        {"testerData", testerData},
        {"teamChat", teamChat},
        {"teamChatUpload", teamChatUpload},
        {"teamChatUploaded", teamChatUploaded},
    };
    // An empty address passes, as it only means that nobody needs it. The support address is left
    // out of the list because it is for mail and has no https.
    for (const auto& [name, address] : pages) {
        field(name, address);
        if (!address.empty() && !IsSafeAddress(address))
            throw std::runtime_error(std::string("addresses.") + name +
                                     " must begin with https:// or be on this machine.");
    }
}

OutsideSettings OutsideSettings::In(const std::filesystem::path& folder) {
    OutsideSettings settings;
    const std::filesystem::path file = folder / "outside.json";
    if (!folder.empty() && exists(file)) Fields::Load(settings, file);
    return settings;
}

AnswerStyle OutsideSettings::StyleOf(OutsideService service) const {
    // Silent is looked up first, so it wins if a service stands in both lists.
    if (std::ranges::count(silent, service)) return AnswerStyle::Silent;
    return std::ranges::count(failing, service) ? AnswerStyle::Failing : AnswerStyle::Prompt;
}

bool IsSafeAddress(std::string_view address) {
    // The letter is unsigned so that bytes above 127 pass; as negative numbers they would fail the
    // comparison with a space.
    const auto isPlain = [](unsigned char letter) { return letter > ' ' && letter != 127 && letter != '\\'; };
    if (!std::ranges::all_of(address, isPlain)) return false;
    if (address.starts_with("https://")) return address.size() > 8 && address[8] != '/';
    return address.starts_with("http://") && IsOnThisMachine(address);
}
