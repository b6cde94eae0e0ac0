#pragma once
#include "engine/SmallFiles.h"

// Texts of the framework, one file each. Names and texts on the disk are, as a rule, Base64 of UTF-16.
class FileSaveUtil {
public:
    static constexpr bool DEFAULT_ENCODE_OPTION = true;

    FileSaveUtil(SmallFiles& files, const Log& log) : files(files), log(log) {}

    // False only without a name. The text is safe with the files: they go on trying while the disk refuses.
    bool Save(const std::string& fileName, const std::string& data, bool useEncodeFileName = DEFAULT_ENCODE_OPTION,
              bool useEncodeData = DEFAULT_ENCODE_OPTION);

    // Empty if there is no such file. One that is there but can't be read is kept aside.
    std::string Load(const std::string& fileName, bool useEncodeFileName = DEFAULT_ENCODE_OPTION,
                     bool useEncodeData = DEFAULT_ENCODE_OPTION);

    // The same for bytes, which stay as they are.
    bool SaveBytes(const std::string& fileName, const std::string& bytes,
                   bool useEncodeFileName = DEFAULT_ENCODE_OPTION);
    std::optional<std::string> LoadBytes(const std::string& fileName, bool useEncodeFileName = DEFAULT_ENCODE_OPTION);

    bool Exists(const std::string& fileName, bool useEncodeFileName = DEFAULT_ENCODE_OPTION);
    void Delete(const std::string& fileName, bool useEncodeFileName = DEFAULT_ENCODE_OPTION);

    // For a text that could be decoded but makes no sense.
    void SetAside(const std::string& fileName, bool useEncodeFileName = DEFAULT_ENCODE_OPTION);

private:
    bool HasName(const std::string& fileName, const char* operation) const;

    SmallFiles& files;
    const Log& log;
};
