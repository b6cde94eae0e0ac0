#include "engine/Speakers.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <deque>
#include <future>
#include <numbers>
#include <span>

#include "engine/AudioSource.h"
#include "engine/Files.h"
#include "engine/Scene.h"
#include "engine/SoundStage.h"

namespace {

constexpr int recordedRate = 44100;  // Hz

// Ears notice nothing when a sound is this much ahead of the game or behind it, but they do when it is corrected.
constexpr float tolerance = 0.15f;  // s

// What happens beside the miner comes from all around him, and not from one ear to the other with each step.
constexpr float leastRadius = 3;  // m

// Cut off at once, a sound cracks.
constexpr float fadeTime = 0.05f;  // s

// From further away, nobody hears it: while the miner digs, the town works on far behind him.
constexpr float earshot = 60;  // m

// Sound cards and ears can't follow more at once.
constexpr std::size_t mostVoices = 100;

// Whatever takes more than this is music. It is decoded while it plays, because a piece would fill 14 MB.
constexpr ogg_int64_t longClip = 4'000'000;  // bytes

// A clip as it is in its file, which may be music, or ready to be heard.
struct Samples {
    std::string file = {};  // empty unless it is music
    std::vector<char> bytes = {};
    int channels = 1;
    int rate = recordedRate;

    ALenum Format() const { return channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16; }
};

class Decoder {
public:
    explicit Decoder(const std::string& file) {
        FILE* opened = file.empty() ? nullptr : fmemopen(const_cast<char*>(file.data()), file.size(), "rb");
        isOpen = opened && ov_open(opened, &vorbis, nullptr, 0) == 0;
        if (opened && !isOpen) std::fclose(opened);
    }
    Decoder(const Decoder&) = delete;
    ~Decoder() {
        if (isOpen) ov_clear(&vorbis);
    }

    ogg_int64_t Size() {
        return isOpen ? std::max<ogg_int64_t>(ov_pcm_total(&vorbis, -1), 0) * Info().channels * 2 : 0;
    }
    const vorbis_info& Info() { return *ov_info(&vorbis, -1); }
    float Time() { return isOpen ? static_cast<float>(ov_time_tell(&vorbis)) : 0; }
    void Seek(float seconds) {
        if (isOpen) ov_time_seek(&vorbis, seconds);
    }

