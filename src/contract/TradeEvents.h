#pragma once
#include "contract/InGameEvent.h"
#include "contract/SpecialCustomerLifecycleStateForProduct.h"
#include "data/names/FieldRewardOfferTriggerType.h"

NAMED_ENUM(GlobalEventType, TakeCoin = 0, CustomerPickUp = 1, Checkout = 2, CheckoutComplete = 3);

struct GlobalEvent final : InGameEventOf<GlobalEvent> {
    explicit GlobalEvent(GlobalEventType type = {}, int amount = 0) : type(type), amount(amount) {}
    void Authored(Fields& field) override {
        field("_type", type);
        field("_amount", amount);
    }
    bool Matches(const GlobalEvent& sent) const { return type == sent.type; }
    bool IsPossible(const InGameConditionContext& player) const override;

    GlobalEventType type;
    int amount;
};

struct SpecialCustomerEvent final : InGameEventOf<SpecialCustomerEvent> {
    explicit SpecialCustomerEvent(SpecialCustomerLifecycleStateForProduct state = {}) : state(state) {}
    void Authored(Fields& field) override { field("_state", state); }
    bool Matches(const SpecialCustomerEvent& sent) const { return state == sent.state; }
    bool IsPossible(const InGameConditionContext& player) const override;

    SpecialCustomerLifecycleStateForProduct state;
};

NAMED_ENUM(DealResultType, FullyCompleted = 0, PartiallyCompleted = 1);

struct SpecialCustomerDealEvent final : KindOfEvent<SpecialCustomerDealEvent, DealResultType> {
    using KindOfEvent::KindOfEvent;
    bool IsPossible(const InGameConditionContext& player) const override;
};

// Something that can make an offer appear in the field.
struct FieldRewardOfferTriggerEvent final : InGameEventOf<FieldRewardOfferTriggerEvent> {
    explicit FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType type = {}, int count = 1)
        : type(type), count(count) {}
    void Authored(Fields& field) override {
        field("_type", type);
        field("count", count);
    }
    bool Matches(const FieldRewardOfferTriggerEvent& sent) const { return type == sent.type; }

    FieldRewardOfferTriggerType type;
    int count;
};
