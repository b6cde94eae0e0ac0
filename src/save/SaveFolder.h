#pragma once
#include <atomic>
#include <memory>

#include "engine/Files.h"
#include "engine/SecretBox.h"
#include "engine/WriterThread.h"
#include "save/PassPhrase.h"
#include "save/SaveFile.h"
#include "save/SaveSetup.h"

// The folder of the saved files. Every file is there twice: copies are written first, then the files themselves. With
// them lies what says which files belong together, and which state is the newest. So whenever the game is killed, the
// next start finds a whole state, never a mix of two; and one damaged file costs nothing. What is damaged or lost while
// the game runs comes back with the next save. If one of the two places refuses, a spare one beside them takes its
// part.
class SaveFolder {
public:
    explicit SaveFolder(const SaveSetup& setup);  // throws if another game uses it
    ~SaveFolder() { Finish(); }

    // Nothing if there is no such file, or if it isn't one of ours as we wrote it: then `problem` says why.
    static std::optional<SaveFile> Open(const std::filesystem::path& file, SecretBox& box, std::string& problem);

    struct Contents {
        OrderedMap<std::string, SaveFile> files;
        OrderedMap<std::string, std::string> locked;    // the same, as they lie on the disk
        OrderedMap<std::string, std::string> problems;  // why a file can't be used, or nothing if it is just missing;
                                                        // if it is among `files`, these have its copy
        std::int64_t number = 0;                        // of this state: the highest is the newest
        bool areOnlyCopies = false;  // somebody has deleted the files, or the first save was never finished
    };
    // The newest whole state. Throws if there is none and the disk fails to read something: then nobody knows what is
    // there.
    static Contents Read(const std::filesystem::path& folder, SecretBox& box);
    Contents ReadAll() { return setup.folder.empty() ? Contents() : Read(setup.folder, box); }

    // For whoever goes on with them: what was damaged is mended or set aside, and the log hears of it.
    void Mend(const Contents& contents);

    using Bytes = WriterThread::Texts;  // of files, by their names
    void Write(Bytes files);
    bool WaitUntilWritten() { return !writer || writer->WaitUntilWritten(); }  // false: the disk refuses
    bool Finish();  // the same, for the last time: nothing is written after it
    bool IsRefused() const { return writer && writer->IsRefused(); }  // as yet: it goes on trying
    bool IsPlaceRefused() const { return isPlaceRefused; }            // all is saved, but not where it should be

    // What can't be used stays, for whoever can help, beside the new one.
    void SetAllAside(const std::string& reason);

    // What the writing thread met goes to the log, on the thread that calls.
    void TellProblems();

private:
    using Locked = OrderedMap<std::string, std::string>;  // files as they lie on the disk, by names

    void WriteNow(const Bytes& files);
    struct Refusal {
        std::filesystem::path place;
        std::string why;
    };
    void Store(const std::filesystem::path& place, const Locked& files, Refusal& refusal) const;
    static void Fill(const std::filesystem::path& place, const Locked& files);
    void Sign(Locked& files);

    const SaveSetup setup;
    const std::filesystem::path copies;
    const std::filesystem::path spare;
    const std::unique_ptr<FileLock> lock;  // two games would write into each other's files
    const std::optional<PassPhrase> phrase;
    SecretBox box;
    Locked whole;  // the last state that counts
    std::int64_t number = 0;
    std::atomic<std::int64_t> now = 0;  // when something was last given to be written
    std::atomic<bool> isPlaceRefused = false;
    std::unique_ptr<WriterThread> writer;  // none, if nothing is kept
};
