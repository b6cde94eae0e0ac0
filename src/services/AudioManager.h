#pragma once
#include <optional>

#include "engine/Preferences.h"
#include "services/CacheAudio.h"

// A play that AudioManager has started, or none.
class AudioPlayInfo {
public:
    AudioPlayInfo() = default;
    explicit AudioPlayInfo(AudioSource& source);

    AudioSource* Source() const { return source.Get(); }
    bool IsPlaying() const;  // false, too, once the source plays something else
    float Volume() const { return IsPlaying() ? source->volume : 0; }
    void SetVolume(float volume) const;
    void Stop() const;

private:
    Ref<AudioSource> source;
    std::string clip;
    double finishAt = 0;  // s, of game time
};

// Where a sound comes from.
struct PlayOption3D {
    Vector3 WorldPosition;
    float SpatialBlend = 0;  // 0: from everywhere
    float DopplerLevel = 1;  // 0 to 5
    int Spread = 0;          // degrees, 0 to 360
    RolloffMode Rolloff = RolloffMode::Logarithmic;
    float MinDistance = 1;  // m
    float MaxDistance = 500;
};

// Plays any clip of the game outside of its own rules: one piece of music, and many sounds that can be stopped together
// by a key. The game itself plays all of its sounds with SoundService. Everything here is made when it is first used.
class AudioManager final : public Component {
public:
    static constexpr int defaultKey = 0;

    void OnCreate() override;

    // Only counts before anything else was called.
    void Init(int sfxPoolingCount = 64, int autoClearCondition = 64, int autoClearTargetCount = 32);

    // Kept for the next start.
    bool IsMuteBGM() const { return IsMuted("IsMuteBGM"); }
    bool IsMuteSFX() const { return IsMuted("IsMuteSFX"); }
    void SetMuteBGM(bool isMuted);
    void SetMuteSFX(bool isMuted);

    // `delay` is in s of game time. What can't be played leaves a line in the log.
    AudioPlayInfo PlayBGM(const std::string& path, float volume = 1, float pitch = 1, bool loop = true,
                          float delay = 0);
    AudioPlayInfo PlayBGMList(std::vector<std::string> paths, float volume = 1, float pitch = 1, bool loop = true);
    void StopBGMList();
    bool IsPlayingBGM() const { return bgm && bgm->IsPlaying(); }
    AudioPlayInfo PlaySFX(const std::string& path, const PlayOption3D& option3D = {}, int key = defaultKey,
                          float volume = 1, float pitch = 1, bool loop = false, float delay = 0);

    void StopAudio_All();
    void StopAudio_TargetKey(int key);
    bool Cache(const std::string& path) { return Clips().GetClipInfo(path); }  // so that it begins at once
    void ClearAudio_All();
    void ClearAudio_BasedOnPriority(int count) { Clips().ClearAudio_BasedOnPriority(count); }

    // The ears of the game are the miner's until somebody moves them.
    void SetListener_Position(Vector3 place);
    void SetListener_AutoPositioning(SceneObject& target);  // they stay with it

    void SetSfxMixer(std::shared_ptr<const AudioMixerGroup> group);
    void SetMixWithOthers(bool mixWithOthers) const;  // or ask other programs to be silent

private:
    bool IsMuted(const char* key) const { return Service<Preferences>().GetInt(key, 0) == 1; }
    AudioSource& AddSource(const std::string& name, SceneObject& parent) const;
    CacheAudio& Clips();
    AudioSource* GetSource();
    static void Start(AudioSource& source, const CacheAudio::ClipInfo& clip, float volume, float pitch, bool loop,
                      float delay);
    AudioPlayInfo File(int key, AudioSource& source);
    Task<> PlayInTurn(std::vector<std::string> paths, float volume, float pitch, bool loop);

    int poolSize = 64, clearCondition = 64, clearTarget = 32;
    AudioSource* bgm = nullptr;  // its sources are its children, so they last as long as it does
    std::vector<AudioSource*> sfxPool;
    std::size_t next = 0;  // in the pool
    SceneObject* listener = nullptr;
    std::optional<CacheAudio> cache;
    OrderedMap<int, std::vector<AudioPlayInfo>> playList;  // by key
    Running music;                                         // the pieces in turn
};
