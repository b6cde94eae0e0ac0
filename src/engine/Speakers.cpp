#include "engine/Speakers.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <future>

#include "engine/AudioSource.h"
#include "engine/SoundStage.h"

namespace {

constexpr int recordedRate = 44100;  // Hz

// Ears notice nothing when a sound is this much ahead of the game or behind it, but they do when it is corrected.
constexpr float tolerance = 0.15f;  // s

// A sound is at full volume within this distance, and half as loud at twice as much.
constexpr float nearby = 6;  // m

// From further away, nobody hears it: while the miner digs, the town works on far behind him.
constexpr float earshot = 60;  // m

// Whatever takes more than this is music. It is let go when it no longer plays, because all of it would fill the memory
// of a phone.
constexpr std::size_t longClip = 4'000'000;  // bytes

struct Samples {
    std::vector<char> bytes;
    int channels = 1;
    int rate = recordedRate;
};

// What can't be read is silent.
Samples ReadVorbis(const std::filesystem::path& path) {
    Samples samples;
    OggVorbis_File file;
    if (ov_fopen(path.c_str(), &file) != 0) return samples;
    const vorbis_info& info = *ov_info(&file, -1);
    samples.channels = info.channels;
    samples.rate = static_cast<int>(info.rate);
    samples.bytes.reserve(std::max<ogg_int64_t>(ov_pcm_total(&file, -1), 0) * info.channels * 2);
    char part[16384];
    int stream = 0;
    for (long size; (size = ov_read(&file, part, sizeof part, 0, 2, 1, &stream)) > 0;)
        samples.bytes.insert(samples.bytes.end(), part, part + size);
    ov_clear(&file);
    return samples;
}

ALCdevice* Raw(void* device) { return static_cast<ALCdevice*>(device); }

template <class Function> Function Extension(const char* name) {
    return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
}

void Ignore(const char*, int, const char*, int, const char*, ...) {}

// A machine without a sound card is nothing to complain about, and what these libraries say helps no player. The second
// one is there only where OpenAL uses it.
void SilenceLibraries() {
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    if (void* tell = dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"))
        reinterpret_cast<int (*)(decltype(&Ignore))>(tell)(Ignore);
}

// Places in the world have z forward, those of OpenAL have it backward.
void SetPlace(ALuint source, Vector3 place) { alSource3f(source, AL_POSITION, place.x, place.y, -place.z); }

}  // namespace

struct Speakers::Clip {
    ~Clip() {
        if (buffer) alDeleteBuffers(1, &buffer);
    }

    // 0 until it has been read.
    ALuint Buffer() {
        if (reading.valid() && reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
            const Samples samples = reading.get();
            isLong = samples.bytes.size() > longClip;
            alGenBuffers(1, &buffer);
            alBufferData(buffer, samples.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.bytes.data(),
                         static_cast<ALsizei>(samples.bytes.size()), samples.rate);
        }
        return buffer;
    }

    std::future<Samples> reading;
    ALuint buffer = 0;
    bool isLong = false;
};

struct Speakers::Voice {
    explicit Voice(std::string clip) : clip(std::move(clip)) { alGenSources(1, &source); }
    ~Voice() { alDeleteSources(1, &source); }

    const std::string clip;
    ALuint source = 0;
    bool hasClip = false;
    bool isWanted = true;
    float lastTime = -1;  // of the game's source
};

Speakers::Speakers(std::filesystem::path clips, Output output) : folder(std::move(clips)) {
    if (output == Output::Memory) {
        const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_MONO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 ALC_FREQUENCY,
                                 recordedRate,
                                 0};
        device = Extension<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT")(nullptr);
        context = alcCreateContext(Raw(device), format);
    } else {
        SilenceLibraries();
        device = alcOpenDevice(nullptr);
        if (device) context = alcCreateContext(Raw(device), nullptr);
    }
    if (!context) return;
    alcMakeContextCurrent(static_cast<ALCcontext*>(context));
    alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
}

Speakers::~Speakers() {
    voices.clear();
    clips.clear();
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(static_cast<ALCcontext*>(context));
    if (device) alcCloseDevice(Raw(device));
}

bool Speakers::CanBeHeard() const { return context; }

Speakers::Clip& Speakers::ClipOf(const std::string& name) {
    std::unique_ptr<Clip>& clip = clips[name];
    if (!clip) clip.reset(new Clip{std::async(std::launch::async, ReadVorbis, folder / (name + ".ogg"))});
    return *clip;
}

void Speakers::Play(const SoundStage& stage) {
    if (!CanBeHeard()) return;
    const Placement ears = stage.ears ? stage.ears->World() : Placement{};
    alListener3f(AL_POSITION, ears.at.x, ears.at.y, -ears.at.z);

    for (const auto& [source, voice] : voices) voice->isWanted = false;
    for (const AudioSource* source : stage.sources) {
        if (!source->IsPlaying()) continue;
        if (source->isSpatial && (source->Object().WorldPosition() - ears.at).Length() > earshot) continue;
        std::unique_ptr<Voice>& voice = voices[source];
        // Another source may have taken the place of one that is gone.
        if (!voice || voice->clip != source->clip) voice = std::make_unique<Voice>(source->clip);
        Follow(*source, *voice);
    }
    std::erase_if(voices, [](const auto& entry) { return !entry.second->isWanted; });
    std::erase_if(clips, [this](const auto& entry) {
        const auto plays = [&](const auto& voice) { return voice.second->clip == entry.first; };
        return entry.second->isLong && std::ranges::none_of(voices, plays);
    });
}

void Speakers::Follow(const AudioSource& source, Voice& voice) {
    voice.isWanted = true;
    const ALuint buffer = ClipOf(source.clip).Buffer();
    if (!buffer) return;
    if (!std::exchange(voice.hasClip, true)) alSourcei(voice.source, AL_BUFFER, static_cast<ALint>(buffer));

    alSourcef(voice.source, AL_GAIN, std::max(0.0f, source.volume));
    alSourcef(voice.source, AL_PITCH, std::max(0.01f, source.pitch));
    alSourcei(voice.source, AL_LOOPING, source.loop);
    alSourcei(voice.source, AL_SOURCE_RELATIVE, !source.isSpatial);
    alSourcef(voice.source, AL_REFERENCE_DISTANCE, nearby);
    SetPlace(voice.source, source.isSpatial ? source.Object().WorldPosition() : Vector3{});

    ALint state = 0;
    alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
    const float lastTime = std::exchange(voice.lastTime, source.time);
    if (source.time == lastTime) {  // the game stands still
        alSourcePause(voice.source);
        return;
    }
    if (state == AL_STOPPED && !source.loop && source.time > lastTime) return;  // it was a little ahead of the game
    float heard = 0;
    alGetSourcef(voice.source, AL_SEC_OFFSET, &heard);
    const float apart = std::abs(heard - source.time);
    const bool isInStep = std::min(apart, source.loop ? std::abs(source.length - apart) : apart) < tolerance;
    if (state == AL_PLAYING && isInStep) return;
    if (!isInStep || state == AL_INITIAL) alSourcef(voice.source, AL_SEC_OFFSET, source.time);
    if (state != AL_PLAYING) alSourcePlay(voice.source);
}

void Speakers::Silence() { voices.clear(); }

std::vector<float> Speakers::Record(float seconds) {
    for (const auto& [name, clip] : clips)
        if (clip->reading.valid()) clip->reading.wait();
    std::vector<float> samples(static_cast<std::size_t>(seconds * recordedRate));
    Extension<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT")(Raw(device), samples.data(),
                                                              static_cast<ALCsizei>(samples.size()));
    return samples;
}
