#pragma once
#include <filesystem>
#include <set>
#include <vector>

#include "engine/CachedAsset.h"

class AudioSource;
struct SoundStage;
struct Vector3;

// Makes a game heard. It only follows what the sources in the game do, and changes nothing in it: where there is no
// sound card, all stays silent and the game goes on just the same. One that is lost is looked for again and again.
class Speakers {
public:
    enum class Output { Device, Memory };
    explicit Speakers(const std::filesystem::path& folder, Output output = Output::Device);
    ~Speakers();
    Speakers(const Speakers&) = delete;

    bool CanBeHeard() const;

    // To be called once a frame. A clip is read in the background, and joins in when it is there.
    void Play(const SoundStage& stage);
    void Silence();  // until the next Play

    // Only for Output::Memory: what would be heard now, in mono, 44,100 numbers a second. Waits for clips to be read.
    std::vector<float> Record(float seconds);

private:
    struct Clip;
    struct Voice;
    void Open();
    void Close();
    void Reconnect();
    void ReadAhead(const std::set<std::string>& wanted);
    void Follow(const AudioSource& source, Voice& voice, const Vector3& ears);

    void* device = nullptr;
    void* context = nullptr;
    int framesUntilNextTry = 0;  // to find a device that was lost
    CachedAsset<Clip> clips;
    std::set<std::string> ready;            // what was read ahead
    std::vector<const AudioSource*> heard;  // in this frame; keeps its memory
    std::map<const AudioSource*, std::unique_ptr<Voice>> voices;
};
