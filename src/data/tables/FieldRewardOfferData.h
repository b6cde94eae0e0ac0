#pragma once
#include <string>

#include "data/names/ConditionType.h"
#include "data/names/FieldRewardOfferTriggerType.h"
#include "engine/FieldNeeds.h"

// An offer that appears somewhere in the world: a reward for watching a video, or for nothing.
struct FieldRewardOfferData {
    int ID = 0;
    int ReceiveID = 0;                                      // the `ReceiveData` that it gives
    int PriorityConsume = 0;                                // the `ConsumeData` that claims it, if it can be paid
    int NormalConsume = 0;                                  // and the one for when not
    bool LifetimeOnce = false;                              // appears only once in a game
    ::ConditionType ConditionType = ::ConditionType::None;  // must hold for it to appear
    int ConditionValue = 0;
    FieldRewardOfferTriggerType EventType = FieldRewardOfferTriggerType::None;  // must have happened so often
    int EventCount = 0;
    float DisplayTime = 0;      // s that it stays
    float DisplayCoolTime = 0;  // s without it after nobody wanted it
    float RewardCoolTime = 0;   // s without it after it was claimed
    std::string NameKey;        // keys of texts
    std::string DescKey;
    std::string IconKey;   // see `ResourceKey::GetFieldRewardOfferIcon`
    std::string ModelKey;  // "FieldRewardOffer/Models/{0}.prefab"

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("ReceiveID", ReceiveID, Noun{"ReceiveData"});
        column("PriorityConsume", PriorityConsume, Noun{"ConsumeData"});
        column("NormalConsume", NormalConsume, Noun{"ConsumeData"});
        column("LifetimeOnce", LifetimeOnce);
        column("ConditionType", ConditionType);
        column("ConditionValue", ConditionValue);
        column("EventType", EventType);
        column("EventCount", EventCount);
        column("DisplayTime", DisplayTime, MoreThan(0));
        column("DisplayCoolTime", DisplayCoolTime, From(0));
        column("RewardCoolTime", RewardCoolTime, From(0));
        column("NameKey", NameKey, Required, AText);
        column("DescKey", DescKey, Required, AText.With(1));
        column("IconKey", IconKey, Required, AnAsset.In("FieldRewardOfferIcon/", ".png"));
        column("ModelKey", ModelKey, AnAsset.In("FieldRewardOffer/Models/", ".prefab"));
    }
};
