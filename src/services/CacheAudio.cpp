/*
 * Keeps clips ready in the SoundStage and remembers how often each was played and by which
 * sources. GetClipInfo adds a clip at its first request and trims the cache beforehand if it is
 * nearly full. Both ways of clearing take paths out of stage.ready along with the clips.
 */
#include "services/CacheAudio.h"

#include "engine/SoundStage.h"
#include "services/SoundService.h"

void CacheAudio::ClipInfo::Chain(AudioSource& source) {
    HasValidChain();
    chain.push_back(source);
    ++priority;
}

bool CacheAudio::ClipInfo::HasValidChain() {
    std::erase_if(chain, [this](const Ref<AudioSource>& source) {
        return !source || !source->IsPlaying() || source->clip != path;
    });
    return !chain.empty();
}

CacheAudio::CacheAudio(const SoundService& sounds, SoundStage& stage, const Log& log, int autoClearCondition,
                       int autoClearTargetCount)
    : sounds(sounds),
      stage(stage),
      log(log),
      autoClearCondition(std::max(autoClearCondition, 16)),
      autoClearTargetCount(std::max(autoClearTargetCount, 8)) {}

CacheAudio::ClipInfo* CacheAudio::GetClipInfo(const std::string& path) {
    if (ClipInfo* known = clips.Find(path)) return known;
    const std::optional<float> length = sounds.SecondsOf(path);
    if (!length) {
        log.Warn("[CacheAudio - GetClipInfo] Clip(" + path + ") is null !");
        return nullptr;
    }
    // With 64 and 32, a new clip that finds 63 here first trims them to 31, and is then the 32nd.
    // More remain if too many are still playing.
    if (Count() >= autoClearCondition - 1) ClearAudio_BasedOnPriority(autoClearTargetCount - 1);
    stage.ready.insert(path);
    ClipInfo& info = clips[path];
    info.path = path;
    info.length = *length;
    return &info;
}

void CacheAudio::ClearAudio_All() {
    for (const auto& [path, info] : clips) stage.ready.erase(path);
    clips = {};
}

void CacheAudio::ClearAudio_BasedOnPriority(int targetRemainingCount) {
    std::vector<ClipInfo*> idle;
    for (auto& [path, info] : clips)
        if (!info.HasValidChain()) idle.push_back(&info);
    // The least played go first.
    std::ranges::sort(idle, {}, &ClipInfo::priority);
    for (const ClipInfo* info : idle) {
        if (Count() <= targetRemainingCount) return;
        // The path is copied because info, which holds it, goes away with Remove.
        const std::string path = info->path;
        stage.ready.erase(path);
        clips.Remove(path);
    }
}
