/*
 * Plays effects and music on pooled objects, one for each sound. The constructor reads the clips,
 * then the variants that are checked against them, then adds a template for each sound and starts
 * Loop. A request picks a file through the variants, takes an object for it and puts it in the
 * active list. Each frame Loop ticks the active sounds, then the music, and last gives finished
 * objects back to their pool. The current music stands in the active list, too.
 */
#include "services/SoundService.h"

#include <algorithm>
#include <list>

void SoundService::Clip::Authored(Fields& field) {
    field("seconds", seconds, Required);
    field("atOnce", atOnce, Required);
    for (const char* forPeople : {"what", "lufs", "loop"}) field.ReadElsewhere(forPeople);
}

SoundService::SoundService(Scene& scene, ResourceService& resources) : scene(scene), resources(resources) {
    struct List {
        void Authored(Fields& field) {
            for (const AssetCatalogue::Entry* sound : sounds) {
                const std::string name = sound->file.stem();
                // A std::list does not move its strings as it grows, so each name given here stays
                // valid as long as the list does.
                field(names.emplace_back(name).c_str(), clips[name], Required);
            }
        }
        std::vector<const AssetCatalogue::Entry*> sounds;
        std::unordered_map<std::string, Clip>& clips;
        std::list<std::string> names;
    } list{resources.Catalogue().OfKind("sound"), clips, {}};
    Fields::Load(list, "content/sound/sounds.json");
    // Only now, as the variants ask at once whether their files are among the clips.
    variants.emplace([this](const std::string& file) { return clips.contains(file); });
    for (const AssetCatalogue::Entry* sound : list.sounds)
        resources.AddTemplate(sound->key, [this, name = sound->file.stem().string()](SceneObject& object) {
            auto& source = object.Add<AudioSource>();
            source.clip = name;
            source.length = clips.at(name).seconds;
            object.Add<SoundBehaviour>();
        });
    scene.Run(Loop());
}

// Gives nullptr if there is no such sound. An unknown file is then entered as an empty clip, so
// that it is logged only once. That entry has 0 seconds, for which SecondsOf answers nothing, and
// 0 at once, so PlaySoundEffect turns the same key away early from then on.
SoundBehaviour* SoundService::Take(const std::string& file) {
    static thread_local std::string prefab;  // keeps its memory: each step of the miner comes by here
    prefab.assign("Sound/").append(file).append(".prefab");
    auto* sound = resources.Get<SoundBehaviour>(prefab);
    if (sound)
        active.push_back(*sound);
    else if (clips.emplace(file, Clip{}).second)
        scene.log("There is no sound " + file + ".");
    return sound;
}

std::optional<float> SoundService::SecondsOf(const std::string& clip) const {
    const auto found = clips.find(clip);
    return found == clips.end() || found->second.seconds <= 0 ? std::nullopt : std::optional(found->second.seconds);
}

// Finished sounds stay in the list until Loop removes them, so they must be left out here.
int SoundService::CountActive(const std::string& key) const {
    return static_cast<int>(std::ranges::count_if(active, [&](const Ref<SoundBehaviour>& sound) {
        return sound && !sound->IsFinished() && sound->Key() == key;
    }));
}

void SoundService::PlaySoundEffect(const SoundEffectParam& param) {
    if (param.Key.empty()) return;
    askedSound = param.Key;
    const auto clip = clips.find(askedSound);
    // Counts by the key that was asked for, not by the file drawn, so all variants of a key share
    // one limit. With atOnce 2, a third is dropped while two are still active, even if these only
    // wait out their delay.
    if (clip != clips.end() && CountActive(askedSound) >= clip->second.atOnce) return;
    if (SoundBehaviour* sound = Take(variants->Draw(askedSound))) {
        sound->Initialize(param);
        sound->SetVolumeScale(soundEffectVolume);
        sound->Play();
    }
}

