#pragma once
#include "data/names/PlaygroundType.h"
#include "engine/Ref.h"
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"
#include "ingame/OreTransfer.h"
#include "mine/TeleportCave.h"

class CommandExecutor;
class InGameScreens;
class PlaceLight;
enum class MineType;
enum class PlaceType;

// Takes the miner from the town to a mine and back: he walks into the cave while the picture fades, and out of the
// other one while it returns. From a mine, the ore on his back flies onto its stand meanwhile.
class Playgrounds {
public:
    Playgrounds(const InGameParts& parts, InGameScreens& screens, PlaceLight& light)
        : parts(parts), screens(screens), light(light) {}
    ~Playgrounds() { CleanUp(); }

    PlaygroundType Current() const { return current; }
    bool IsChanging() const { return isChanging; }
    bool IsInOtherMine(PlaceType entrance) const;  // while he is in one; None leads into no mine

    // Nothing if he is there already, or on his way.
    void Change(PlaygroundType target, TeleportBeacon& source, CommandExecutor& commands);

    // Where a loaded game begins: in a mine, if he is there to learn mining.
    void Load();
    MineType HighestOpenMine() const;
    void CleanUp();

    // He stands still, and nobody can touch anything; or he goes on with his work meanwhile. Several may want that at a
    // time: each calls Wake in the end, and only the last one wakes him.
    void Sleep();
    void BlockTouchesUntilWake();
    void Wake();
    void BlockTouches() const;

    // What he will meet in a mine that has just been opened is made ready bit by bit, until he goes somewhere.
    void WarmUpNewMine();
    void ShowLight(PlaygroundType place) const;

private:
    Task<> ChangeAsync(PlaygroundType target, CommandExecutor* commands);
    Task<> GoTo(PlaygroundType target);
    Task<> ReturnFromBlockedExit();
    Task<> WalkOutAtStart(Vector3 exit);
    Task<> WalkTo(const SceneObject& place, float darkness);  // which the picture has reached when he is there

    void TakeOreOffHisBack();
    Task<> BringOre(float duration);

    bool StartInMine(MineType mine);
    void Apply(PlaygroundType target);
    void Present() const;
    void PlaceMinerAt(const TeleportCave& cave);
    void RecordChange(PlaygroundType from, PlaygroundType to);

    InGameParts parts;
    InGameScreens& screens;
    PlaceLight& light;
    PlaygroundType current = PlaygroundType::OnGround;
    bool isChanging = false;
    int sleeps = 0;  // that nobody has ended yet
    Running change;
    Running warmup;
    Ref<TeleportCave> source;
    Ref<TeleportCave> destination;
    std::optional<OreTransfer> carriedOres;  // on their way from his back to the stand
};
