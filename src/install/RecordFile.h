#pragma once
#include "engine/SmallFiles.h"
#include "kit/RecordMembers.h"

// One record in a file of its own, as JSON. One that can't be read is kept aside, and a new one begins.
template <class Record> class RecordFile {
public:
    RecordFile(SmallFiles& files, std::string name) : files(files), name(std::move(name)) {}

    void Load(Record& record) {
        const auto json = files.Read(name);
        if (json && !RecordMembers::Read(*json, record)) files.SetAside(name);
    }
    void Save(Record& record) {
        RecordMembers::Write(record, text);
        text += '\n';
        files.Write(name, text);
    }

private:
    SmallFiles& files;
    const std::string name;
    std::string text;  // what was saved last
};
