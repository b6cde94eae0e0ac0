#pragma once
#include <string>

// What this build of the game is, and how it runs.
struct RuntimeEnvironment {
    static constexpr const char* productName = "Mine & Forge";
    static constexpr const char* platform = "aos";  // how services call the one whose ids the game uses

    static constexpr bool IsEditor = false;
    static constexpr bool IsRelease = false;
    static constexpr bool UseRewardAdsSdk = true;
    static constexpr bool IsQA = false;
    static constexpr bool IsDevelopment = true;
    static constexpr bool IsAndroid = true;
    static constexpr bool IsIOS = false;

    // Players only get versions like 1.4.0. What lies between, such as 1.4.2, is for developers.
    bool MayBePlayed() const;

    std::string version = ThisVersion();
    bool OnCheat = false;  // a developer plays

private:
    static std::string ThisVersion();
};
