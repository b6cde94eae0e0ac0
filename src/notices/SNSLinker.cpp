/*
 * Reads from remote settings whether the pages are offered, where they are and what a visit earns;
 * KeyOf gives the base of the last two keys, so TikTok has SNS_A_T and SNS_A_T_RA.
 */
#include "notices/SNSLinker.h"

#include "engine/IDesktop.h"
#include "install/DataBase.h"
#include "outside/OutsideSettings.h"

static std::string KeyOf(ESNSType type) {
    return type == ESNSType::Instagram ? "SNS_A_I" : type == ESNSType::Youtube ? "SNS_A_Y" : "SNS_A_T";
}

bool SNSLinker::Enabled() const {
    const auto* row = scene.services.Get<DataBase>().Get<RemoteConfig>("SNS_A_ON");
    // A missing row counts as on.
    return !row || row->value == "1";
}

bool SNSLinker::TryOpenSNS(ESNSType type) const {
    const std::string url = scene.services.Get<DataBase>().RemoteConfigAsString(KeyOf(type));
    if (IsSafeAddress(url)) return scene.services.Get<IDesktop>().Open(url);
    scene.log.Warn("[Korvath.SNSLinker.TryOpenSNS] Not found " + ToText(type) + " url.");
    return false;
}

int SNSLinker::GetRewardAmount(ESNSType type) const {
    // A negative amount counts as 0.
    return std::max(scene.services.Get<DataBase>().RemoteConfigAsInt(KeyOf(type) + "_RA"), 0);
}
