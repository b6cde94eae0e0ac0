#pragma once
#include "engine/EnumNames.h"
#include "engine/Scene.h"

NAMED_ENUM(ECustomerServiceMessageType, General = 0, Refund = 1, Account = 2);

// Helps a player who needs people: it begins a mail to support, and says how to get money back.
class CustomerServiceManager {
public:
    explicit CustomerServiceManager(Scene& scene) : scene(scene) {}

    // Opens the mail in the player's own program. It tells support about his machine; `exParameters` are more lines for
    // a mail about his account.
    void SendEmail(ECustomerServiceMessageType type, const std::vector<std::string>& exParameters = {}) const;

    bool TryOpenAppleRefundHelpPopup() const;

private:
    std::string Say(const std::string& key) const;

    Scene& scene;
};
