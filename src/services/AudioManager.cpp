/*
 * Plays music through one source and sounds through a pool of sources, all children of this
 * object. Public calls reach Init first where they need the sources or the cache, and Init
 * activates the object so that OnCreate builds them. A play looks up its clip in CacheAudio,
 * starts a source with it, and is filed under a key in playList, by which it can be stopped later.
 */
#include "services/AudioManager.h"

#include <limits>

#include "engine/Format.h"
#include "engine/Scene.h"
#include "engine/SoundStage.h"
#include "services/SoundService.h"

// It reads the clip, length, pitch and loop from the source, so Start must have set them before. A
// clip of 6 s at pitch 2, begun at 10 s of game time, finishes at 13 s. One that loops has no end.
AudioPlayInfo::AudioPlayInfo(AudioSource& source)
    : source(source),
      clip(source.clip),
      finishAt(source.loop ? std::numeric_limits<double>::max()
                           : source.Time().now + source.length / source.pitch - source.time) {}

bool AudioPlayInfo::IsPlaying() const {
    // Sources are used again, so a play counts only while its source still has the same clip.
    // Otherwise an old play could stop or change the volume of a newer sound.
    return source && source->clip == clip && source->IsPlaying() && source->Time().now <= finishAt;
}

void AudioPlayInfo::SetVolume(float volume) const {
    if (IsPlaying()) source->volume = volume;
}

void AudioPlayInfo::Stop() const {
    if (!IsPlaying()) return;
    source->Stop();
    source->clip.clear();
}

void AudioManager::Init(int sfxPoolingCount, int autoClearCondition, int autoClearTargetCount) {
    if (cache) return;
    poolSize = sfxPoolingCount;
    clearCondition = autoClearCondition;
    clearTarget = autoClearTargetCount;
    // OnCreate has to have run when this returns, as callers use bgm and the cache straight away.
    Object().SetActive(true);
}

void AudioManager::OnCreate() {
    listener = &Object().AddChild("Listener");
    bgm = &AddSource("BGM", Object());
    bgm->priority = 200;
    bgm->isMuted = IsMuteBGM();
    SceneObject& pool = Object().AddChild("SFXPool");
    for (int i = 0; i < poolSize; ++i) {
        sfxPool.push_back(&AddSource(Format("SFX_{0:00}", {i}), pool));
        sfxPool.back()->isMuted = IsMuteSFX();
    }
    // The cache comes last and also marks that everything is set up: once it exists, Init does
    // nothing.
    cache.emplace(Service<SoundService>(), Service<SoundStage>(), Object().scene.log, clearCondition, clearTarget);
}

AudioSource& AudioManager::AddSource(const std::string& name, SceneObject& parent) const {
    return parent.AddChild(name).Add<AudioSource>();
}

CacheAudio& AudioManager::Clips() {
    Init();
    return *cache;
}

void AudioManager::SetMuteBGM(bool isMuted) {
    Init();
    Service<Preferences>().SetInt("IsMuteBGM", isMuted);
    bgm->isMuted = isMuted;
}

void AudioManager::SetMuteSFX(bool isMuted) {
    Init();
    Service<Preferences>().SetInt("IsMuteSFX", isMuted);
    for (AudioSource* source : sfxPool) source->isMuted = isMuted;
}

void AudioManager::Start(AudioSource& source, const CacheAudio::ClipInfo& clip, float volume, float pitch, bool loop,
                         float delay) {
    source.clip = clip.path;
    source.length = clip.length;
    source.volume = volume;
    source.pitch = pitch;
    source.loop = loop;
    source.PlayDelayed(delay);
}

AudioPlayInfo AudioManager::File(int key, AudioSource& source) {
    // Ended plays are swept out of every key's list whenever a new one is filed, or the lists
    // would grow with each sound. The keys themselves stay.
    for (auto& [other, plays] : playList) std::erase_if(plays, [](const auto& play) { return !play.IsPlaying(); });
    return playList[key].emplace_back(source);
}

AudioPlayInfo AudioManager::PlayBGM(const std::string& path, float volume, float pitch, bool loop, float delay) {
    // The old music stops before the new clip is looked up, so an unknown path leaves silence.
    StopBGMList();
    CacheAudio::ClipInfo* clip = Clips().GetClipInfo(path);
    if (!clip) return {};
    Start(*bgm, *clip, volume, pitch, loop, delay);
    clip->Chain(*bgm);
    return File(defaultKey, *bgm);
}

