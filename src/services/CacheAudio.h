#pragma once
#include "engine/AudioSource.h"
#include "engine/Log.h"
#include "engine/OrderedMap.h"
#include "engine/Ref.h"

class SoundService;
struct SoundStage;

// The clips that AudioManager keeps ready. When there are many, it lets go of those that were played least.
class CacheAudio {
public:
    struct ClipInfo {
        void Chain(AudioSource& source);  // it has begun to play this
        bool HasValidChain();             // somebody still does

        std::string path;
        float length = 0;  // s
        int priority = 0;  // how often it was played
        std::vector<Ref<AudioSource>> chain;
    };

    // Clips are trimmed to the second number when there would be as many as the first one says.
    CacheAudio(const SoundService& sounds, SoundStage& stage, const Log& log, int autoClearCondition,
               int autoClearTargetCount);

    ClipInfo* GetClipInfo(const std::string& path);  // nullptr if there is no such clip
    void ClearAudio_All();
    void ClearAudio_BasedOnPriority(int targetRemainingCount);  // what plays stays in any case
    int Count() const { return static_cast<int>(clips.Size()); }

private:
    const SoundService& sounds;
    SoundStage& stage;
    const Log& log;
    const int autoClearCondition, autoClearTargetCount;
    OrderedMap<std::string, ClipInfo> clips;
};
