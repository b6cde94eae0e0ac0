/*
 * Bundles references to the services and the world, so that each copy works on the same objects;
 * it owns none of them and must not outlive them.
 */
#pragma once

class AnalyticsService;
class BrannicManager;
class CameraFollow;
class DesignData;
class EffectService;
class HapticService;
class InGameOrder;
class ResourceService;
class SoundService;
class UIService;
class UserCacheService;
class Scene;

// What the in-game phase shares with its own parts.
struct InGameParts {
    InGameOrder& order;
    Scene& scene;
    ResourceService& resources;
    UIService& ui;
    UserCacheService& user;
    const DesignData& design;
    SoundService& sound;
    EffectService& effects;
    HapticService& haptics;
    AnalyticsService& reports;
    BrannicManager& world;
    CameraFollow& camera;
};
