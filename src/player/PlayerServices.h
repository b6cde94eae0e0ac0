#pragma once

class DesignData;
class HapticService;
class InGameOrder;
class Physics;
class Random;
class ResourceService;
class SoundService;
class UserCacheService;

// What all parts of the miner's mind need of the game around him.
struct PlayerServices {
    InGameOrder& order;
    const DesignData& design;
    ResourceService& resources;
    UserCacheService& user;
    SoundService& sounds;
    HapticService& haptics;
    Physics& physics;
    Random& random;
};
