#pragma once
#include "engine/Scene.h"
#include "install/BuildSetting.h"
#include "outside/IAttribution.h"
#include "outside/OutsideSettings.h"

// Asks the attribution service which campaign brought the player; the answer is kept with the installation.
class AttributionVersionHelper {
public:
    explicit AttributionVersionHelper(Scene& scene);

    // Does nothing without a key, unless outside.json says where the player comes from: a stand-in needs no key. If he
    // doesn't allow it, nobody is asked, and what was known of him goes.
    Task<bool> InitAttribution();

    bool IsChangedAttribution() const { return isChangedAttribution; }  // in this run
    Event<> onChangedAttribution;

private:
    void OnAppOpenAttribution(const OrderedMap<std::string, std::string>& data);

    Scene& scene;
    IAttribution& service;
    bool isChangedAttribution = false;
    Subscription opened;
};
