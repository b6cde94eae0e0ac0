#pragma once

class IPlayerActor;
class InGameConditionBeaconTracker;
class InGameOrder;
class SceneObject;
enum class PlaceType;
enum class UnlockBeacon;

// Who is led to a shelf needs a sword first, and for that ore; who is led to a pad needs gold. So this is where the
// miner begins, as things are now. Nothing: he has to dig, and rocks are all around him.
SceneObject* FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, PlaceType aim);
SceneObject* FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, const InGameConditionBeaconTracker& pads,
                                UnlockBeacon aim);

// Into a mine he is only led with free hands: before that, to whoever takes what he has. The bin is his own affair.
SceneObject* FindWhereToUnload(InGameOrder& order, const IPlayerActor& miner, SceneObject* aim);
