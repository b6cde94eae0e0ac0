/*
 * Adds developer commands that play sounds and music and change how they are heard. Some commands
 * only set shared values, the distance and the volume of the group, which later ones use. Commands
 * that start music first pause the game's own, and StopAudio_All brings it back.
 */
#include "devtools/Workshop.h"
#include "engine/Format.h"
#include "engine/SoundStage.h"
#include "kit/CollectionExtensions.h"
#include "mine/GroundEntity.h"
#include "services/AudioManager.h"
#include "services/SoundService.h"

void Workshop::AddSounds() {
    auto& audio = Service<AudioManager>();
    auto& game = Service<SoundService>();
    const auto namesOf = [this](bool isMusic) {
        std::vector<std::string> names = NamesOfAssets("sound");
        // Removes the names of the other sort: with isMusic true, "BGM_Town" stays and "Hit_Rock"
        // goes.
        std::erase_if(names, [&](const std::string& name) { return name.starts_with("BGM_") != isMusic; });
        return names;
    };
    lists["*sounds"] = [namesOf] { return namesOf(false); };
    lists["*music"] = [namesOf] { return namesOf(true); };

    // Starts at 0 and is read anew by each PlaySFX. A share of 0.5 puts the next sounds 15 m away.
    const auto distance = std::make_shared<float>();
    Does("PlayOption3D.WorldPosition", [distance](const std::string& share) {
        *distance = FloatValue(share, 0) * 30;
        return Format("{0:F0} m", {*distance});
    });
    Does("AudioManager.PlaySFX", [&, &stage = Service<SoundStage>(), distance](const std::string& sound) {
        // "5" plays "Hit_Rock" five times in one go, a name plays that sound once, and "0" plays
        // nothing.
        const auto times = ToNumber<int>(sound);  // or else the name of one
        const float volume = GroundEntity::IsFootstepKey(sound) ? GroundEntity::footstepVolume : 1;  // as in play
        // Without ears, the distance counts from the origin of the world.
        const Vector3 ears = stage.ears ? stage.ears->WorldPosition() : Vector3{};
        for (int i = 0; i < times.value_or(1); ++i)
            audio.PlaySFX(times ? "Hit_Rock" : sound,
                          {.WorldPosition = ears + Vector3{*distance, 0, 0}, .SpatialBlend = 1},
                          AudioManager::defaultKey, volume);
        return "";
    });
    const auto group = std::make_shared<AudioMixerGroup>();
    const auto playing = std::make_shared<AudioPlayInfo>();
    // Here & captures only references to services, which stay valid after this function returns.
    // The shared pointers are local and must be captured by value.
    Does("AudioManager.PlayBGM", [&, group, playing](const std::string& music) {
        game.PauseMusic();
        *playing = audio.PlayBGM(music, group->volume);
        return "";
    });
    Does("AudioManager.SetSfxMixer", [&, group, playing](const std::string& share) {
        // The share is what is taken away: 0.25 leaves a volume of 0.75 and answers "75 %". Music
        // started later begins with this volume too.
        group->volume = 1 - FloatValue(share, 0);
        playing->SetVolume(group->volume);
        audio.SetSfxMixer(group);
        return Format("{0:F0} %", {group->volume * 100});
    });
    Does("AudioManager.SetListener_Position",
         [&, &stage = Service<SoundStage>(), miner = std::make_shared<Ref<SceneObject>>()](const std::string& isOn) {
             // The object is remembered before the listener is fixed at its position, since
             // switching off hands that object back. Switching off without one does nothing.
             if (BoolValue(isOn, false)) {
                 *miner = stage.ears;
                 audio.SetListener_Position(stage.ears ? stage.ears->WorldPosition() : Vector3{});
             } else if (*miner) {
                 audio.SetListener_AutoPositioning(**miner);
             }
             return "";
         });
    Does("AudioManager.PlayBGMList", [&, namesOf](auto&) {
        game.PauseMusic();
        audio.PlayBGMList(namesOf(true));
        return "";
    });
    Does("AudioManager.StopAudio_All", [&](auto&) {
        audio.StopAudio_All();
        // Comes after the stop, to resume what the two music commands have paused.
        game.ResumeMusic(false);
        return "";
    });
    Does("AudioManager.IsMuteBGM", [&](const std::string& isOn) {
        audio.SetMuteBGM(BoolValue(isOn, false));
        return "";
    });
    Does("AudioManager.IsMuteSFX", [&](const std::string& isOn) {
        audio.SetMuteSFX(BoolValue(isOn, false));
        return "";
    });
    Does("AudioManager.SetMixWithOthers", [&](const std::string& isOn) {
        audio.SetMixWithOthers(BoolValue(isOn, false));
        return "";
    });
}
