#pragma once
#include <string>
#include <vector>

class DesignData;
struct BuffDetailData;
struct ReceiveData;

enum class FieldRewardOfferRewardValueType { None, Multiplier, Amount, Unlimited };

// How much a reward is: "150%" or "1,250". Empty: there is no number to it.
struct FieldRewardOfferRewardValue {
    std::string text;
    FieldRewardOfferRewardValueType type = FieldRewardOfferRewardValueType::None;
};

// What offers say about the rewards that they give; `receiveID` is the one of `ReceiveData`, `amount` is what it gives.
class FieldRewardOfferTexts {
public:
    explicit FieldRewardOfferTexts(const DesignData& design) : design(design) {}

    FieldRewardOfferRewardValue GetRewardValue(int receiveID, int amount) const;  // over the gift in the world
    FieldRewardOfferRewardValue GetDescValue(int receiveID, int amount) const;    // in the description
    bool IsBuff(int receiveID) const;
    int GetBuffDuration(int receiveID) const;  // s; 0: it is no buff

private:
    std::vector<const BuffDetailData*> BuffDetailsOf(int receiveID) const;

    const DesignData& design;
};