    // As much as there is; less only at the end.
    std::size_t Read(std::span<char> into) {
        std::size_t size = 0;
        int stream = 0;
        for (long part = isOpen; part > 0 && size < into.size(); size += std::max(part, 0L))
            part = ov_read(&vorbis, into.data() + size, static_cast<int>(into.size() - size), 0, 2, 1, &stream);
        return size;
    }

private:
    OggVorbis_File vorbis;
    bool isOpen;
};

// What can't be read is silent.
Samples ReadVorbis(const std::filesystem::path& path) {
    const std::string file = ReadFile(path).value_or("");
    Decoder decoder(file);
    const ogg_int64_t size = decoder.Size();
    if (size == 0) return {};
    Samples samples{.channels = decoder.Info().channels, .rate = static_cast<int>(decoder.Info().rate)};
    if (size > longClip) {
        samples.file = file;
    } else {
        samples.bytes.resize(static_cast<std::size_t>(size));
        samples.bytes.resize(decoder.Read(samples.bytes));
    }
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
    explicit Clip(std::future<Samples> reading) : reading(std::move(reading)) {}
    ~Clip() {
        if (buffer) alDeleteBuffers(1, &buffer);
    }

    // False until it has been read.
    bool IsReady() {
        if (!reading.valid()) return true;
        if (reading.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
        samples = reading.get();
        if (!samples.file.empty()) return true;
        alGenBuffers(1, &buffer);
        alBufferData(buffer, samples.Format(), samples.bytes.data(), static_cast<ALsizei>(samples.bytes.size()),
                     samples.rate);
        samples.bytes = {};
        return true;
    }

    std::future<Samples> reading;
    Samples samples;
    ALuint buffer = 0;  // none for music
};

namespace {

// Music on its way to the ears: what they hear next waits in a row of small pieces.
class Stream {
public:
    Stream(ALuint source, const Samples& music) : source(source), music(music), decoder(music.file) {
        alGenBuffers(pieceCount, pieces.data());
        free.assign(pieces.begin(), pieces.end());
    }
    Stream(const Stream&) = delete;
    ~Stream() {
        Empty();
        alDeleteBuffers(pieceCount, pieces.data());
    }

    // Once a frame. An empty row is filled whole, because the next frame may take long; then it decodes little at a
    // time, so that no frame takes longer for it.
    void Fill(bool loops) {
        ALint heard = 0;
        for (alGetSourcei(source, AL_BUFFERS_PROCESSED, &heard); heard > 0; --heard) {
            alSourceUnqueueBuffers(source, 1, &free.emplace_back());
            begins.pop_front();
        }
        std::array<char, 8192> bytes;
        for (int left = begins.empty() ? pieceCount : 3; left > 0 && !free.empty(); --left) {
            float begin = decoder.Time();
            std::size_t size = decoder.Read(bytes);
            if (size == 0 && loops) {
                decoder.Seek(begin = 0);
                size = decoder.Read(bytes);
            }
            if (size == 0) return;
            alBufferData(free.back(), music.Format(), bytes.data(), static_cast<ALsizei>(size), music.rate);
            alSourceQueueBuffers(source, 1, &free.back());
            free.pop_back();
            begins.push_back(begin);
        }
    }

    float Time() const {
        float heard = 0;  // of all that is in the row
        alGetSourcef(source, AL_SEC_OFFSET, &heard);
        return begins.empty() ? -1 : begins.front() + heard;
    }

    void Seek(float seconds, bool loops) {
        Empty();
        decoder.Seek(seconds);
        Fill(loops);
    }

private:
    void Empty() {
        alSourceStop(source);
        alSourcei(source, AL_BUFFER, 0);
        free.assign(pieces.begin(), pieces.end());
        begins.clear();
    }

    static constexpr int pieceCount = 16;  // 0.7 s, for frames that take long
    const ALuint source;
    const Samples& music;
    Decoder decoder;
    std::array<ALuint, pieceCount> pieces{};
    std::vector<ALuint> free;
    std::deque<float> begins;  // s into the music, of each piece in the row
};

}  // namespace

struct Speakers::Voice {
    Voice(std::string name, std::shared_ptr<Clip> clip) : name(std::move(name)), clip(std::move(clip)) {
        alGenSources(1, &source);
    }
    ~Voice() {
        stream.reset();
        alDeleteSources(1, &source);
    }

    bool IsReady() {
        if (hasClip) return true;
        if (!clip->IsReady()) return false;
        if (clip->buffer)
            alSourcei(source, AL_BUFFER, static_cast<ALint>(clip->buffer));
        else
            stream.emplace(source, clip->samples);
        return hasClip = true;
    }
    ALint State() const {
        ALint state = 0;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        return state;
    }
    float Time() const {
        if (stream) return stream->Time();
        float seconds = 0;
        alGetSourcef(source, AL_SEC_OFFSET, &seconds);
        return seconds;
    }
    void Seek(float seconds, bool loops) {
        if (stream)
            stream->Seek(seconds, loops);
        else
            alSourcef(source, AL_SEC_OFFSET, seconds);
    }

    const std::string name;
    const std::shared_ptr<Clip> clip;
    ALuint source = 0;
    std::optional<Stream> stream;  // of music
    bool hasClip = false;
    bool isWanted = true;
    bool isEnding = false;
    float lastTime = -1;  // of the game's source
    float loudness = 1;   // less while the game stands still, and shortly afterwards
    std::optional<Vector3> lastPlace;
};

Speakers::Speakers(const std::filesystem::path& folder, Output output)
    : clips([folder](const std::string& name) {
          return std::make_shared<Clip>(std::async(std::launch::async, ReadVorbis, folder / (name + ".ogg")));
      }) {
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
        alcMakeContextCurrent(static_cast<ALCcontext*>(context));
    } else {
        SilenceLibraries();
        setenv("ALSOFT_CONF", (folder / "openal.conf").c_str(), 0);
        Open();
    }
}

Speakers::~Speakers() { Close(); }

void Speakers::Open() {
    device = alcOpenDevice(nullptr);
    if (device) context = alcCreateContext(Raw(device), nullptr);
    if (context) alcMakeContextCurrent(static_cast<ALCcontext*>(context));
}

void Speakers::Close() {
    voices.clear();
    clips.Clear();
    ready.clear();
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(static_cast<ALCcontext*>(std::exchange(context, nullptr)));
    if (device) alcCloseDevice(Raw(std::exchange(device, nullptr)));
}

// Somebody pulls out the headphones, or the desktop's sound starts anew.
void Speakers::Reconnect() {
    constexpr int pause = 120;  // frames
    ALCint isConnected = true;
    if (context) alcGetIntegerv(Raw(device), ALC_CONNECTED, 1, &isConnected);
    if (!isConnected) {
        Close();
        framesUntilNextTry = pause;
    }
    if (framesUntilNextTry == 0 || --framesUntilNextTry > 0) return;
    Open();
    if (!context) framesUntilNextTry = pause;
}

bool Speakers::CanBeHeard() const { return context; }

void Speakers::ReadAhead(const std::set<std::string>& wanted) {
    if (wanted == ready) return;
    for (const std::string& name : wanted) clips.Caching(name);
    for (const std::string& name : ready)
        if (!wanted.contains(name)) clips.Remove(name);
    ready = wanted;
}

void Speakers::Play(const SoundStage& stage) {
    Reconnect();
    if (!CanBeHeard()) return;
    ReadAhead(stage.ready);
    const Placement ears = stage.ears ? stage.ears->World() : Placement{};
    alListener3f(AL_POSITION, ears.at.x, ears.at.y, -ears.at.z);
    const float aheadAndUp[] = {stage.ahead.x, 0, -stage.ahead.z, 0, 1, 0};
    alListenerfv(AL_ORIENTATION, aheadAndUp);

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
        // The source may play something else by now, or the same once more.
        if (!voice || voice->name != source->clip || (source->time < voice->lastTime && !source->loop))
            voice = std::make_unique<Voice>(source->clip, clips.Get(source->clip));
        Follow(*source, *voice, ears.at);
    }
    // What the game has heard to its end may still lack its last moment here.
    std::erase_if(voices, [](const auto& entry) {
        const Voice& voice = *entry.second;
        return !voice.isWanted && !(voice.isEnding && voice.State() == AL_PLAYING);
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
    if (!voice.IsReady()) return;
    if (voice.stream) voice.stream->Fill(source.loop);

    // Distance is the source's own matter, so what it says is the whole volume.
    const bool isSpatial = source.spatialBlend > 0;
    const Vector3 place = isSpatial ? source.Object().WorldPosition() : ears;
    const float distance = (place - ears).Length();
    const float group = source.group ? std::max(source.group->volume, 0.0f) : 1;
    const float seconds = source.Time().realSeconds;
    const float lastTime = std::exchange(voice.lastTime, source.time);
    const bool standsStill = source.time == lastTime;
    voice.loudness = std::clamp(voice.loudness + (standsStill ? -seconds : seconds) / fadeTime, 0.0f, 1.0f);
    alSourcef(voice.source, AL_GAIN, source.isMuted ? 0 : source.VolumeAt(distance) * group * voice.loudness);
    alSourcef(voice.source, AL_PITCH, std::max(0.01f, source.pitch * source.Object().scene.timeScale));
    alSourcei(voice.source, AL_LOOPING, source.loop && !voice.stream);
    alSourcei(voice.source, AL_SOURCE_RELATIVE, !isSpatial);
    alSourcef(voice.source, AL_ROLLOFF_FACTOR, 0);
    const float radius = RadiusFor(360 + (source.spread - 360) * source.spatialBlend, distance);
    alSourcef(voice.source, AL_SOURCE_RADIUS, isSpatial ? std::max(radius, leastRadius) : 0);
    SetPlace(voice.source, AL_POSITION, isSpatial ? place : Vector3{});
    const Vector3 step = place - ears - voice.lastPlace.value_or(place - ears);
    SetPlace(voice.source, AL_VELOCITY, seconds > 0 ? step * (source.dopplerLevel / seconds) : Vector3{});
    voice.lastPlace = place - ears;

    if (standsStill) {
        if (voice.loudness == 0) alSourcePause(voice.source);
        return;
    }
    voice.isEnding = !source.loop && source.length - source.time < tolerance;
    if (voice.State() == AL_STOPPED && !voice.stream && !source.loop) return;  // it was a little ahead of the game
    const float apart = std::abs(voice.Time() - source.time);
    const bool isInStep = std::min(apart, source.loop ? std::abs(source.length - apart) : apart) < tolerance;
    if (!isInStep) voice.Seek(source.time, source.loop);  // a new voice is, so that its first knock is heard
    if (voice.State() != AL_PLAYING) alSourcePlay(voice.source);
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
