#pragma once
#include "services/ResourceService.h"
#include "services/SoundBehaviour.h"

// Plays the sounds in content/sound: one piece of music, and effects, of which only so many of a key sound at once.
class SoundService {
public:
    SoundService(Scene& scene, ResourceService& resources);

    void PlaySoundEffect(const SoundEffectParam& param);

    // The last piece fades out while this one fades in.
    void PlayMusic(const MusicParam& param);
    void StopMusic(bool isFadeOut);

    // From 0 to 1, for everything that plays and will play.
    float MusicVolume() const { return musicVolume; }
    void SetMusicVolume(float volume);
    float SoundEffectVolume() const { return soundEffectVolume; }
    void SetSoundEffectVolume(float volume);

private:
    struct Clip {  // a line of content/sound/sounds.json
        void Authored(Fields& field);
        float seconds = 0;
        int atOnce = 0;
    };
    SoundBehaviour* Take(const std::string& key);
    int CountActive(const std::string& key) const;
    Task<> Loop();

    Scene& scene;
    ResourceService& resources;
    std::unordered_map<std::string, Clip> clips;
    std::vector<Ref<SoundBehaviour>> active;
    Ref<SoundBehaviour> music;
    float musicVolume = 1;
    float soundEffectVolume = 1;
};