void SoundService::PlayMusic(const MusicParam& param) {
    if (param.Key.empty()) return;
    // Must come before leftPieces is read below: a key without a family asks for the same piece
    // again, which then goes on near where it is now.
    LeaveMusic();
    const std::string& piece = variants->Next(param.Key);
    SoundBehaviour* next = Take(piece);
    // The current piece plays on if the next one cannot be had.
    if (!next) return;
    if (music) music->FadeOut();
    music = next;
    askedMusic = param;
    // Otherwise the new piece, at 0 s after an old one at 120 s, would look to TickMusic like one
    // that has come to its end.
    musicTime = 0;
    MusicParam begun = param;
    // A place where the piece was left goes before the offset in the request.
    if (const auto left = leftPieces.find(piece); left != leftPieces.end()) begun.OffsetTime = left->second;
    music->Initialize(begun);
    music->SetVolumeScale(musicVolume * hush);
    music->FadeIn();
}

void SoundService::LeaveMusic() {
    constexpr float notWorthIt = 15;  // s before the end
    if (!music) return;
    const AudioSource& piece = music->Source();
    // Of 180 s, a piece left at 170 has 10 to go and will begin anew; left at 100, it goes on from
    // the last section begun by then.
    const bool isNearEnd = piece.length - piece.time < notWorthIt;
    leftPieces[piece.clip] = isNearEnd ? 0 : variants->SectionBefore(piece.clip, piece.time);
}

// A piece that has ended runs on into its beginning while the next one fades in, so that its last notes die away.
void SoundService::TickMusic(float deltaTime) {
    // The music falls from full to a quarter in 0.15 s, by 5 a second, and needs a whole second to
    // come back.
    constexpr float quiet = 0.25f;
    constexpr float goes = (1 - quiet) / 0.15f;  // a second
    constexpr float comes = (1 - quiet) / 1;
    if (!music) return;
    const bool isHushed = std::ranges::any_of(active, [this](const Ref<SoundBehaviour>& sound) {
        return sound && sound->Source().IsPlaying() && variants->IsHush(sound->Key());
    });
    hush = std::clamp(hush + (isHushed ? -goes : comes) * deltaTime, quiet, 1.0f);
    music->SetVolumeScale(musicVolume * hush);
    // Time that runs backwards, say from 179.9 to 0.1, means that the piece has looped. Only a key
    // with a family then moves on to its next piece; any other just repeats.
    const float before = std::exchange(musicTime, music->Source().time);
    if (musicTime < before && variants->HasFamily(askedMusic.Key)) PlayMusic(askedMusic);
}

void SoundService::StopMusic(bool isFadeOut) {
    if (!music) return;
    // While the source still has its time, so that the piece can go on near there when it is asked
    // for again.
    LeaveMusic();
    if (isFadeOut)
        music->FadeOut();
    else
        music->Stop();
}

void SoundService::PauseMusic() {
    if (music) music->Source().Pause();
}

void SoundService::ResumeMusic(bool isFadeIn) {
    if (!music) return;
    if (isFadeIn) musicTime = 0;  // or it would seem to have come to its end
    // FadeIn starts again at the piece's offset, while Play alone leaves the source's time as it
    // is.
    isFadeIn ? music->FadeIn() : music->Source().Play();
}

void SoundService::SetMusicVolume(float volume) {
    musicVolume = std::clamp(volume, 0.0f, 1.0f);
    if (music) music->SetVolumeScale(musicVolume * hush);
}

void SoundService::SetSoundEffectVolume(float volume) {
    soundEffectVolume = std::clamp(volume, 0.0f, 1.0f);
    for (const Ref<SoundBehaviour>& sound : active)
        if (sound && !(sound == music)) sound->SetVolumeScale(soundEffectVolume);
}

Task<> SoundService::Loop() {
    for (;;) {
        co_await NextFrame();
        // By index and from the end, since a sound's callback may play another one, which grows
        // the list and would break iterators. What is added during this pass gets its first tick
        // in the next frame.
        for (std::size_t i = active.size(); i-- > 0;)
            if (active[i]) active[i]->Tick(scene.Time().seconds);
        TickMusic(scene.Time().seconds);
        // After all ticks, so that a sound that ended in this frame goes at once. Clear comes
        // before Release, so that no callback or key is kept by an object waiting in the pool.
        std::erase_if(active, [this](const Ref<SoundBehaviour>& sound) {
            if (sound && !sound->IsFinished()) return false;
            if (sound == music) music = {};
            if (sound) {
                sound->Clear();
                resources.Release(sound.Get());
            }
            return true;
        });
    }
}
