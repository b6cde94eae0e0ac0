#pragma once

enum class OreType;
class GoldBeacon;
class SceneObject;
class TeleportBeacon;
class UnlockBeaconBase;

// Whoever can pay with the ore on his back.
class IOrePaymentInteractor {
public:
    // False: he has none of it, and nothing has changed.
    virtual bool TryConsumeCarriedOre(OreType oreType) = 0;

protected:
    ~IOrePaymentInteractor() = default;
};

// Whoever can step on the pads that lie about: pay there, collect gold, or be taken to another place.
class IBeaconInteractor : public IOrePaymentInteractor {
public:
    virtual SceneObject& Transform() const = 0;  // where coins fly from and to

    virtual void Interaction(UnlockBeaconBase& unlockBeacon) = 0;     // in every physics step in which he stands on it
    virtual void EndInteraction(UnlockBeaconBase& unlockBeacon) = 0;  // he has left it, or it is paid
    virtual void Interaction(GoldBeacon& goldBeacon) = 0;             // once, when he steps on it
    virtual void Interaction(TeleportBeacon& teleportBeacon) = 0;     // once, when he steps on it

protected:
    ~IBeaconInteractor() = default;
};
