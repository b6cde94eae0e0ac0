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
#include <numbers>

#include "engine/AudioSource.h"
#include "engine/SoundStage.h"

namespace {

constexpr int recordedRate = 44100;  // Hz

// Ears notice nothing when a sound is this much ahead of the game or behind it, but they do when it is corrected.
constexpr float tolerance = 0.15f;  // s

// From further away, nobody hears it: while the miner digs, the town works on far behind him.
constexpr float earshot = 60;  // m

// Sound cards and ears can't follow more at once.
constexpr std::size_t mostVoices = 100;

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
void SetPlace(ALuint source, ALenum what, Vector3 place) { alSource3f(source, what, place.x, place.y, -place.z); }

}  // namespace

struct Speakers::Clip {
    ~Clip() {
        if (buffer) alDeleteBuffers(1, &buffer);
    }

    bool IsRead() const {
        return !reading.valid() || reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }

    // 0 until it has been read.
    ALuint Buffer() {
        if (reading.valid() && IsRead()) {
            const Samples samples = reading.get();
            isPassing |= samples.bytes.size() > longClip;
            alGenBuffers(1, &buffer);
            alBufferData(buffer, samples.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.bytes.data(),
                         static_cast<ALsizei>(samples.bytes.size()), samples.rate);
        }
        return buffer;
    }

    std::future<Samples> reading;
    ALuint buffer = 0;
    bool isPassing = false;  // it is let go when it no longer plays
};

struct Speakers::Voice {
    explicit Voice(std::string clip) : clip(std::move(clip)) { alGenSources(1, &source); }
    ~Voice() { alDeleteSources(1, &source); }

    const std::string clip;
    ALuint source = 0;
    bool hasClip = false;
    bool isWanted = true;
    float lastTime = -1;  // of the game's source
    std::optional<Vector3> lastPlace;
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

void Speakers::ReadAhead(const std::set<std::string>& wanted) {
    if (wanted == ready) return;
    for (const std::string& name : wanted)
        if (!ready.contains(name)) ClipOf(name).isPassing = false;
    for (const std::string& name : ready)
        if (const auto clip = clips.find(name); clip != clips.end() && !wanted.contains(name))
            clip->second->isPassing = true;
    ready = wanted;
}

void Speakers::Play(const SoundStage& stage) {
    if (!CanBeHeard()) return;
    ReadAhead(stage.ready);
    const Placement ears = stage.ears ? stage.ears->World() : Placement{};
    alListener3f(AL_POSITION, ears.at.x, ears.at.y, -ears.at.z);

    for (const auto& [source, voice] : voices) voice->isWanted = false;
    heard.clear();
    for (const AudioSource* source : stage.sources) {
        if (!source->IsPlaying() || source->time < 0) continue;
        if (source->spatialBlend == 1 && (source->Object().WorldPosition() - ears.at).Length() > earshot) continue;
        heard.push_back(source);
    }
    if (heard.size() > mostVoices) {
        std::ranges::nth_element(heard, heard.begin() + mostVoices, std::greater(), &AudioSource::priority);
        heard.resize(mostVoices);
    }
    for (const AudioSource* source : heard) {
        std::unique_ptr<Voice>& voice = voices[source];
        // Another source may have taken the place of one that is gone.
        if (!voice || voice->clip != source->clip) voice = std::make_unique<Voice>(source->clip);
        Follow(*source, *voice, ears.at);
    }
    std::erase_if(voices, [](const auto& entry) { return !entry.second->isWanted; });
    std::erase_if(clips, [this](const auto& entry) {
        const auto plays = [&](const auto& voice) { return voice.second->clip == entry.first; };
        return entry.second->isPassing && entry.second->IsRead() && std::ranges::none_of(voices, plays);
    });
}

// For ears that a sound of this size surrounds by so many degrees.
static float RadiusFor(float degrees, float distance) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return angle <= std::numbers::pi_v<float>
               ? distance * std::sin(angle / 2)
               : distance * std::numbers::pi_v<float> / std::max(2 * std::numbers::pi_v<float> - angle, 0.01f);
}

void Speakers::Follow(const AudioSource& source, Voice& voice, const Vector3& ears) {
    voice.isWanted = true;
    const ALuint buffer = ClipOf(source.clip).Buffer();
    if (!buffer) return;
    if (!std::exchange(voice.hasClip, true)) alSourcei(voice.source, AL_BUFFER, static_cast<ALint>(buffer));

    // Distance is the source's own matter, so what it says is the whole volume.
    const bool isSpatial = source.spatialBlend > 0;
    const Vector3 place = isSpatial ? source.Object().WorldPosition() : ears;
    const float distance = (place - ears).Length();
    const float group = source.group ? std::max(source.group->volume, 0.0f) : 1;
    alSourcef(voice.source, AL_GAIN, source.isMuted ? 0 : source.VolumeAt(distance) * group);
    alSourcef(voice.source, AL_PITCH, std::max(0.01f, source.pitch));
    alSourcei(voice.source, AL_LOOPING, source.loop);
    alSourcei(voice.source, AL_SOURCE_RELATIVE, !isSpatial);
    alSourcef(voice.source, AL_ROLLOFF_FACTOR, 0);
    alSourcef(voice.source, AL_SOURCE_RADIUS, RadiusFor(360 + (source.spread - 360) * source.spatialBlend, distance));
    SetPlace(voice.source, AL_POSITION, isSpatial ? place : Vector3{});
    const float seconds = source.Time().realSeconds;
    const Vector3 step = place - ears - voice.lastPlace.value_or(place - ears);
    SetPlace(voice.source, AL_VELOCITY, seconds > 0 ? step * (source.dopplerLevel / seconds) : Vector3{});
    voice.lastPlace = place - ears;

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
