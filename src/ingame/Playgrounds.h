#pragma once
#include "data/PlaygroundType.h"
#include "engine/Ref.h"
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"
#include "ingame/OreTransfer.h"
#include "mine/TeleportCave.h"
#include "player/CameraFollow.h"

class CommandExecutor;
class InGameScreens;
class InGameSequenceManager;
class TerrainTextureRuleRuntimeApplicator;

// Takes the miner from the town to a mine and back: he walks into the cave while the picture fades, and out of the
// other one while it returns. From a mine, the ore on his back flies onto its stand meanwhile.
class Playgrounds {
public:
    Playgrounds(const InGameParts& parts, InGameScreens& screens, const TerrainTextureRuleRuntimeApplicator& terrain,
                const InGameSequenceManager& sequences, Ref<CameraFollow> camera)
        : parts(parts), screens(screens), terrain(terrain), sequences(sequences), camera(camera) {}
    ~Playgrounds() { CleanUp(); }

    PlaygroundType Current() const { return current; }
    bool IsChanging() const { return isChanging; }

    // Nothing while he is on his way already.
    void Change(PlaygroundType target, TeleportBeacon& source, CommandExecutor& commands);

    // Where a loaded game begins: in a mine, if he is there to learn mining.
    void Load();
    void CleanUp();

    // He stands still, and nobody can touch anything. Several may want that at a time: each calls Wake in the end, and
    // only the last one wakes him.
    void Sleep() const;
    void Wake() const;
    void BlockTouches() const;  // and he goes on with his work

    // What he will meet in a mine that has just been opened is made ready bit by bit, until he goes somewhere.
    void WarmUpNewMine();
    void ShowLight(PlaygroundType place) const;  // and the ground there

private:
    Task<> ChangeAsync(PlaygroundType target, CommandExecutor* commands);
    Task<> WalkIn(const TeleportCave& cave, bool hidesLoad, bool fades);
    Task<> WalkOut(const TeleportCave& cave, bool fades, bool transfersOre);
    Task<> ReturnFromBlockedExit();
    Task<> WalkOutAtStart(Vector3 exit);
    void BufferCarriedOres();

    bool StartInMine(PlaygroundType mine);
    void Apply(PlaygroundType target);
    void Present() const;
    void PlaceMinerAt(const TeleportCave& cave);
    void RecordChange(PlaygroundType from, PlaygroundType to);
    Task<> Fade(float alpha, float duration);

    InGameParts parts;
    InGameScreens& screens;
    const TerrainTextureRuleRuntimeApplicator& terrain;
    const InGameSequenceManager& sequences;
    Ref<CameraFollow> camera;
    PlaygroundType current = PlaygroundType::OnGround;
    bool isChanging = false;
    Running change;
    Running warmup;
    Ref<TeleportCave> source;
    Ref<TeleportCave> destination;
    std::optional<OreTransfer> carriedOres;  // on their way from his back to the stand
};
