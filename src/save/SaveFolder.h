#pragma once
#include <atomic>
#include <memory>

#include "engine/Files.h"
#include "engine/WriterThread.h"
#include "save/PassPhrase.h"
#include "save/SaveFile.h"
#include "save/SaveSetup.h"

// The folder of the saved files. Every file is there twice, and a save writes the copies first. At the next start, what
// lies in the folder counts, also if somebody has put it there; only if a save was cut off while it replaced files
// there do the copies count. A folder that refuses to be written makes room for a new one, and is kept beside it. If
// another game comes to lie there while this one is played, it stays: this one goes on in a new folder beside it.
class SaveFolder {
public:
    explicit SaveFolder(const SaveSetup& setup);  // throws if another game uses it
    ~SaveFolder() { Finish(); }

    // Nothing if there is no such file, or if it isn't one of ours as we wrote it: then `problem` says why.
    static std::optional<SaveFile> Open(const std::filesystem::path& file, PassPhrase& phrase, std::string& problem);

    struct Contents {
        OrderedMap<std::string, SaveFile> files;
        OrderedMap<std::string, std::string> locked;    // the same, as they lie on the disk
        OrderedMap<std::string, std::string> problems;  // why a file can't be used, or nothing if it is just missing;
                                                        // if it is among `files`, these have its copy
        bool isMixed = false;                           // not all files belong together, but there is no better one
    };
    // Nothing if there is no game. Throws if no state is whole and the disk fails to read something: then nobody knows
    // what is there.
    static Contents Read(const std::filesystem::path& folder, PassPhrase& phrase);
    Contents ReadAll() { return setup.folder.empty() ? Contents() : Read(setup.folder, phrase); }

    // For whoever goes on with them: what was damaged is mended or set aside, and the log hears of it.
    void Mend(const Contents& contents);

    using Bytes = WriterThread::Texts;  // of files, by their names
    void Write(Bytes files) {
        if (writer) writer->Write(std::move(files));
    }
    bool WaitUntilWritten() { return !writer || writer->WaitUntilWritten(); }  // false: the disk refuses
    bool Finish();  // the same, for the last time: nothing is written after it
    bool IsRefused() const { return writer && writer->IsRefused(); }  // as yet: it goes on trying

    bool HasMadeWay() const { return hasMadeWay; }  // to another game, which the next start goes on with

    // What can't be used stays, for whoever can help, beside the new one.
    void SetAllAside(const std::string& reason);

    // What the writing thread met goes to the log, on the thread that calls.
    void TellProblems();

private:
    using Locked = OrderedMap<std::string, std::string>;  // files as they lie on the disk, by names

    void WriteNow(const Bytes& files);
    bool IsTaken(const Locked& files);
    static void Fill(const std::filesystem::path& place, const Locked& files);
    std::filesystem::path MakeRoom(const Locked& files) const;
    void Sign(Locked& files, const Locked& before);

    const SaveSetup setup;
    const std::unique_ptr<FileLock> lock;  // two games would write into each other's files
    PassPhrase phrase;
    std::filesystem::path folder;  // where this game is written
    Locked whole;                  // the last state that counts
    Locked seen;                   // what last lay in the folder, as far as this game knows
    std::atomic<bool> hasMadeWay = false;
    std::unique_ptr<WriterThread> writer;  // none, if nothing is kept
};
