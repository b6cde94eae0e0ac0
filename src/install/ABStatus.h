#pragma once
#include <string>

// The tests that this installation takes part in, as remote values say. Reports carry them.
struct ABStatus {
    bool IsOnABTest() const { return !ABTestConfig.empty(); }
    void SetABStatus(const std::string& abTestKey, const std::string& abTestValue) {
        ABTestConfig = abTestKey + "_" + abTestValue;
    }

    std::string ABTestConfig;  // "price_test_B"
    std::string testGroup;     // "friends"
};
