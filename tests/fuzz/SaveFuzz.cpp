#include "engine/Gzip.h"
#include "engine/SecretBox.h"
#include "save/UserDataPersistence.h"

// Reads whatever the fuzzer invents as each of the saved files, as if somebody who knows the pass phrase had written
// it. It may be refused with an error, and nothing else. To run it: build fuzz-saves, then build/fuzz-saves FOLDER.
extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    const std::string bytes(reinterpret_cast<const char*>(data), size);
    static SecretBox box("open sesame");
    if (size % 64 == 0) box.Open(bytes);
    Decompress(bytes, 1 << 20);
    try {
        const SaveFile file = SaveFile::FromBytes(bytes);
        SaveFile header = file;
        header.Save("version", UserDataPersistence::version);
        header.Save("usedRooms", std::vector{0});
        OrderedMap<std::string, SaveFile> files{{UserDataPersistence::headerFile, header}};
        for (const char* name :
             {UserDataPersistence::progressionFile, UserDataPersistence::shopStateFile,
              UserDataPersistence::mineDropsFile, UserDataPersistence::analyticsFile, "userRocks_m0_r0"})
            files[name] = file;
        const UserDataRuntime read = UserDataPersistence::ReadRuntime(files);
        SaveFile written;
        UserDataPersistence::WriteProgression(written, read);
        UserDataPersistence::WriteMineDrops(written, read);
    } catch (const std::runtime_error&) {
    }
    return 0;
}
