/*
 * Describes the requests that steer customers: switching their system on and off, limiting their
 * number, choosing where they appear, forcing one to come, and changing what the special customer
 * shows. Some are bare signals whose type says everything; the others carry a few values that
 * Authored reads and checks. None overrides ApplyTo or Next, so they leave nothing in a save and
 * lead to no further command.
 */
#pragma once
#include "contract/GameNouns.h"
#include "contract/InGameCommand.h"
#include "data/names/OreType.h"
#include "data/names/ProductType.h"

struct ActivateCustomerSystemCommand final : InGameCommand {};

struct DeactivateCustomerSystemCommand final : InGameCommand {};

struct RestoreCustomerCapacityCommand final : InGameCommand {};

struct LimitCustomerCapacityCommand final : InGameCommand {};

// One command for both directions: true turns the fast point on, and false, the default, turns it
// off again.
struct SetCustomerFastSpawnPointCommand final : InGameCommand {
    explicit SetCustomerFastSpawnPointCommand(bool useFastPoint = false) : useFastPoint(useFastPoint) {}
    void Authored(Fields& field) override { field("_useFastPoint", useFastPoint); }

    bool useFastPoint;
};

struct ForceSpawnCustomerCommand final : InGameCommand {
    explicit ForceSpawnCustomerCommand(ProductType productType = ProductType::Sword, OreType oreType = OreType::None,
                                       int quantity = 1)
        : productType(productType), oreType(oreType), quantity(quantity) {}
    void Authored(Fields& field) override {
        field("_productType", productType);
        // Only the product has to be a real choice. oreType may stay None, which is its default,
        // so it gets no such check.
        NeedChoice(field, productType);
        field("_oreType", oreType);
        field("_quantity", quantity, From(1));
    }

    ProductType productType;
    OreType oreType;
    int quantity;
};

// These field names have no leading underscore, unlike those of the other commands here. Content
// must spell them this way, so renaming them would break what is already written.
struct ForceSpawnSpecialCustomerCommand final : InGameCommand {
    explicit ForceSpawnSpecialCustomerCommand(ProductType productType = ProductType::Sword, int requiredQuantity = 0)
        : productType(productType), requiredQuantity(requiredQuantity) {}
    void Authored(Fields& field) override {
        field("productType", productType);
        NeedChoice(field, productType);
        // 0 is allowed here and is the default, whereas ForceSpawnCustomerCommand wants at least
        // 1.
        field("requiredQuantity", requiredQuantity, From(0));
    }

    ProductType productType;
    int requiredQuantity;
};

struct ChangeSpecialCustomerToSpeechBubbleCommand final : InGameCommand {
    explicit ChangeSpecialCustomerToSpeechBubbleCommand(std::string messageKey = {}, bool useTyping = true)
        : messageKey(std::move(messageKey)), useTyping(useTyping) {}
    void Authored(Fields& field) override {
        field("_messageKey", messageKey, AText);
        field("_useTyping", useTyping);
    }

    std::string messageKey;  // a text
    bool useTyping;
};

struct ChangeSpecialCustomerToOrderWaitCommand final : InGameCommand {};
