#include "notices/SNSLinker.h"

#include "engine/IDesktop.h"
#include "install/DataBase.h"
#include "install/RemoteKeys.h"
#include "outside/OutsideSettings.h"

static std::string KeyOf(ESNSType type) {
    return type == ESNSType::Instagram ? "SNS_A_I"_remote
           : type == ESNSType::Youtube ? "SNS_A_Y"_remote
                                       : "SNS_A_T"_remote;
}

bool SNSLinker::Enabled() const {
    const auto* row = scene.services.Get<DataBase>().Get<RemoteConfig>("SNS_A_ON"_remote);
    return !row || row->value == "1";
}

bool SNSLinker::TryOpenSNS(ESNSType type) const {
    const std::string url = scene.services.Get<DataBase>().RemoteConfigAsString(KeyOf(type));
    if (IsSafeAddress(url)) return scene.services.Get<IDesktop>().Open(url);
    scene.log.Warn("[Korvath.SNSLinker.TryOpenSNS] Not found " + ToText(type) + " url.");
    return false;
}

int SNSLinker::GetRewardAmount(ESNSType type) const {
    return std::max(scene.services.Get<DataBase>().RemoteConfigAsInt(KeyOf(type) + "_RA"), 0);
}
