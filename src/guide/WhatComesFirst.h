#pragma once

class IPlayerActor;
class InGameConditionBeaconTracker;
class InGameOrder;
class SceneObject;
enum class PlaceType;
enum class UnlockBeacon;

enum class Errand { ToTheAim, ToDig, ToSell, ToCollect, ToRepair };

// Who is led to a shelf needs a sword first, and for that ore; who is led to a pad needs gold. So this is where the
// miner begins, as things are now, and what he does it for.
struct FirstStep {
    SceneObject* target = nullptr;  // none: rocks, which are all around him
    Errand errand = target ? Errand::ToTheAim : Errand::ToDig;
};

FirstStep FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, PlaceType aim);
FirstStep FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, const InGameConditionBeaconTracker& pads,
                             UnlockBeacon aim);

// Into a mine he is only led with free hands, and to the bin only if nobody else wants what he has: before that, to
// whoever takes it. The arrow may lead to one already.
FirstStep FindWhereToUnload(InGameOrder& order, const IPlayerActor& miner, FirstStep step, SceneObject* current);