AudioPlayInfo AudioManager::PlayBGMList(std::vector<std::string> paths, float volume, float pitch, bool loop) {
    StopBGMList();
    std::erase_if(paths, [this](const std::string& path) { return !Cache(path); });
    // With no piece left and loop set, PlayInTurn would go round forever without once waiting.
    if (paths.empty()) return {};
    music = Run(PlayInTurn(std::move(paths), volume, pitch, loop));
    return File(defaultKey, *bgm);
}

Task<> AudioManager::PlayInTurn(std::vector<std::string> paths, float volume, float pitch, bool loop) {
    do {
        for (const std::string& path : paths) {
            // The clip is asked for again at each turn, since trimming may have dropped it from
            // the cache while another piece played.
            const CacheAudio::ClipInfo* clip = cache->GetClipInfo(path);
            // Each piece is started without looping, or bgm would never fall silent and the next
            // would never come. The loop flag repeats the whole list instead.
            Start(*bgm, *clip, volume, pitch, false, 0);
            co_await Until([this] { return !bgm->IsPlaying(); });
            co_await NextFrame();
        }
    } while (loop);
}

void AudioManager::StopBGMList() {
    Init();
    // Both have to stop: to PlayInTurn, a silent bgm is the cue for the next piece.
    music.Stop();
    bgm->Stop();
}

// They take turns, so that one that has just ended is the last to be heard again.
AudioSource* AudioManager::GetSource() {
    for (std::size_t tried = 0; tried < sfxPool.size(); ++tried) {
        // The count runs on and wraps by the remainder: in a pool of 64, 64 leads back to source
        // 0. Each source is tried once at most, and an empty pool skips the loop, so nothing is
        // divided by zero.
        AudioSource* source = sfxPool[next++ % sfxPool.size()];
        if (!source->IsPlaying()) return source;
    }
    Object().scene.log.Warn("[AudioManager - GetSource] Need more SFX's Source !");
    return nullptr;
}

AudioPlayInfo AudioManager::PlaySFX(const std::string& path, const PlayOption3D& option3D, int key, float volume,
                                    float pitch, bool loop, float delay) {
    CacheAudio::ClipInfo* clip = Clips().GetClipInfo(path);
    // The pool is searched only for a known clip, so a wrong path neither uses up a turn nor warns
    // of too few sources.
    AudioSource* source = clip ? GetSource() : nullptr;
    if (!source) return {};
    source->Object().SetWorldPosition(option3D.WorldPosition);
    source->spatialBlend = option3D.SpatialBlend;
    source->dopplerLevel = std::clamp(option3D.DopplerLevel, 0.0f, 5.0f);
    source->spread = static_cast<float>(std::clamp(option3D.Spread, 0, 360));
    source->rolloffMode = option3D.Rolloff;
    source->minDistance = option3D.MinDistance;
    source->maxDistance = option3D.MaxDistance;
    Start(*source, *clip, volume, pitch, loop, delay);
    clip->Chain(*source);
    return File(key, *source);
}

void AudioManager::StopAudio_All() {
    StopBGMList();
    // Stopping a key empties its list but leaves the key in place, so playList can be walked
    // meanwhile.
    for (const auto& [key, plays] : playList) StopAudio_TargetKey(key);
}

void AudioManager::StopAudio_TargetKey(int key) {
    std::vector<AudioPlayInfo>* plays = playList.Find(key);
    if (!plays) return;
    for (const AudioPlayInfo& play : *plays) play.Stop();
    plays->clear();
}

void AudioManager::ClearAudio_All() {
    // The cache drops its clips without asking whether they still play, so the plays are stopped
    // first.
    StopAudio_All();
    Clips().ClearAudio_All();
}

void AudioManager::SetListener_Position(Vector3 place) {
    Init();
    listener->SetWorldPosition(place);
    // This also takes the ears away from any object they were following.
    SetListener_AutoPositioning(*listener);
}

void AudioManager::SetListener_AutoPositioning(SceneObject& target) { Service<SoundStage>().ears = target; }

void AudioManager::SetSfxMixer(std::shared_ptr<const AudioMixerGroup> group) {
    Init();
    for (AudioSource* source : sfxPool) source->group = group;
}

void AudioManager::SetMixWithOthers(bool mixWithOthers) const {
    Object().scene.log.Info(std::string("[AudioManager] SetMixWithOthers: ") + (mixWithOthers ? "True" : "False"));
}
