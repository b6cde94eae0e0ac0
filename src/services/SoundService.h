#pragma once
#include "services/ResourceService.h"
#include "services/SoundBehaviour.h"
#include "services/SoundVariants.h"

// Plays the sounds in content/sound: one piece of music, and effects, of which only so many of a key sound at once.
// Other clips, for whoever tries them out: AudioManager.
class SoundService {
public:
    SoundService(Scene& scene, ResourceService& resources);

    void PlaySoundEffect(const SoundEffectParam& param);

    void SetPlayground(PlaygroundType now) { variants->playground = now; }  // where the miner is

    // The last piece fades out while this one fades in. Behind a key may stand several pieces that take turns: when one
    // ends, the next one follows, and one that was left goes on near there when it is its turn again.
    void PlayMusic(const MusicParam& param);
    void StopMusic(bool isFadeOut);
    void PauseMusic();
    void ResumeMusic(bool isFadeIn);  // where it was or, fading in, from its beginning

    // From 0 to 1, for everything that plays and will play.
    float MusicVolume() const { return musicVolume; }
    void SetMusicVolume(float volume);
    float SoundEffectVolume() const { return soundEffectVolume; }
    void SetSoundEffectVolume(float volume);

    std::optional<float> SecondsOf(const std::string& clip) const;  // nothing if there is no such clip

private:
    struct Clip {  // a line of content/sound/sounds.json
        void Authored(Fields& field);
        float seconds = 0;
        int atOnce = 0;
    };
    SoundBehaviour* Take(const std::string& file);
    int CountActive(const std::string& key) const;
    void LeaveMusic();
    void TickMusic(float deltaTime);
    Task<> Loop();

    Scene& scene;
    ResourceService& resources;
    std::unordered_map<std::string, Clip> clips;
    std::string askedSound;  // kept, because sounds are asked for all the time
    std::optional<SoundVariants> variants;
    std::vector<Ref<SoundBehaviour>> active;
    Ref<SoundBehaviour> music;
    MusicParam askedMusic;
    float musicTime = 0;                                // s; how far the piece had come in the last frame
    std::unordered_map<std::string, float> leftPieces;  // s, where each begins again
    float hush = 1;                                     // what is left of the music's volume
    float musicVolume = 1;
    float soundEffectVolume = 1;
};
